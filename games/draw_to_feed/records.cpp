#include "games/draw_to_feed/records.h"
#include "engine/scene/numbers.h"
#include "engine/storage/files.h"
#include <algorithm>
#include <fmt/format.h>

namespace draw_to_feed {

float InkHelper::Fraction(int usedInk, int limitInk) { return float(Round(100.0 * usedInk / limitInk) / 100); }

int InkHelper::usedInkToStars(float fraction)
{
    const double left = 1 - fraction;
    return fraction < 0 ? -1 : left > 0.66 ? 3 : left > 0.33 ? 2 : 1;
}

static std::string InkKey(int level) { return "LevelUsedInk-" + std::to_string(level); }

float GameDataManager::getLevelUsedInk(int level) { return GameStore::GetFloat(InkKey(level), -1); }

void GameDataManager::finishLevel(int level, float fraction)
{
    if (const float best = getLevelUsedInk(level); best < 0 || fraction < best)
        GameStore::Set(InkKey(level), fraction);
}

bool GameDataManager::isLevelFinish(int level) { return getLevelUsedInk(level) > 0; }

int GameDataManager::StarsOf(int level) { return std::max(InkHelper::usedInkToStars(getLevelUsedInk(level)), 0); }

int GameDataManager::StarsOf(int firstLevel, int count)
{
    int stars = 0;
    for (int level = firstLevel; level < firstLevel + count; ++level)
        stars += StarsOf(level);
    return stars;
}

int GameDataManager::getChapterByLevelIndex(int level)
{
    return level > getLevelCount() ? -1 : (level - 1) / LEVEL_PER_CHAPTER + 1;
}

int GameDataManager::getFirstUnpassLevel(int chapter)
{
    for (int position = 1; position <= LEVEL_PER_CHAPTER; ++position)
        if (!isLevelFinish(getLevelIndexByChapteAndLevel(chapter, position)))
            return position;
    return 0;
}

int GameDataManager::getFirstUnpassChapter()
{
    for (int chapter = 1; chapter <= CHAPTER_COUNT; ++chapter)
        if (getFirstUnpassLevel(chapter) != 0)
            return chapter;
    return 1;
}

bool GameDataManager::isAllLevelFinish() { return getFirstUnpassLevel(getFirstUnpassChapter()) == 0; }

int GameDataManager::StarNeedToUnlock(int chapter)
{
    constexpr int Needs[CHAPTER_COUNT] = {0, 18, 38, 58, 78, 98, 128, 158, 188, 218};
    return chapter >= 1 && chapter <= CHAPTER_COUNT ? Needs[chapter - 1] : 0;
}

std::string GameDataManager::ScreenShotPath(int level)
{
    return GameStore::PathOf(fmt::format("screenshot/Level_{}.png", level));
}

Texture GameDataManager::getLevelSprite(int level)
{
    // The game has pictures of 10 levels. All later levels are the same as level 10.
    constexpr int PackedLevels = 10;
    if (std::string png; StarsOf(level) > 0 && Files::Read(ScreenShotPath(level), png))
        return Texture::FromMemory(png);
    Picture packed;
    packed.FromText(fmt::format("Games/draw_to_feed/made/LevelScreenShots/{}.png", std::min(level, PackedLevels)));
    return Texture::Of(packed);
}

}
