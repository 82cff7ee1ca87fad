#pragma once
#include "games/sliding_blocks/block_out_data.h"
#include <array>
#include <optional>

namespace sliding_blocks {

/// The level that the child is playing, and the levels that the child has solved.
struct GameData {
    static constexpr std::array totalLevel{10, 10, 10, 10, 10}; // number of levels in each set

    int difficulty = 0; // the index of the present set of levels
    int cLevel = 0;

    bool IsLastLevel() const { return cLevel >= totalLevel[size_t(difficulty)] - 1; }
    std::optional<BlockLevel> levelData() const; // returns none and logs an error if the level isn't in its file

    static bool IsSolved(int set, int level);
    int levelPass() const; // returns the highest level that is open
    void KeepWin() const;
    static int bestScore(); // returns how many levels the child has solved in all sets
};

}
