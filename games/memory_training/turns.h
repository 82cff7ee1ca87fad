#pragma once
#include <algorithm>

namespace MemoryTrainingGame {

/// Says how many tiles the child has to find in a turn, and how large the grid is. The turns are in groups. In the
/// first group, the child has to find 3 and then 4 tiles; in the second group 4, 5 and 6; in the third group 5, 6, 7
/// and 8, and so on. Each new group has a larger grid.
struct TurnPlan {
    int _group = 0, _inGroup = 0;

    explicit constexpr TurnPlan(int index) : _inGroup(index)
    {
        for (; _inGroup >= _group + 2; ++_group)
            _inGroup -= _group + 2;
    }
    constexpr int TilesToFind() const { return 3 + _group + _inGroup; }
    constexpr int Side(int difficulty) const
    {
        constexpr int LastGrowth = 48;
        return 3 + difficulty + std::min(_group, LastGrowth);
    }
};

}
