#pragma once
#include "engine/scene/object.h"
#include "engine/scene/time.h"

namespace engine {

/// Counts taps that do nothing. After three in a row, a small child is lost and needs to hear what to do. Drags also
/// count if the card only glides back to its place.
class TapsInVain {
public:
    static constexpr int Enough = 3;

    /// Call this in every frame. `isInVain` tells whether a tap does nothing. `onlyWantsTap` returns the touched thing
    /// if it can be tapped but not dragged, else null: dragging such a thing does nothing, either. Both are called when
    /// a finger comes down, as the thing may be gone once the finger lifts.
    void Watch(Function<bool()> isInVain, Function<const Object*()> onlyWantsTap = [] { return nullptr; });
    /// Call this if a thing was dropped where nothing accepts it, or tapped though it is chosen already. Call it in the
    /// frame in which the finger was lifted.
    static void NoteInVain() { _noted = Time::FrameNumber(); }
    void Excuse() { _isTouchInVain = false; }    // the present touch doesn't count
    void Forgive() { _count -= _isTouchInVain; } // the touch that has just ended doesn't count
    void Forget() { _count = 0; }

    bool IsTouchInVain() const { return _isTouchInVain; } // is the present or last touch in vain?
    bool IsLost() const { return _count >= Enough; }
    /// Call this in every frame in which the child can be told what to do. If it returns true, tell the child now; that
    /// counts as told. It returns true soon after the third tap in vain, then each time after twice as many.
    bool IsTime();
    /// Call this when the child is told in another way.
    void NoteTold() { _next = 2 * _count; }

private:
    Point _from;
    Ref<const Object> _onlyWantsTap;
    bool _isTouchInVain = false;
    int _count = 0, _next = Enough; // tell the child after this many
    double _since = 0;
    static inline uint64_t _noted = 0; // frame of the last NoteInVain()
};

}
