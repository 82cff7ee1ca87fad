#pragma once
#include "engine/scene/object.h"

namespace engine {

/// Many children only know taps. Who has made three in a row, and nothing came of them, is lost and wants to be told.
class TapsInVain {
public:
    static constexpr int Enough = 3;

    /// In every frame. Both are asked when a finger comes down: what it touches may be gone when it lifts. Who drags
    /// away what only wants a tap is as lost as who taps what wants to be dragged.
    void Watch(Function<bool()> isInVain, Function<const Object*()> onlyWantsTap = [] { return nullptr; });
    void Excuse() { _isOne = false; } // the present touch
    void Forget() { _count = 0; }

    bool IsOne() const { return _isOne; } // the present touch, or the last one
    int Count() const { return _count; }
    bool IsLost() const { return _count >= Enough; }

private:
    Point _from;
    Ref<const Object> _onlyWantsTap;
    bool _isOne = false;
    int _count = 0;
};

}
