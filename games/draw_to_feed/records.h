#pragma once
#include "engine/draw/texture.h"
#include "games/host/store/game_store.h"

// What the game stores. Here, levels and chapters are counted from 1.

namespace draw_to_feed {

inline constexpr int LEVEL_PER_CHAPTER = 10, CHAPTER_COUNT = 10;
inline constexpr std::string_view LEVEL_IN_GAME = "LevelInGame", CURRENT_CHAPTER_INDEX = "CurrentChapterIndex";
inline constexpr std::string_view LOAD_STARTSCENE_MODE = "LoadStartSceneMode";
inline constexpr std::string_view KEY_GAME_SOUND = "GameSound", KEY_GAME_MUSIC = "GameMusic";

enum StartSceneMode { StartPage, ChapterPage, LevelPage };

namespace InkHelper {
float Fraction(int usedInk, int limitInk); // the part of the ink that was used, rounded to two decimals
int usedInkToStars(float fraction);        // returns 1 to 3, or -1 if the level was never won (its fraction is then -1)
inline int TutorialPathPointToInk(int points) { return int(points * 2.5f); }
inline int drawingManagerLineToInk(int points) { return points * 2; }
}

namespace GameDataManager {
float getLevelUsedInk(int level);            // the smallest fraction of ink with which the child has won; -1: never won
void finishLevel(int level, float fraction); // stores the fraction if it is the smallest so far
bool isLevelFinish(int level);
int StarsOf(int level);
int StarsOf(int firstLevel, int count);

inline int getLevelCount() { return CHAPTER_COUNT * LEVEL_PER_CHAPTER; }
inline int getChapterFirstLevelIndex(int chapter) { return (chapter - 1) * LEVEL_PER_CHAPTER + 1; }
inline int getLevelIndexByChapteAndLevel(int chapter, int position)
{
    return getChapterFirstLevelIndex(chapter) + position - 1;
}
int getChapterByLevelIndex(int level); // -1 if there is no such level
int getFirstUnpassLevel(int chapter);  // its position in the chapter, from 1; 0 if all are passed
int getFirstUnpassChapter();           // chapter 1 if all are passed, because callers need a chapter that exists
bool isAllLevelFinish();
int StarNeedToUnlock(int chapter);

std::string ScreenShotPath(int level);
/// Returns the picture taken when the child won this level. Before that, returns a picture that comes with the game.
Texture getLevelSprite(int level);
}

}
