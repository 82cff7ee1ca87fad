#include "stepped_clock.h"
#include "engine/scene/time.h"
#include "engine/scene/world.h"
#include "workers.h"
#include <algorithm>
#include <chrono>
#include <thread>

namespace engine {

double SteppedClock::FrameTime() { return 1.0 / std::clamp(Time::FrameRate, 1, FramesAtMost); }

void SteppedClock::Step()
{
    using Clock = std::chrono::steady_clock;
    // True if requests or workers were still busy when the last step stopped waiting for them. They may never end.
    // Until they do, each step waits no longer than a real frame takes.
    static bool waitedInVain = false;
    const auto until = Clock::now() + std::chrono::duration<double>(FrameTime());
    int looks = 0;
    const auto waitsOn = [&] { return waitedInVain ? Clock::now() < until : ++looks < Patience; };
    bool isUnderWay = false;
    while ((isUnderWay = Outside::IsUnderWay()) && waitsOn())
        std::this_thread::sleep_for(std::chrono::microseconds(200));
    waitedInVain = isUnderWay;
    World::Frame(FrameTime());
}

void SteppedClock::Wait(double seconds)
{
    for (const double until = Time::UnscaledNow() + seconds - FrameTime() / 2; Time::UnscaledNow() < until;)
        Step();
}

}
