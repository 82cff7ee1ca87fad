#pragma once
#include <algorithm>

namespace MemoryTrainingGame {

/// Turns come in groups of 2, 3, 4 ... Within a group, each turn asks for one tile more. Each group has a larger grid.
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
