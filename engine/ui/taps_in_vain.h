#pragma once
#include "engine/scene/object.h"
#include "engine/scene/time.h"

namespace engine {

/// Counts taps that do nothing. After three in a row, a small child is lost and needs to hear what to do. A drag also
/// counts if the dragged thing only glides back to its place.
class TapsInVain {
public:
    static constexpr int Enough = 3;

    /// Call this in every frame. When a finger comes down, Watch() calls its two parameters:
    /// - `isInVain` returns true if a tap at the finger's place does nothing.
    /// - `onlyWantsTap` returns the touched thing if a child can tap it but not drag it, otherwise null. Trying to drag
    ///   such a thing also counts as a tap in vain.
    void Watch(Function<bool()> isInVain, Function<const Object*()> onlyWantsTap = [] { return nullptr; });
    /// Call this if a thing was dropped where nothing accepts it, or tapped though it is chosen already. Call it in the
    /// frame in which the finger was lifted.
    static void NoteInVain() { _noted = Time::FrameNumber(); }
    void Excuse() { _isTouchInVain = false; }    // the present touch doesn't count
    void Forgive() { _count -= _isTouchInVain; } // the touch that has just ended doesn't count
    void Forget() { _count = 0; }

    bool IsTouchInVain() const { return _isTouchInVain; } // is the present or last touch in vain?
    bool IsLost() const { return _count >= Enough; }
    /// Returns true when it is time to tell the child what to do: soon after the third tap in vain, and again whenever
    /// the number of taps in vain has doubled. Each time, only one call returns true. So call this only when you can
    /// tell the child at once.
    bool IsTime();
    /// Call this if a voice is already telling the child what to do. IsTime() then returns false until the number of
    /// taps has doubled.
    void NoteTold() { _next = 2 * _count; }

private:
    Point _from;
    Ref<const Object> _onlyWantsTap;
    bool _isTouchInVain = false;
    int _count = 0, _next = Enough; // _next: when _count reaches this, the child is told what to do
    double _since = 0;
    static inline uint64_t _noted = 0; // frame of the last NoteInVain()
};

}
