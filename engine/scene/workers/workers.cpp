#include "workers.h"
#include "crew.h"
#include "engine/scene/world.h"
#include <utility>

namespace engine {

namespace {

// The jobs that had ended when this frame began. Jobs that end during the frame wait for the next one. This way, the
// speed of a worker can't change what happens in a frame of a test (stepped_clock.h).
std::vector<Crew::Work> done;
const FramePart collect{Phase::Input, 0, [] { done = Crew::TakeDone(); }};

void HandOver()
{
    for (Crew::Work& work : std::exchange(done, {}))
        if (work._then && (!work._owned || work._owner))
            Guarded(work._owner.Get(), [&] { work._then(); });
}
const FramePart handOver{Phase::Due, 0, &HandOver};

}

void Workers::Begin(Action job, const Component* owner, Action then)
{
    Crew::Give({std::move(job), std::move(then), owner, owner != nullptr});
}
void Workers::Post(Action action) { Crew::PutDone({{}, std::move(action), {}, false}); }
bool Workers::AreBusy() { return Crew::IsBusy(); }
void Workers::Finish()
{
    Crew::Finish();
    Crew::TakeDone();
    done.clear();
}

// ---- what a stepped clock waits for ----

static Outside* firstOutside = nullptr;
Outside::Outside(bool (*isUnderWay)()) : _isUnderWay(isUnderWay), _next(firstOutside) { firstOutside = this; }
bool Outside::IsUnderWay()
{
    for (const Outside* outside = firstOutside; outside; outside = outside->_next)
        if (outside->_isUnderWay())
            return true;
    return false;
}
static const Outside workers{&Workers::AreBusy};

}
