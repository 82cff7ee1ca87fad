#include "engine/scene/app.h"
#include "engine/scene/errors.h"
#include "engine/scene/world.h"
#include <algorithm>
#include <chrono>
#include <utility>

namespace engine {

// Showing, hiding, and what happens in one frame.

namespace {
struct FrameEntry {
    Component* _component; // null once the component is disabled
    uint32_t _hooks;
    int _order;
    uint32_t _serial;
};
bool Before(const FrameEntry& a, const FrameEntry& b)
{
    return a._order != b._order ? a._order < b._order : a._serial < b._serial;
}

std::vector<FrameEntry> frameHooks, freshHooks; // RunHooks() first moves new entries from freshHooks to frameHooks
uint32_t frameHoles = 0;
constexpr uint32_t Fresh = 0x80000000u, Nowhere = ~0u;

std::vector<Component*> starts;
/// Components that are being shown or hidden. Their hooks may show or hide other objects: the components of these are
/// then put on top.
std::vector<Component*> stack;

}

static std::string WhoActs()
{
    const Component* c = Acting::_component;
    return c ? " (" + std::string(c->GetType()._name) + " of " + PathOf(&c->Owner()) + ")" : "";
}
const Component* NowActs(const Component* component) noexcept { return std::exchange(Acting::_component, component); }

static thread_local int caughtErrors = 0, caughtErrorsOfScene = 0;
int CaughtErrors() { return caughtErrors; }
int CaughtErrorsOfScene() { return caughtErrorsOfScene; }
void LogCaught() noexcept
{
    ++caughtErrors;
    caughtErrorsOfScene += !Acting::_component || !World::WasBeforeScene(*Acting::_component);
    try {
        throw;
    } catch (const std::exception& error) {
        LogError("{}{}", std::string_view(error.what()), WhoActs());
    } catch (...) {
        LogError("something unknown was thrown{}", WhoActs());
    }
}

// ---- hooks ----

void World::CallHook(Component& c, Hook hook)
{
    Guarded(&c, [&] {
        switch (hook) {
        case HookCreate: c.OnCreate(); break;
        case HookEnable: c.OnEnable(); break;
        case HookStart: c.OnStart(); break;
        case HookDisable: c.OnDisable(); break;
        case HookDestroy: c.OnDestroy(); break;
        case HookPause: c.OnPause(); break;
        case HookResume: c.OnResume(); break;
        case HookFocus: c.OnFocus(App::HasFocus()); break;
        case HookQuit: c.OnQuit(); break;
        case HookLowMemory: c.OnLowMemory(); break;
        default: break;
        }
    });
}

static void JoinFrameHooks(Component& c, uint32_t& place, const Type& type, uint32_t serial)
{
    place = uint32_t(freshHooks.size()) | Fresh;
    freshHooks.push_back({&c, type._hooks, type._order, serial});
}
static void LeaveFrameHooks(uint32_t& place)
{
    if (place == Nowhere)
        return;
    if (place & Fresh)
        freshHooks[place & ~Fresh]._component = nullptr;
    else {
        frameHooks[place]._component = nullptr;
        ++frameHoles;
    }
    place = Nowhere;
}

void World::Enable(Component& c)
{
    c._enabled = true;
    ++ShownVersion;
    const uint32_t hooks = c._type->_hooks;
    if (c._started) {
        if (hooks & HookAnyFrame)
            JoinFrameHooks(c, c._framePlace, *c._type, c._serial);
    } else if (!c._startPending && hooks & (HookStart | HookAnyFrame)) {
        c._startPending = true;
        starts.push_back(&c);
    }
    if (hooks & HookEnable)
        CallHook(c, HookEnable);
}
void World::Disable(Component& c)
{
    c._enabled = false;
    ++ShownVersion;
    LeaveFrameHooks(c._framePlace);
    if (c._type->_hooks & HookDisable)
        CallHook(c, HookDisable);
}

void World::RunStarts()
{
    constexpr size_t Most = 50'000; // components made in OnStart of others
    size_t made = 0;
    for (int round = 0; !starts.empty(); ++round) {
        made += round ? starts.size() : 0;
        if (round == 100 || made > Most) {
            starts.clear(); // OnStart is never called for these, or this loop might never end
            return LogError("components keep making components in OnStart");
        }
        std::vector<Component*> batch;
        batch.swap(starts);
        std::sort(batch.begin(), batch.end(), [](const Component* a, const Component* b) {
            return a->_type->_order != b->_type->_order ? a->_type->_order < b->_type->_order : a->_serial < b->_serial;
        });
        for (Component* c : batch) {
            c->_startPending = false;
            if (!c->_enabled || c->_started || c->_gone)
                continue;
            c->_started = true;
            if (c->_type->_hooks & HookAnyFrame)
                JoinFrameHooks(*c, c->_framePlace, *c->_type, c->_serial);
            if (c->_type->_hooks & HookStart)
                CallHook(*c, HookStart);
        }
    }
}
void World::ForgetStarts()
{
    std::erase_if(starts, [](const Component* c) { return c->_gone; });
}

void World::MergeFrameHooks()
{
    const auto left = [](const FrameEntry& e) { return !e._component; };
    std::erase_if(frameHooks, left);
    std::erase_if(freshHooks, left);
    frameHoles = 0;
    const size_t old = frameHooks.size();
    std::sort(freshHooks.begin(), freshHooks.end(), Before);
    frameHooks.insert(frameHooks.end(), freshHooks.begin(), freshHooks.end());
    if (old && old < frameHooks.size() && Before(frameHooks[old], frameHooks[old - 1]))
        std::inplace_merge(frameHooks.begin(), frameHooks.begin() + old, frameHooks.end(), Before);
    freshHooks.clear();
    for (size_t i = 0; i < frameHooks.size(); ++i)
        frameHooks[i]._component->_framePlace = i;
}

void World::RunHooks(Hook hook)
{
    if (!freshHooks.empty() || frameHoles * 4 > frameHooks.size() + 64)
        MergeFrameHooks();
    const size_t count = frameHooks.size();
    for (size_t i = 0; i < count;)
        try {
            for (; i < count; ++i) {
                const FrameEntry& e = frameHooks[i];
                if (!(e._hooks & hook) || !e._component)
                    continue;
                Acting::_component = e._component;
                if (hook == HookFrame)
                    e._component->OnFrame();
                else if (hook == HookPhysicsStep)
                    e._component->OnPhysicsStep();
                else
                    e._component->OnLateFrame();
            }
        } catch (...) { // costs nothing while nothing throws
            LogCaught();
            ++i;
        }
    Acting::_component = nullptr;
}

// ---- shown and hidden ----

void World::SortByOrder(size_t from)
{
    const auto begin = stack.begin() + from;
    if (std::any_of(begin, stack.end(), [](const Component* c) { return c->_type->_order != 0; }))
        std::stable_sort(begin, stack.end(),
                         [](const Component* a, const Component* b) { return a->_type->_order < b->_type->_order; });
}

void World::MarkShown(Object& o)
{
    if (!o._on || o._destroying)
        return;
    o._shown = true;
    for (Component* c = o._first; c; c = c->_next)
        stack.push_back(c);
    for (Object* child : o._children)
        MarkShown(*child);
}

void World::WasShown(Object* const* first, size_t count)
{
    const size_t from = stack.size();
    for (size_t i = 0; i < count; ++i)
        MarkShown(*first[i]);
    const size_t to = stack.size();
    SortByOrder(from);
    for (size_t i = from; i < to; ++i) {
        Component& c = *stack[i];
        if (c._created || c._gone || !c._owner->_shown)
            continue;
        c._created = true;
        if (c._type->_hooks & HookCreate)
            CallHook(c, HookCreate);
    }
    for (size_t i = from; i < to; ++i) {
        Component& c = *stack[i];
        if (c._on && !c._enabled && !c._gone && c._owner->_shown)
            Enable(c);
    }
    stack.resize(from);
}

void World::MarkHidden(Object& o)
{
    // Don't skip objects that are already marked as hidden. Another WasHidden() may have marked them, and may not have
    // called their OnDisable yet.
    o._shown = false;
    for (Component* c = o._first; c; c = c->_next)
        if (c->_enabled || c->_firstJob)
            stack.push_back(c);
    for (Object* child : o._children)
        MarkHidden(*child);
}

void World::WasHidden(Object& o)
{
    if (Object::Leaving)
        Guarded(nullptr, [&] { Object::Leaving(o); });
    const size_t from = stack.size();
    MarkHidden(o);
    const size_t to = stack.size();
    SortByOrder(from);
    for (size_t i = from; i < to; ++i)
        if (Component& c = *stack[i]; c._enabled && !c._owner->_shown)
            Disable(c);
    for (size_t i = from; i < to; ++i)
        if (Component& c = *stack[i]; c._firstJob && !c._owner->_shown)
            Jobs::EndRoutines(c);
    stack.resize(from);
}

void Object::SetShown(bool shown)
{
    if (_on == shown || _gone)
        return;
    _on = shown;
    Object* self = this;
    if (shown && _parent && _parent->_shown)
        World::WasShown(&self, 1);
    else if (!shown && _shown)
        World::WasHidden(*this);
}

void Component::SwitchOn(bool on)
{
    if (_on == on || _gone || _leaving)
        return;
    _on = on;
    if (on && !_enabled && _created && _owner->_shown)
        World::Enable(*this);
    else if (!on && _enabled)
        World::Disable(*this);
}

// ---- time ----

namespace {
uint64_t frameNumber = 1;
double now = 0, unscaledNow = 0, physicsLeft = 0;
double utcAtStart = 0; // 0: the real date
float frame = 0, unscaledFrame = 0;
bool inPhysicsStep = false;
}

float Time::Frame() { return inPhysicsStep ? PhysicsStep : frame; }
double Time::Now() { return now; }
double Time::SinceSceneLoaded() { return now - World::SceneStart; }
float Time::UnscaledFrame() { return unscaledFrame; }
double Time::UnscaledNow() { return unscaledNow; }
uint64_t Time::FrameNumber() { return frameNumber; }
bool Time::IsPhysicsStep() { return inPhysicsStep; }
double Time::Utc()
{
    const std::chrono::duration<double> real = std::chrono::system_clock::now().time_since_epoch();
    return utcAtStart ? utcAtStart + unscaledNow : real.count();
}
void Time::SetUtc(double date) { utcAtStart = date - unscaledNow; }

// ---- the frame ----

static FramePart* firstPart = nullptr;

FramePart::FramePart(Phase phase, int order, void (*run)()) : _phase(phase), _order(order), _run(run), _next(firstPart)
{
    firstPart = this;
}
void FrameParts::Run(Phase phase)
{
    static std::vector<FramePart*> parts[int(Phase::Over) + 1];
    for (; firstPart; firstPart = firstPart->_next) {
        std::vector<FramePart*>& list = parts[int(firstPart->_phase)];
        const auto after = [](const FramePart* a, const FramePart* b) { return a->_order < b->_order; };
        list.insert(std::upper_bound(list.begin(), list.end(), firstPart, after), firstPart);
    }
    for (const FramePart* part : parts[int(phase)])
        Guarded(nullptr, part->_run);
}

void World::RunPhysics()
{
    physicsLeft += frame;
    inPhysicsStep = true;
    while (physicsLeft >= Time::PhysicsStep - 1e-7) { // steps may change the length of a step
        physicsLeft -= Time::PhysicsStep;
        RunHooks(HookPhysicsStep);
        FrameParts::Run(Phase::Physics);
        Jobs::RunPhysicsWaits();
    }
    inPhysicsStep = false;
}

void World::Frame(double seconds)
{
    ++frameNumber;
    unscaledFrame = float(seconds);
    unscaledNow += seconds;
    frame = float(std::min(seconds, double(Time::MostInAFrame)) * Time::Scale);
    now += std::min(seconds, double(Time::MostInAFrame)) * Time::Scale;
    FrameParts::Run(Phase::Input);
    RunStarts();
    RunPhysics();
    FrameParts::Run(Phase::Pointer);
    RunStarts();
    RunHooks(HookFrame);
    Jobs::RunDue();
    DestroyDue();
    FrameParts::Run(Phase::Due);
    RunStarts();
    RunHooks(HookLateFrame);
    RunStarts();
    FrameParts::Run(Phase::Layout);
    FrameParts::Run(Phase::Draw);
    Jobs::RunEndWaits();
    FrameParts::Run(Phase::End);
    Jobs::ReleaseUnstarted();
    FreeGone();
    ChangeScene();
    FrameParts::Run(Phase::Over);
}

}
