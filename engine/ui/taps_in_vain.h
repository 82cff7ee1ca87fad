#pragma once
#include "engine/scene/object.h"
#include "engine/scene/time.h"

namespace engine {

/// Many children only know taps. Who has made three in a row, and nothing came of them, is lost and wants to be told.
/// A drag after which the thing only glides home is such a tap, too.
class TapsInVain {
public:
    static constexpr int Enough = 3;

    /// In every frame. Both are asked when a finger comes down: what it touches may be gone when it lifts. Who drags
    /// away what only wants a tap is as lost as who taps what wants to be dragged.
    void Watch(Function<bool()> isInVain, Function<const Object*()> onlyWantsTap = [] { return nullptr; });
    /// Whoever is let go where nothing takes it says so, in the same frame.
    static void DraggedInVain() { _dragged = Time::FrameNumber(); }
    void Excuse() { _isOne = false; } // the present touch
    void Forget() { _count = 0; }

    bool IsOne() const { return _isOne; } // the present touch, or the last one
    int Count() const { return _count; }
    bool IsLost() const { return _count >= Enough; }
    /// After the third, and each time after twice as many. Yes: the one that has just ended is to be followed by words.
    bool IsTime() const;

private:
    Point _from;
    Ref<const Object> _onlyWantsTap;
    bool _isOne = false;
    int _count = 0;
    static inline uint64_t _dragged = 0; // in which frame
};

}
