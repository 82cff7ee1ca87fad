#pragma once
#include "games/sliding_blocks/block_out_data.h"
#include <array>
#include <optional>

namespace sliding_blocks {

/// Where the child is, and what it has solved.
struct GameData {
    static constexpr std::array totalLevel{10, 10, 10, 10, 10}; // number of levels in each set

    int difficulty = 0; // the set
    int cLevel = 0;

    bool IsLastLevel() const { return cLevel >= totalLevel[size_t(difficulty)] - 1; }
    std::optional<BlockLevel> levelData() const; // unset, and an error in the log, if the level isn't in its file

    static bool IsSolved(int set, int level);
    int levelPass() const; // the highest open level
    void KeepWin() const;
    static int bestScore(); // solved levels of all sets
};

}
