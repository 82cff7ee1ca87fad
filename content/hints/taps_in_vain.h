#pragma once
#include "engine/core.h"

/// Many children only know taps. Who has made three in a row, and nothing came of them, is lost and wants to be told.
class TapsInVain {
public:
    static constexpr int Enough = 3;

    /// In every frame. `isInVain` is asked when a finger comes down: what it touches may be gone when it lifts.
    void Watch(Function<bool()> isInVain);
    void Excuse() { _isOne = false; } // the present touch
    void Forget() { _count = 0; }

    bool IsOne() const { return _isOne; } // the present touch, or the last one
    int Count() const { return _count; }
    bool IsLost() const { return _count >= Enough; }

private:
    Point _from;
    bool _isOne = false;
    int _count = 0;
};
