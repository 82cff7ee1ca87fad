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
    /// Whoever is let go where nothing takes it, or is tapped though chosen already, says so, in the same frame.
    static void DraggedInVain() { _dragged = Time::FrameNumber(); }
    void Excuse() { _isOne = false; }    // the present touch
    void Forgive() { _count -= _isOne; } // the touch that has just ended
    void Forget() { _count = 0; }

    bool IsOne() const { return _isOne; } // the present touch, or the last one
    bool IsLost() const { return _count >= Enough; }
    /// In every frame in which it can be told: soon after the third, and each time after twice as many. Yes: now, which
    /// counts.
    bool IsTime();
    /// Whatever it hears now counts, too.
    void NoteTold() { _next = 2 * _count; }

private:
    Point _from;
    Ref<const Object> _onlyWantsTap;
    bool _isOne = false;
    int _count = 0, _next = Enough; // that it is told after
    double _since = 0;
    static inline uint64_t _dragged = 0; // in which frame
};

}
