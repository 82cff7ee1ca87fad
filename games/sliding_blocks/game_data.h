#pragma once
#include "games/sliding_blocks/block_out_data.h"
#include <array>
#include <optional>

namespace sliding_blocks {

/// Where the child is, and what it has solved.
struct GameData {
    static constexpr std::array totalLevel{10, 10, 10, 10, 10}; // of each set

    int difficulty = 0; // the set
    int cLevel = 0;

    bool IsLastLevel() const { return cLevel >= totalLevel[size_t(difficulty)] - 1; }
    std::optional<BlockLevel> levelData() const; // none, and an error line, if its file lacks it

    static bool IsSolved(int set, int level);
    int levelPass() const; // the highest open level
    void KeepWin() const;
    static int bestScore(); // solved levels of all sets
};

}
