#include "engine/scene/workers/crew.h"
#include "engine/scene/world.h"
#include <chrono>
#include <deque>
#include <utility>

namespace engine {

static std::deque<Crew::Work> waiting;
static std::vector<Crew::Work> done;

void Crew::Give(Work work) { waiting.push_back(std::move(work)); }
void Crew::PutDone(Work work) { done.push_back(std::move(work)); }
bool Crew::IsBusy() { return !waiting.empty(); }

static void DoNext()
{
    Crew::Work work = std::move(waiting.front());
    waiting.pop_front();
    Guarded(nullptr, [&] { work._job(); });
    done.push_back(std::move(work));
}

void Crew::Finish()
{
    while (!waiting.empty())
        DoNext();
}

/// Runs waiting jobs until 6 ms have passed, but always finishes the job that it has begun. Then returns all jobs that
/// have ended.
std::vector<Crew::Work> Crew::TakeDone()
{
    using Clock = std::chrono::steady_clock;
    for (const auto until = Clock::now() + std::chrono::milliseconds(6); !waiting.empty() && Clock::now() < until;)
        DoNext();
    return std::exchange(done, {});
}

}
