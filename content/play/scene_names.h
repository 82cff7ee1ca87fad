#pragma once

/// The scenes whose names the code needs. The scenes themselves are in assets/Scenes.
namespace ContentPlayer::Constants {
// scenes that play content
inline constexpr const char* VIDEO_ENGINE_SCENE = "VideoEngineScene";
inline constexpr const char* EBOOK_ENGINE_SCENE = "EbookEngineScene";
inline constexpr const char* EBOOK_INTERACTIVE_SCENE = "CommonGameScene";
inline constexpr const char* MINI_GAME_ENGINE_SCENE = "MiniGameEngineScene";
inline constexpr const char* LETTER_PRACTICE_ENGINE_SCENE = "LetterPracticeEngineScene";
inline constexpr const char* WORD_PRACTICE_ENGINE_SCENE = "WordPracticeEngineScene";
inline constexpr const char* COMMON_GAME_ENGINE_SCENE = "CommonGameScene";
inline constexpr const char* TEMPLATE_ENGINE_SCENE = "TemplateScene";

// all other scenes
inline constexpr const char* DELIVERABLES_UI_SCENE = "DeliverablesScene";
inline constexpr const char* GUIDED_READING_SCENE = "GuidedReadingScene";
inline constexpr const char* WORKSHEET_SCENE = "WorksheetScene";
inline constexpr const char* FREEPLAY_CATEGORIES_SCENE = "FreeplayCategories";
inline constexpr const char* FREEPLAY_CONTENTS_SCENE = "FreeplayContents";
inline constexpr const char* CONTENT_TESTER_SCENE = "ContentTester";
inline constexpr const char* CONTENT_WEB_SCENE = "WebGLScene";
inline constexpr const char* CITY_BUILDER_SCENE = "CityBuilder";
inline constexpr const char* NORMAL_DELIVERABLE_CONTENTS_SCENE = "DeliverableContentsScene";
inline constexpr const char* GR_DELIVERABLE_CONTENTS_SCENE = "GRContentsScene";
inline constexpr const char* AVATAR_SCENE = "AvatarScene";
inline constexpr const char* PROGRESS_REPORT_SCENE = "DeliverablesReportScene";
inline constexpr const char* QR_SCENE = "QRScanScene";
inline constexpr const char* LOGIN_SCENE = "LoginScene";
inline constexpr const char* LOADING_SCENE = "LoadingScene";
inline constexpr const char* SPLASH_SCENE = "SplashScene";
inline constexpr const char* GAMES_PATH_SCENE = "GamesPathScene";
inline constexpr const char* MINI_GAME_SCENE = "MiniGameScene";
}
