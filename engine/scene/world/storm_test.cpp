#include "engine/scene/tests/check.h"
#include <cstdlib>
#include <map>
#include <random>

// Hooks, destructors, listeners and routines make random calls to the engine. Each component checks that its own hooks
// are called in the right order.
// STORM_SEEDS=500 build/engine_scene_world_test --gtest_filter=Storm* takes longer and finds more.

static std::mt19937 randomNumbers;
static int Roll(int sides) { return int(randomNumbers() % sides); }

static long hooks = 0;
static int depth = 0;
static std::map<int, int> brokenAt; // how often the check in each source line has failed
static std::vector<Ref<Object>> all;
static Object* packed;

static void Act();
static void Must(bool rule, int line = __builtin_LINE())
{
    if (!rule)
        ++brokenAt[line];
}

class Storm : public Component {
public:
    static inline bool leaving = false;
    Ref<Storm> _friend;
    Event<> _event;

    ~Storm() override { Must(_isCreated == _isDestroyed || leaving); }
    void Do()
    {
        ++hooks;
        if (Roll(3) == 0)
            Act();
    }
    Routine Wander(int inner)
    {
        const Guard guard{this};
        for (int i = Roll(4); i >= 0; --i) {
            switch (Roll(inner < 5 ? 12 : 6)) {
            case 0: co_await Seconds(Roll(3) * 0.02f); break;
            case 1: co_await NextFrame(); break;
            case 2: co_await PhysicsStep(); break;
            case 3: co_await EndOfFrame(); break;
            case 4: co_await Until([] { return Roll(3) == 0; }); break;
            case 5: co_await Until([this] { return _friend->_isStarted; }); break; // may throw
            case 6: co_await Wander(inner + 1); break;
            case 7: co_await _friend->Wander(inner + 1); break; // may throw
            case 8: co_await Nothing(); break;
            case 9:
                for (const int until = Roll(20); co_await Count() < until;)
                    Do();
                break;
            case 10: Copy(*packed, &Owner()); break; // the owner may be gone
            default: Owner().Add<Storm>();
            }
            Do();
        }
    }

private:
    struct Guard {
        Storm* _storm;
        ~Guard() { _storm->Do(); }
    };
    Routine Nothing() { co_return; }
    Answer<int> Count()
    {
        if (Roll(4) == 0)
            co_await NextFrame();
        co_return ++_count;
    }

    void OnCreate() override
    {
        Must(!_isCreated);
        _isCreated = true;
        Do();
    }
    void OnEnable() override
    {
        Must(!_isEnabled && _isCreated);
        _isEnabled = true;
        Do();
    }
    void OnStart() override
    {
        Must(!_isStarted && _isEnabled);
        _isStarted = true;
        Do();
    }
    void OnPhysicsStep() override { OnAnyFrame(); }
    void OnFrame() override { OnAnyFrame(); }
    void OnLateFrame() override { OnAnyFrame(); }
    void OnAnyFrame()
    {
        Must(_isStarted && _isEnabled && IsShown());
        if (Roll(20) == 0)
            Do();
    }
    void OnDisable() override
    {
        Must(_isEnabled);
        _isEnabled = false;
        Do();
    }
    void OnDestroy() override
    {
        Must(!_isDestroyed && _isCreated && !_isEnabled && !Ref<Storm>(this));
        _isDestroyed = true;
        Do();
    }

    int _count = 0;
    bool _isCreated = false, _isEnabled = false, _isStarted = false, _isDestroyed = false;
    DESCRIBE(Storm, Component, _friend, _event, Do)
};
COMPONENT(Storm);

class EarlyStorm : public Storm {
public:
    static constexpr int Order = -1;
    DESCRIBE(EarlyStorm, Storm)
};
COMPONENT(EarlyStorm);

static Object* Any() { return all.empty() ? nullptr : all[Roll(int(all.size()))].Get(); }
static Storm* AnyStorm()
{
    Object* o = Any();
    return o ? o->Get<Storm>() : nullptr;
}

