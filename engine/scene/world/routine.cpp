#include "engine/scene/tried.h"
#include "engine/scene/world.h"
#include <algorithm>
#include <limits>
#include <utility>

namespace engine {

// Routines and delays. They wait in two parallel arrays, in starting order.

namespace {
std::vector<double> due;
std::vector<Job*> jobs;
uint32_t holes = 0;
std::vector<Ref<Job>> physicsWaits, endWaits;
Steps* unstarted = nullptr;

constexpr double Never = std::numeric_limits<double>::infinity();
constexpr int MostTurns = 10000; // how often inner routines may begin or end before the outer one must wait
}

Job& Jobs::Add(Component& owner, Job::Sort sort, double when)
{
    Job& job = *new Job;
    job._owner = &owner;
    job._sort = sort;
    job._next = owner._firstJob;
    if (job._next)
        job._next->_previous = &job;
    owner._firstJob = &job;
    job._place = jobs.size();
    job._waitsSince = Time::FrameNumber();
    jobs.push_back(&job);
    due.push_back(when);
    return job;
}

Job& Jobs::Wait(Steps& steps, double when)
{
    Job& job = *steps._job;
    job._callTest = nullptr;
    job._waitsSince = Time::FrameNumber();
    due[job._place] = when;
    return job;
}

void Jobs::Release(Job& job)
{
    (job._previous ? job._previous->_next : job._owner->_firstJob) = job._next;
    if (job._next)
        job._next->_previous = job._previous;
    jobs[job._place] = nullptr;
    due[job._place] = Never;
    ++holes;
    Steps* leaf = job._leaf;
    delete &job;
    while (leaf) { // innermost first, like leaving nested calls
        Steps* outer = leaf->_outer;
        leaf->_frame.destroy();
        leaf = outer;
    }
}

void Jobs::End(Job& job)
{
    job._ended = true;
    if (!job._running)
        Release(job);
}

/// Removes the innermost routine, which has ended. If it has failed, the routines that await it end too. The first one
/// that awaits with Tried() (tried.h) goes on.
static void Leave(Job& job, Steps* step)
{
    for (const bool hasFailed = step->_failed; step;) {
        const bool isTried = !job._tried.empty() && job._tried.back().first == step;
        if (isTried) {
            *job._tried.back().second = !hasFailed;
            job._tried.pop_back();
        }
        job._leaf = step->_outer;
        step->_frame.destroy();
        step = hasFailed && !isTried ? job._leaf : nullptr;
    }
}
void TriedStep::Await(Steps& step, bool& hasWorked) noexcept { step._job->_tried.push_back({&step, &hasWorked}); }

/// A routine has run as far as it can for now.
void Jobs::Rest(Job& job, bool hasFailed)
{
    job._running = false;
    if (!job._ended && job._leaf)
        return;
    const Ref<Component> owner = hasFailed && !job._ended ? job._owner : nullptr;
    Release(job);
    if (auto* hears = dynamic_cast<HearsFailure*>(owner.Get()))
        Guarded(owner.Get(), [hears] { hears->OnRoutineFailed(); });
}

/// Runs a routine up to its next wait, through inner ones that begin and end on the way.
void Jobs::Resume(Job& job)
{
    const Acting acting(job._owner);
    job._running = true;
    due[job._place] = Never;
    bool hasFailed = false;
    for (int turn = 0;; ++turn) {
        job._again = false;
        job._leaf->_frame.resume();
        hasFailed = false;
        if (Steps* finished = std::exchange(job._finished, nullptr)) {
            hasFailed = finished->_failed;
            Leave(job, finished);
        }
        if (!job._again || !job._leaf || job._ended)
            break;
        if (hasFailed || turn == MostTurns) { // wait for the next frame, or an endless loop would hang the app
            if (!hasFailed && !job._warned)
                LogError("a routine loops without waiting");
            job._warned = job._warned || !hasFailed;
            Wait(*job._leaf, 0);
            break;
        }
    }
    Rest(job, hasFailed);
}

static void GoOnIfTrue(Job& job)
{
    const Acting acting(job._owner);
    bool holds = false;
    job._running = true; // the condition may end its own routine
    try {
        holds = job._callTest(job._test);
    } catch (...) { // as if the routine itself had thrown
        LogCaught();
        job._leaf->_failed = true;
        Leave(job, job._leaf);
        if (job._leaf)
            Jobs::Wait(*job._leaf, 0);
        return Jobs::Rest(job, true);
    }
    const bool goesOn = holds && !job._ended;
    Jobs::Rest(job, false);
    if (goesOn)
        Jobs::Resume(job);
}

static void CloseHoles()
{
    size_t to = 0;
    for (size_t i = 0; i < jobs.size(); ++i)
        if (Job* job = jobs[i]) {
            job->_place = to;
            jobs[to] = job;
            due[to++] = due[i];
        }
    jobs.resize(to);
    due.resize(to);
    holes = 0;
}

static void RunDelay(Job& job, double now)
{
    job._running = true;
    do {
        Guarded(job._owner, [&] { job._action(); });
        due[job._place] += job._interval;
    } while (job._sort == Job::Sort::Every && !job._ended && due[job._place] <= now && job._interval > 0);
    job._running = false;
    if (job._ended || job._sort == Job::Sort::After)
        Jobs::Release(job);
}

void Jobs::RunDue()
{
    if (holes * 4 > jobs.size() + 64)
        CloseHoles();
    const size_t count = jobs.size();
    const double now = Time::Now();
    for (size_t i = 0; i < count; ++i) {
        if (due[i] > now)
            continue;
        Job& job = *jobs[i];
        if (job._waitsSince == Time::FrameNumber())
            continue;
        if (job._sort != Job::Sort::Routine)
            RunDelay(job, now);
        else if (job._callTest)
            GoOnIfTrue(job);
        else
            Resume(job);
    }
}

static void RunWaiting(std::vector<Ref<Job>>& list)
{
    if (list.empty())
        return;
    std::vector<Ref<Job>> batch;
    batch.swap(list);
    for (Ref<Job> job : batch)
        if (Job* j = job.Get())
            Jobs::Resume(*j);
}
void Jobs::RunPhysicsWaits() { RunWaiting(physicsWaits); }
void Jobs::RunEndWaits() { RunWaiting(endWaits); }

void Jobs::EndRoutines(Component& owner)
{
    for (Job* job = owner._firstJob; job;)
        if (job->_sort != Job::Sort::Routine || job->_ended)
            job = job->_next;
        else {
            End(*job);
            job = owner._firstJob; // destructors in it may have ended others
        }
}
void Jobs::EndAll(Component& owner)
{
    for (Job* job = owner._firstJob; job;)
        if (job->_ended)
            job = job->_next;
        else {
            End(*job);
            job = owner._firstJob;
        }
}

// ---- what components ask for ----

static void Unlink(Steps& p)
{
    (p._previousUnstarted ? p._previousUnstarted->_nextUnstarted : unstarted) = p._nextUnstarted;
    if (p._nextUnstarted)
        p._nextUnstarted->_previousUnstarted = p._previousUnstarted;
    p._nextUnstarted = p._previousUnstarted = nullptr;
}
void Jobs::ReleaseUnstarted()
{
    while (Steps* p = unstarted) {
        Unlink(*p);
        LogError("a routine was made but neither started nor awaited");
        p->_frame.destroy();
    }
}

Ref<Job> Component::Start(Routine routine)
{
    Steps& steps = *routine._steps;
    Unlink(steps);
    if (!_owner->_shown || _gone) {
        LogError("a routine was started on a hidden object");
        steps._frame.destroy();
        return {};
    }
    Job& job = Jobs::Add(*this, Job::Sort::Routine, Never);
    job._leaf = &steps;
    steps._job = &job;
    const Ref<Job> handle(&job);
    Jobs::Resume(job);
    return handle;
}
void StartBound(Living* owner, Routine routine) { static_cast<Component*>(owner)->Start(routine); }

Ref<Job> Component::After(float seconds, Action action)
{
    if (_gone)
        return {};
    Job& job = Jobs::Add(*this, Job::Sort::After, Time::Now() + std::max(seconds, 0.f));
    job._action = std::move(action);
    return &job;
}
Ref<Job> Component::After(float seconds, Name operation)
{
    const Member* found = FindOperation(_type, operation.Text());
    if (!found) {
        LogError("{} has no operation {}", _type->_name, operation);
        return {};
    }
    const Ref<Job> job = After(seconds, [this, found] { CallOperation(*this, *found, {}); });
    if (job)
        job->_operation = operation;
    return job;
}
Ref<Job> Component::Every(float seconds, float first, Action action)
{
    if (_gone)
        return {};
    Job& job = Jobs::Add(*this, Job::Sort::Every, Time::Now() + std::max(first, 0.f));
    job._action = std::move(action);
    job._interval = std::max(seconds, 0.f);
    return &job;
}
void Component::Stop(Ref<Job> job)
{
    if (job && !job->_ended)
        Jobs::End(*job);
}
void Component::Stop(Name operation)
{
    for (Job* job = _firstJob; job;) {
        Job* next = job->_next;
        if (job->_operation == operation && !job->_ended)
            Jobs::End(*job); // `next` stays valid: ending a delay only destroys its action
        job = next;
    }
}
bool Component::IsWaitingFor(Name operation) const
{
    for (const Job* job = _firstJob; job; job = job->_next)
        if (job->_operation == operation && !job->_ended && !job->_running)
            return true;
    return false;
}
void Component::StopAll() { Jobs::EndAll(*this); }

// ---- what routines do ----

void Steps::Made(Component* self)
{
    _self = self;
    if (self)
        ++self->_inside;
    _nextUnstarted = unstarted;
    if (_nextUnstarted)
        _nextUnstarted->_previousUnstarted = this;
    unstarted = this;
}
Steps::~Steps()
{
    if (_self)
        --_self->_inside;
}
void Steps::unhandled_exception() noexcept
{
    _failed = true;
    LogCaught();
}
void Steps::Join(Steps& outer) noexcept
{
    Unlink(*this);
    _outer = &outer;
    _job = outer._job;
    _job->_leaf = this;
    _job->_again = true;
}
void Steps::Finished() noexcept
{
    _job->_finished = this;
    _job->_leaf = _outer;
    _job->_again = _outer;
}

void Seconds::Begin(Steps& steps) const noexcept { Jobs::Wait(steps, Time::Now() + std::max(_seconds, 0.f)); }
void RealSeconds::Begin(Steps& steps) const noexcept
{
    _until = Time::UnscaledNow() + std::max(_seconds, 0.f);
    WaitUntil(steps, &_until,
              [](const void* until) { return *static_cast<const double*>(until) <= Time::UnscaledNow(); });
}
void NextFrame::Begin(Steps& steps) const noexcept { Jobs::Wait(steps, 0); }
void PhysicsStep::Begin(Steps& steps) const noexcept { physicsWaits.push_back(&Jobs::Wait(steps, Never)); }
void EndOfFrame::Begin(Steps& steps) const noexcept { endWaits.push_back(&Jobs::Wait(steps, Never)); }
void WaitUntil(Steps& steps, const void* test, bool (*call)(const void*)) noexcept
{
    Job& job = Jobs::Wait(steps, 0);
    job._test = test;
    job._callTest = call;
}

}
