#pragma once
#include "engine/core.h"

namespace hexa_puzzle {

enum class GameMode : int32_t { Tutorial, Classic, Timed, Blast, Advance };
DESCRIBE_ENUM(GameMode, Tutorial, Classic, Timed, Blast, Advance)

enum class BoardSize : int32_t {
    BoardSize_3X3,
    BoardSize_5X5,
    BoardSize_7X7,
    BoardSize_9X9,
    BoardSize_11X11,
    BoardSize_13X13
};
DESCRIBE_ENUM(BoardSize, BoardSize_3X3, BoardSize_5X5, BoardSize_7X7, BoardSize_9X9, BoardSize_11X11, BoardSize_13X13)

enum class PossibleRotations : int32_t { AllSides, FrontSides, NoRotation };
DESCRIBE_ENUM(PossibleRotations, AllSides, FrontSides, NoRotation)

enum class GameOverReason : int32_t { GRID_FILLED, TIME_OVER, BOMB_BLAST };

struct GameModeSettings {
    int Rows() const { return 2 * int(boardSize) + 3; }
    /// Returns the place of a cell, relative to the middle of the board. `columns` is the number of cells in this row.
    /// Every row is centred. The function also works for the blocks of a shape: it then returns the place of a block,
    /// relative to the middle of the shape.
    Point PlaceOf(int row, int rows, int column, int columns) const
    {
        return {(float(column) - float(columns - 1) / 2) * (blockWidth + blockSpace),
                (float(rows - 1) / 2 - float(row)) * (blockHeight - blockOverlapAmount + blockSpace)};
    }

    bool modeEnabled = true;
    BoardSize boardSize = BoardSize::BoardSize_9X9;
    float blockHeight = 0, blockWidth = 0, blockOverlapAmount = 0, blockSpace = 0;
    bool standardShapeAllowed = true, advancedShapeAllowed = false, allowRotation = false, alwaysKeepFilled = false;
    float shapeInactiveSize = 0.6f, shapeDragPositionOffset = 150;
    DESCRIBE_RECORD(GameModeSettings, modeEnabled, boardSize, blockHeight, blockWidth, blockOverlapAmount, blockSpace,
                    standardShapeAllowed, advancedShapeAllowed, allowRotation, alwaysKeepFilled, shapeInactiveSize,
                    shapeDragPositionOffset)
};

struct BlockShapeInfo {
    std::string shapeName;
    // One text for each row: "#" is a block, "." a hole. The lengths of the rows must alternate between odd and even,
    // such as 3, 2, 3. Otherwise the blocks, which are hexagons, wouldn't fit together.
    std::vector<std::string> allRowsInfo;
    PossibleRotations possibleRotations{};
    std::string blockSpriteTag;
    int spawnProbability = 1;
    DESCRIBE_RECORD(BlockShapeInfo, shapeName, allRowsInfo, possibleRotations, blockSpriteTag, spawnProbability)
};

class GamePlaySettings final : public Component {
public:
    static const GamePlaySettings& Read();
    const GameModeSettings& Of(GameMode mode) const;
    const BlockShapeInfo* FindShape(std::string_view name, bool isAdvanced) const;

    std::vector<BlockShapeInfo> standardBlockShapesInfo, advancedBlockShapesInfo;
    GameModeSettings tutorialModeSettings, classicModeSettings, timeModeSettings, blastModeSettings,
        advancedModeSettings;
    int initialTime = 0, addSecondsOnLineBreak = 0, blastModeCounter = 0, addBombAfterMoves = 1;
    int blockScore = 0, singleLineBreakScore = 0, multiLineScoreMultiplier = 0;

private:
    DESCRIBE(GamePlaySettings, Component, standardBlockShapesInfo, advancedBlockShapesInfo, tutorialModeSettings,
             classicModeSettings, timeModeSettings, blastModeSettings, advancedModeSettings, initialTime,
             addSecondsOnLineBreak, blastModeCounter, addBombAfterMoves, blockScore, singleLineBreakScore,
             multiLineScoreMultiplier)
};

struct DailyRewardSettings {
    // Returns the reward for this day. The first day is day 1. The last entry of the list is never used: if there are 8
    // entries, day 7 and all later days have the same reward. A test expects this.
    int GetRewardForDay(int day) const;
    std::vector<int> allDayRewards;
    DESCRIBE_RECORD(DailyRewardSettings, allDayRewards)
};

/// Settings for the whole game, whatever its mode.
class AppSettings final : public Component {
public:
    static const AppSettings& Read();

    bool enableVibrations = true, useDailyRewards = true, enableSupportURL = true;
    int defaultGemsAmount = 0;
    DailyRewardSettings dailyRewardsSettings;
    int currentAndroidStore = 0;
    float minRatingToNavigateToStore = 4;
    // These two and the reviewURLs are not real URLs, but names such as "support". Servers::Address() returns the URL
    // for a name.
    std::string privacyPolicyURL, supportURL;
    std::vector<std::string> reviewURLs; // one for each app store

private:
    DESCRIBE(AppSettings, Component, enableVibrations, useDailyRewards, enableSupportURL, defaultGemsAmount,
             dailyRewardsSettings, currentAndroidStore, minRatingToNavigateToStore, privacyPolicyURL, supportURL,
             reviewURLs)
};

}