static bool LiesIn(const Object* inner, const Object& outer)
{
    while (inner && inner != &outer)
        inner = inner->Parent();
    return inner;
}

static void ActOn(Object& o, Storm* storm)
{
    const bool full = Lives::Count() > 3000;
    switch (Roll(full ? 9 : 15)) {
    case 0:
    case 1: return o.Destroy();
    case 2: return o.Hide();
    case 3: return o.Show();
    case 4: return storm ? storm->SwitchOn(Roll(2)) : void();
    case 5: return storm ? storm->_event.Raise() : void();
    case 6: return o.SetParent(Any(), Roll(2) ? Keep::World : Keep::Local);
    case 7:
        if (storm) {
            storm->_friend = AnyStorm();
            storm->StopAll();
        }
        return;
    case 8: return Roll(4) ? storm && Roll(2) ? storm->Remove() : void() : o.DestroyNow();
    case 9:
    case 10: {
        Object* parent = Any(); // may lie in `o`, and `o` can't be copied into itself
        all.push_back(&Copy(Lives::Count() < 2500 && !LiesIn(parent, o) ? o : *packed, parent));
        return;
    }
    default: break;
    }
    if (!storm)
        return;
    switch (Roll(5)) {
    case 0: storm->Start(storm->Wander(0)); break;
    case 1: storm->After(Roll(3) * 0.03f, [storm] { storm->Do(); }); break;
    case 2: storm->Every(0.05f, [storm] { storm->Do(); }); break;
    case 3:
        if (Storm* other = AnyStorm())
            storm->_event.Add(other, [other] { other->Do(); });
        break;
    default:
        if (storm->_event.HasListener())
            storm->_event.RemoveAll();
    }
}

static void Act()
{
    if (depth > 20)
        return;
    ++depth;
    if (Object* o = Any())
        ActOn(*o, o->Get<Storm>());
    --depth;
}

static void PlaySeed(int seed)
{
    randomNumbers.seed(seed);
    for (int frame = 0; frame < 400; ++frame) {
        if (all.size() < 5)
            all.push_back(&Copy(*packed, nullptr));
        for (int i = 0; i < 5; ++i)
            Act();
        World::Frame(0.005 + Roll(4) * 0.01);
        std::erase_if(all, [](Ref<Object> o) { return !o; });
        for (Storm& storm : All<Storm>())
            Must(storm.IsShown());
    }
    for (int frame = 0; frame < 200; ++frame) {
        DestroyAll();
        World::Frame(0.05);
    }
    DestroyAll();
}

TEST(Storm, BreaksNoRule)
{
    setenv("QUIET", "1", 1); // things do go wrong here, and are logged
    packed = &World::MakeTemplate("Storm", nullptr);
    const auto pack = [](Object& o, Type& type) { return static_cast<Storm*>(&World::Attach(o, type, type._make)); };
    Type& type = Described::TypeOf<Storm>();
    Storm& storm = *pack(*packed, type);
    Storm& early = *pack(World::MakeTemplate("Early", packed), Described::TypeOf<EarlyStorm>());
    storm._friend = pack(World::MakeTemplate("Child", packed), type);
    pack(World::MakeTemplate("Hidden", packed), type)->Hide();
    storm._event.Bind(&early, FindOperation(&type, "Do"), {});

    const uint32_t before = Lives::Count();
    const char* wanted = std::getenv("STORM_SEEDS");
    const int seeds = wanted ? std::atoi(wanted) : 20;
    for (int seed = 0; seed < seeds; ++seed)
        PlaySeed(seed);
    World::Frame(0.05);
    Must(Lives::Count() == before);
    Storm::leaving = true;
    for (const auto& [line, times] : brokenAt)
        ADD_FAILURE() << "the rule in line " << line << " was broken " << times << " times";
    EXPECT_GT(hooks, 1000);
    unsetenv("QUIET");
}
