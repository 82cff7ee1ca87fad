#pragma once
#include "engine/scene/time.h"

namespace engine {

/// Beside TapsInVain: who does nothing is told what to do, each time after twice as long. After the third time nobody
/// seems to be there, and it waits until somebody is.
class EverLater {
public:
    static constexpr int Times = 3;

    /// In every frame, or now and then. Yes: now it is told, which counts.
    bool IsTime(float patience); // seconds until the first time
    /// It does something, or can't: then its time begins anew.
    void Wait() { _since = Time::UnscaledNow(); }
    /// It has done something, and is there for as many times again. It gets to think as if told at least, and at most,
    /// so often.
    void Return(int least, int most);

private:
    double _since = Time::UnscaledNow();
    int _told = 0, _last = Times;
};

}
