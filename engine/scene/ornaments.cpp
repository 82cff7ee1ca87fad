#include "ornaments.h"
#include "frame.h"
#include "time.h"
#include <algorithm>

namespace engine {

namespace {
double smoothUntil = 0, movedAt = 0; // seconds
bool goOn = true;

void Decide()
{
    const double now = Time::UnscaledNow(), wait = now < smoothUntil ? 1 / 30.0 : 1 / 3.0;
    goOn = now + Time::UnscaledFrame() / 2 >= movedAt + wait;
    if (goOn)
        movedAt = now;
}
const FramePart deciding{Phase::Input, 1, &Decide};
}

bool Ornaments::GoOn() { return goOn; }
void Ornaments::KeepSmooth(float seconds) { smoothUntil = std::max(smoothUntil, Time::UnscaledNow() + seconds); }

}
