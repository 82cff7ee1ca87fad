#pragma once
#include "engine/core.h"
#include "engine/storage/json.h"
#include "engine/storage/one_of.h"
#include "engine/storage/text_map.h"
#include <array>

namespace puzzle_match {

enum class BlockType { Block1, Block2, Block3, Block4, Block5, Block6, RandomBlock, Empty, Ball, Stone, Collectable };
DESCRIBE_ENUM(BlockType, Block1, Block2, Block3, Block4, Block5, Block6, RandomBlock, Empty, Ball, Stone, Collectable)
enum class ColorBlockType { ColorBlock1, ColorBlock2, ColorBlock3, ColorBlock4, ColorBlock5, ColorBlock6 };
DESCRIBE_ENUM(ColorBlockType, ColorBlock1, ColorBlock2, ColorBlock3, ColorBlock4, ColorBlock5, ColorBlock6)
enum class BoosterType { HorizontalBomb, VerticalBomb, Dynamite, ColorBomb };
DESCRIBE_ENUM(BoosterType, HorizontalBomb, VerticalBomb, Dynamite, ColorBomb)
enum class BlockerType { None, Ice };
DESCRIBE_ENUM(BlockerType, None, Ice)
enum class LimitType { Moves, Time };
DESCRIBE_ENUM(LimitType, Moves, Time)

inline constexpr int BoosterKinds = 4;

struct LevelTile {
    BlockerType blockerType{};
    DESCRIBE_RECORD(LevelTile, blockerType)
};
struct BlockTile : LevelTile {
    static constexpr std::string_view JsonType = "PuzzleMatch.Game.Common.BlockTile";
    BlockType type{};
    DESCRIBE_RECORD(BlockTile, type)
};
struct BoosterTile : LevelTile {
    static constexpr std::string_view JsonType = "PuzzleMatch.Game.Common.BoosterTile";
    BoosterType type{};
    DESCRIBE_RECORD(BoosterTile, type)
};

struct Goal {};
struct ReachScoreGoal : Goal {
    static constexpr std::string_view JsonType = "PuzzleMatch.Game.Common.ReachScoreGoal";
    int score = 0;
    DESCRIBE_RECORD(ReachScoreGoal, score)
};
struct CollectBlockGoal : Goal {
    static constexpr std::string_view JsonType = "PuzzleMatch.Game.Common.CollectBlockGoal";
    BlockType blockType{};
    int amount = 0;
    DESCRIBE_RECORD(CollectBlockGoal, blockType, amount)
};
struct CollectBlockerGoal : Goal {
    static constexpr std::string_view JsonType = "PuzzleMatch.Game.Common.CollectBlockerGoal";
    BlockerType blockerType{};
    int amount = 0;
    DESCRIBE_RECORD(CollectBlockerGoal, blockerType, amount)
};
using AnyGoal = OneOf<Goal, ReachScoreGoal, CollectBlockGoal, CollectBlockerGoal>;
std::string ToString(const AnyGoal& goal);

struct Level {
    int id = 0, width = 0, height = 0;
    std::vector<OneOf<LevelTile, BlockTile, BoosterTile>> tiles; // row by row from the upper left
    LimitType limitType{};
    int limit = 0, penalty = 0;
    std::vector<AnyGoal> goals;
    std::vector<ColorBlockType> availableColors;
    int score1 = 0, score2 = 0, score3 = 0;
    bool awardBoostersWithRemainingMoves = false;
    BoosterType awardedBoosterType{};
    int collectableChance = 0; // per cent
    TextMap<bool> availableBoosters;

    bool IsPlayable() const;
    DESCRIBE_RECORD(Level, id, width, height, tiles, limitType, limit, penalty, goals, availableColors, score1, score2,
                    score3, awardBoostersWithRemainingMoves, awardedBoosterType, collectableChance, availableBoosters)
};

struct ScoreOverride {
    int score = 0;
    DESCRIBE_RECORD(ScoreOverride, score)
};
struct BlockScore : ScoreOverride {
    BlockType type{};
    DESCRIBE_RECORD(BlockScore, type)
};
struct BoosterScore : ScoreOverride {
    BoosterType type{};
    DESCRIBE_RECORD(BoosterScore, type)
};
struct BlockerScore : ScoreOverride {
    BlockerType type{};
    DESCRIBE_RECORD(BlockerScore, type)
};

struct GameConfiguration {
    int defaultTileScore = 10;
    std::vector<OneOf<ScoreOverride, BlockScore, BoosterScore, BlockerScore>> tileScoreOverrides;
    // For each booster, by name: how many blocks the child must clear at once to get it.
    TextMap<int> boosterNeededMatches;
    int maxLives = 5, timeToNextLife = 300, initialCoins = 0, numExtraMoves = 5, numExtraTime = 20;
    int livesRefillCost = 0, extraMovesCost = 0, extraTimeCost = 0;
    // For each booster, by name: how many of them a new child has, and their price. The game doesn't use the prices,
    // because it sells no boosters.
    TextMap<int> ingameBoosterAmount, ingameBoosterCost;

    int GetScore(BlockType type) const { return ScoreOf<BlockScore>(type); }
    int GetScore(BoosterType type) const { return ScoreOf<BoosterScore>(type); }
    int GetBlockerScore(BlockerType type) const { return ScoreOf<BlockerScore>(type); }
    int NeededMatches(BoosterType type) const;
    int BoosterAmount(BoosterType type) const;
    int BoosterCost(BoosterType type) const;

    template <class Kind, class Type>
    int ScoreOf(Type type) const
    {
        for (const auto& entry : tileScoreOverrides)
            if (const Kind* found = entry.template As<Kind>(); found && found->type == type)
                return found->score;
        return defaultTileScore;
    }
    DESCRIBE_RECORD(GameConfiguration, defaultTileScore, tileScoreOverrides, boosterNeededMatches, maxLives,
                    timeToNextLife, initialCoins, numExtraMoves, numExtraTime, livesRefillCost, extraMovesCost,
                    extraTimeCost, ingameBoosterAmount, ingameBoosterCost)
};

struct GameState {
    int score = 0;
    std::array<int, 11> collectedBlocks{};
    std::array<int, 2> collectedBlockers{};

    struct Progress {
        std::string_view _name; // the name of the thing to collect; empty if the goal is a score
        int _target = 0, _reached = 0;
    };
    Progress ProgressOf(const AnyGoal& goal) const;
    bool IsComplete(const AnyGoal& goal) const { return ProgressOf(goal)._reached >= ProgressOf(goal)._target; }
};

}
