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
    // What didn't come in all that time may never come: from then on the clock is no slower than a real one.
    static bool waitedInVain = false;
    const auto until = Clock::now() + std::chrono::duration<double>(waitedInVain ? FrameTime() : 20);
    while ((waitedInVain = Outside::IsUnderWay()) && Clock::now() < until)
        std::this_thread::sleep_for(std::chrono::microseconds(200));
    World::Frame(FrameTime());
}

void SteppedClock::Wait(double seconds)
{
    for (const double until = Time::UnscaledNow() + seconds - FrameTime() / 2; Time::UnscaledNow() < until;)
        Step();
}

}
