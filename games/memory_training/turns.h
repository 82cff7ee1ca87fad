#pragma once
#include <algorithm>

namespace MemoryTrainingGame {

/// Says how hard each turn is. The first two turns are a group, then the next three, the next four and so on. Within a
/// group, each turn asks for one tile more than the one before. Each new group has a larger grid.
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
