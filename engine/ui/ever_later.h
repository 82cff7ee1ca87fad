#pragma once
#include "engine/scene/time.h"

namespace engine {

/// If a child does nothing, this decides when the app tells the child what to do. It does so three times, and each wait
/// is twice as long as the one before. After that, nobody seems to be there, and the app stays silent until the child
/// does something. For a child who taps in vain, see TapsInVain.
class EverLater {
public:
    static constexpr int Times = 3;

    /// Call this in every frame, or now and then. If it returns true, tell the child now; that counts as told.
    bool IsTime(float patience); // seconds until the first time
    /// Call this while the child is doing something, or can't do anything: the wait begins anew.
    void Wait() { _since = Time::UnscaledNow(); }
    /// Call this when the child does something again. The child can then be told three more times. `least` and `most`
    /// limit how many times the `patience` of IsTime() is doubled for the next wait: after Return(1, 1), the next wait
    /// is twice as long as `patience`.
    void Return(int least, int most);

private:
    double _since = Time::UnscaledNow();
    int _told = 0, _last = Times;
};

}
