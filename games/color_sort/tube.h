#pragma once
#include <algorithm>
#include <vector>

namespace color_sort {

/// What a glass holds.
struct Tube {
    static constexpr int Room = 4;
    std::vector<int> colorsInTube; // from the bottom

    int currColors() const { return int(colorsInTube.size()); }
    int Top() const { return colorsInTube.back(); }
    int Run() const // how many units at the top have the same colour
    {
        const auto other = std::find_if(colorsInTube.rbegin(), colorsInTube.rend(), [&](int c) { return c != Top(); });
        return int(other - colorsInTube.rbegin());
    }
    bool isEmpty() const { return colorsInTube.empty(); }
    bool isFull() const { return Run() == Room; }
    bool CheckCapacity(int count, int color) const
    {
        return isEmpty() || (count <= Room - currColors() && Top() == color);
    }
    bool CanPourInto(const Tube& other) const { return !isEmpty() && other.CheckCapacity(Run(), Top()); }
};

}
