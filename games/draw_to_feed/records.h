#pragma once
#include "engine/draw/texture.h"
#include "games/host/store/game_store.h"

// What the game stores. Levels and chapters count from 1 here.

namespace draw_to_feed {

inline constexpr int LEVEL_PER_CHAPTER = 10, CHAPTER_COUNT = 10;
inline constexpr std::string_view LEVEL_IN_GAME = "LevelInGame", CURRENT_CHAPTER_INDEX = "CurrentChapterIndex";
inline constexpr std::string_view LOAD_STARTSCENE_MODE = "LoadStartSceneMode";
inline constexpr std::string_view KEY_GAME_SOUND = "GameSound", KEY_GAME_MUSIC = "GameMusic";

enum StartSceneMode { StartPage, ChapterPage, LevelPage };

namespace InkHelper {
float Fraction(int usedInk, int limitInk); // to two decimals
int usedInkToStars(float fraction);        // -1: there is no result
inline int TutorialPathPointToInk(int points) { return int(points * 2.5f); }
inline int drawingManagerLineToInk(int points) { return points * 2; }
}

namespace GameDataManager {
float getLevelUsedInk(int level);            // in its best win; -1: none
void finishLevel(int level, float fraction); // keeps the smallest fraction
bool isLevelFinish(int level);
int StarsOf(int level);
int StarsOf(int firstLevel, int count);

inline int getLevelCount() { return CHAPTER_COUNT * LEVEL_PER_CHAPTER; }
inline int getChapterFirstLevelIndex(int chapter) { return (chapter - 1) * LEVEL_PER_CHAPTER + 1; }
inline int getLevelIndexByChapteAndLevel(int chapter, int position)
{
    return getChapterFirstLevelIndex(chapter) + position - 1;
}
int getChapterByLevelIndex(int level); // -1: beyond the last
int getFirstUnpassLevel(int chapter);  // its position in the chapter, from 1; 0: all are passed
int getFirstUnpassChapter();           // 1 if all are passed
bool isAllLevelFinish();
int StarNeedToUnlock(int chapter);

std::string ScreenShotPath(int level);
Texture getLevelSprite(int level); // the picture taken when the child won the level, or else the game's own
}

}
