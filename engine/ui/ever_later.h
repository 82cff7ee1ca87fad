#pragma once
#include "engine/scene/time.h"

namespace engine {

/// Decides when to tell a child who does nothing what to do. Each wait is twice as long as the one before. After the
/// third time, nobody seems to be there, and it stops until the child does something. For a child who taps, see
/// TapsInVain.
class EverLater {
public:
    static constexpr int Times = 3;

    /// Call this in every frame, or now and then. If it returns true, tell the child now; that counts as told.
    bool IsTime(float patience); // seconds until the first time
    /// Call this while the child is doing something, or can't do anything: the wait begins anew.
    void Wait() { _since = Time::UnscaledNow(); }
    /// Call this when the child has done something: the child is there, and can be told three more times. The next wait
    /// then depends on how often the child was told before, but counts this as at least `least` and at most `most`.
    void Return(int least, int most);

private:
    double _since = Time::UnscaledNow();
    int _told = 0, _last = Times;
};

}
