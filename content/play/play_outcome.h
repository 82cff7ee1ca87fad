#pragma once
#include "engine/core.h"

struct ContentMetadata;
class TemplateProgress;
enum class ErrorType : int32_t;

/// Types for the outcome of a play: whether the child has finished the content or left it. The activity reports the
/// outcome to the GameplayEngine. From there it goes to the Player, and then to the ContentPlayProgressHandler, which
/// tells the school.
namespace ContentPlayer {

enum class GameplayProgress : int32_t { Complete, Quit };
DESCRIBE_ENUM(GameplayProgress, Complete, Quit)

enum class GamePlayDifficultyLevel : int32_t { Easy, Medium, Hard };
DESCRIBE_ENUM(GamePlayDifficultyLevel, Easy, Medium, Hard)

enum class ContentPlayFailReason : int32_t { DownloadFailed, AnotherContentInProgress };
DESCRIBE_ENUM(ContentPlayFailReason, DownloadFailed, AnotherContentInProgress)

/// A mini-game gets these values when it starts, and returns them, updated, when it ends.
struct GamePlayParams {
    std::string _contentId;
    int32_t _coinsCollected = 0; // all coins of this child in this game; the number never shrinks
    int64_t _timeSpent = 0;      // in whole minutes; only set when the game has ended
    int32_t _currentLevel = 0;
    int32_t _difficultyLevel = 0; // a GamePlayDifficultyLevel
    DESCRIBE_RECORD(GamePlayParams, _contentId, _coinsCollected, _timeSpent, _currentLevel, _difficultyLevel)
};

/// Receives the outcome of a content item. The GamePlayParams are null, except for mini-games.
using ContentProgressDelegate =
    Function<void(const ContentMetadata&, GameplayProgress, int stars, const GamePlayParams*)>;
using ContentPlayableFailureDelegate = Function<void(const ContentMetadata&, ContentPlayFailReason, ErrorType)>;
/// Receives the outcome of a template that another template plays, such as a question of an assessment.
using TemplatesProgressDelegate = Function<void(const ContentMetadata&, TemplateProgress&)>;
/// Like ContentProgressDelegate, for components that don't know which content they play.
using SceneProgressDelegate = Function<void(GameplayProgress, int stars, const GamePlayParams*)>;

/// Raised by a template when it has loaded its "level data": what a teacher entered. The template may still be fetching
/// pictures and voices. The value has no meaning and is always true.
inline Event<bool> ActionOnLevelDataLoaded;

}

using ContentPlayer::ContentProgressDelegate;
using ContentPlayer::GamePlayParams;
using ContentPlayer::GameplayProgress;
using ContentPlayer::SceneProgressDelegate;
using ContentPlayer::TemplatesProgressDelegate;
