#include "check.h"
#include "engine/scene/world.h"
#include <cmath>

constexpr double Frame = 1 / 60.0;

static void RunFrames(int count)
{
    for (int i = 0; i < count; ++i)
        World::Frame(Frame);
}

// ---- objects and hooks ----

class Probe : public Component {
public:
    Ref<Probe> _other;
    std::vector<Ref<Object>> _objects;
    Event<> _done;
    void Click() { Note("click"); }

protected:
    void Tell(const char* hook) { Note(std::string(Owner().NameText()) + hook); }

private:
    void OnCreate() override { Tell(".create"); }
    void OnEnable() override { Tell(".enable"); }
    void OnStart() override { Tell(".start"); }
    void OnFrame() override { Tell(".frame"); }
    void OnDisable() override { Tell(".disable"); }
    void OnDestroy() override { Tell(".destroy"); }

    DESCRIBE(Probe, Component, _other, _objects, _done, Click)
};
COMPONENT(Probe);

class EarlyProbe : public Probe { // its hooks are private ones of its base
public:
    static constexpr int Order = -10;
    DESCRIBE(EarlyProbe, Probe)
};
COMPONENT(EarlyProbe);

template <class T>
static T& Pack(Object& object)
{
    Type& type = Described::TypeOf<T>();
    return static_cast<T&>(World::Attach(object, type, type._make));
}

static void TestHooks()
{
    Object& tree = World::MakeTemplate("T", nullptr);
    Object& a = World::MakeTemplate("A", &tree);
    Object& b = World::MakeTemplate("B", &tree);
    Object& hidden = World::MakeTemplate("H", &tree);
    Probe& probe = Pack<Probe>(tree);
    Probe& other = Pack<Probe>(a);
    probe._other = &Pack<EarlyProbe>(b);
    probe._objects = {&a, &World::Root(), nullptr};
    probe._done.Bind(&other, FindOperation(&Described::TypeOf<Probe>(), "Click"), {});
    Pack<Probe>(hidden);
    hidden.Hide();

    Object& copy = Copy(tree, nullptr);
    Expect("making", "B.create T.create A.create B.enable T.enable A.enable");
    Probe& copied = *copy.Get<Probe>();
    Check("references point into the copy, others stay",
          copied._other.Get() == copy.Find<Probe>("B") && copied._objects[0].Get() == copy.Find("A") &&
              copied._objects[1].Get() == &World::Root() && !copied._objects[2]);
    copied._done.Raise();
    Expect("a bound call in the copy", "click");
    RunFrames(1);
    Expect("first frame", "B.start T.start A.start B.frame T.frame A.frame");
    copied.Find("H")->Show();
    Expect("first showing", "H.create H.enable");
    copied.Find<Probe>("A")->Hide();
    Expect("hide, said to a component", "A.disable");
    RunFrames(1);
    Expect("next frame", "H.start B.frame T.frame H.frame");
    copy.Find("A")->Show();
    RunFrames(1);
    Expect("shown again, in its old place", "A.enable B.frame T.frame A.frame H.frame");

    int seen = 0;
    for (Probe& each : All<Probe>())
        if (each.IsShown() && seen++ == 0)
            copy.Find("A")->Destroy();
    Check("a search skips what goes meanwhile", seen == 3);
    Expect("destroy a child", "A.disable");
    const Ref<Object> object(&copy);
    const Ref<Probe> component(&copied);
    copied.Destroy();
    Expect("destroy, said to a component", "B.disable T.disable H.disable");
    Check("references read none at once", !object && !component && World::Root().ChildCount() == 0);
    Copy(tree, &copy);
    copy.Add<Probe>();
    Expect("what is made below a destroyed object never lives", "");
    RunFrames(1);
    Expect("end of frame", "A.destroy T.destroy B.destroy H.destroy");
    World::FreeTemplate(tree);
}

// ---- base classes ----

struct Playable { // an interface
    virtual ~Playable() = default;
    virtual void Quit() = 0;
};

template <class T>
class Single : public Component { // described, generic, with private hooks
public:
    static T* Instance() { return static_cast<T*>(_registered.Get()); }

private:
    void OnCreate() override
    {
        if (_registered)
            return Destroy();
        _registered = this;
        Note("first " + _label);
    }
    void OnDestroy() override { Note("end " + _label); }

    static inline Ref<Single> _registered;
    std::string _label = "?";
    DESCRIBE(Single, Component, _label)
};

template <class T>
class Timed : public Component { // not described, with a private hook
    void OnFrame() override { Note("tick"); }
};

struct Input {
    int _pages = 1;
    DESCRIBE_RECORD(Input, _pages)
};
struct GridInput : Input {
    int _columns = 3;
    DESCRIBE_RECORD(GridInput, _columns)
};

template <class U>
class Activity : public Playable, public Component { // abstract; the interface comes first in memory
public:
    virtual void Load() = 0;
    void Quit() override { Note("quit"); }

protected:
    U _input;

private:
    void OnStart() override { Load(); }
    int _level = 1;
    DESCRIBE(Activity, Component, _input, _level, Load, Quit)
};

template <class U>
class Lesson : public Activity<U> {
protected:
    float _delay = 2;
    DESCRIBE(Lesson, Activity<U>, _delay)
};

namespace word_grid {
class WordGrid final : public Lesson<GridInput> {
    void Load() override
    {
        Note("load " + std::to_string(_input._pages) + " " + std::to_string(_input._columns) + " " + _title);
    }
    std::string _title = "grid";
    DESCRIBE(WordGrid, Lesson<GridInput>, _title)
};
COMPONENT(WordGrid);
}

class Speaker : public Single<Speaker> {
    DESCRIBE(Speaker, Single<Speaker>)
};
COMPONENT(Speaker);
class Clock : public Timed<int> {
    DESCRIBE(Clock, Component)
};
COMPONENT(Clock);

template <class T>
static T& ValueOf(Component& component, std::string_view member)
{
    T* found = nullptr;
    for (const Member& m : World::Data(component.GetType())._members)
        if (m._name == member && m._kind == &KindOf<T>)
            found = reinterpret_cast<T*>(reinterpret_cast<char*>(&component) + m._offset);
    return *found;
}

static void TestBases()
{
    Object& packed = World::MakeTemplate("Grid", nullptr);
    Component& grid = Pack<word_grid::WordGrid>(packed);
    ValueOf<GridInput>(grid, "_input")._pages = 4;
    ValueOf<GridInput>(grid, "_input")._columns = 5;
    ValueOf<std::string>(grid, "_title") = "words";
    Object& copy = Copy(packed, nullptr);
    RunFrames(1);
    Expect("members of all bases are copied, a private hook is called", "load 4 5 words");
    const Ref<Playable> playable = copy.Get<Playable>();
    playable->Quit();
    Check("found by interface and by abstract base",
          playable && copy.Get<Activity<GridInput>>() && All<Lesson<GridInput>>().Count() == 1);
    const Member* load = FindOperation(&copy.Get<Activity<GridInput>>()->GetType(), "Load");
    Event<> started;
    started.Bind(copy.Get<Activity<GridInput>>(), load, {});
    started.Raise();
    Expect("a bound call of an abstract operation", "quit load 4 5 words");
    copy.Destroy();
    Check("a reference to an interface reads none", !playable);
    World::FreeTemplate(packed);

    Object& first = Make("First", nullptr);
    Speaker& speaker = first.Add<Speaker>();
    Make("Second", nullptr).Add<Speaker>();
    RunFrames(1);
    Check("the first instance wins", Speaker::Instance() == &speaker && All<Speaker>().Count() == 1);
    first.Destroy();
    RunFrames(1);
    Expect("hooks of a generic base", "first ? end ? end ?");
    Check("an instance that went reads none", !Speaker::Instance());

    Object& clock = Make("Clock", nullptr);
    clock.Add<Clock>();
    RunFrames(2);
    clock.Destroy();
    Expect("a private hook of a base without description", "tick tick");
}

// ---- routines ----

struct Guard {
    const char* _name;
    ~Guard() { Note(_name); }
};

class Worker : public Component {
public:
    int _count = 0;
    bool _flag = false;
    Ref<Worker> _peer;

    Routine Steps()
    {
        Guard guard{"~steps"};
        Note("a");
        co_await Seconds(0);
        Note("b");
        co_await Until([this] { return _flag; });
        Note("c");
    }
    Routine Inner(int depth)
    {
        Guard guard{"~inner"};
        Note("in");
        if (depth)
            co_await Inner(depth - 1);
        co_await Seconds(0);
        Note("out");
    }
    Routine Outer()
    {
        Guard guard{"~outer"};
        co_await Inner(1);
        Note("done");
    }
    Routine DestroysOwner()
    {
        Guard guard{"~inner"};
        co_await NextFrame();
        Destroy();
        Note("still here");
        co_await NextFrame();
        Note("never");
    }
    Routine OuterOfThat()
    {
        Guard guard{"~outer"};
        co_await DestroysOwner();
        Note("never");
    }

    Routine Nothing()
    {
        ++_count;
        co_return;
    }
    Routine Fails()
    {
        ++_count;
        _peer->_flag = true;
        co_return;
    }
    Routine WaitsForNone()
    {
        ++_count;
        co_await Until([this] { return _peer->_flag; });
    }
    Answer<int> FailsToAnswer()
    {
        ++_count;
        co_return _peer->_count;
    }
    Routine Repeat(Routine (Worker::*step)())
    {
        for (;;)
            co_await (this->*step)();
    }
    Routine RepeatAnswer()
    {
        for (;;)
            co_await FailsToAnswer();
    }
    Routine Many()
    {
        for (int i = 0; i < 100000; ++i)
            co_await Nothing();
        Note("many");
    }

    Answer<std::string> Word(int frames)
    {
        for (int i = 0; i < frames; ++i)
            co_await NextFrame();
        co_return "a word that is longer than the small buffer";
    }
    Routine Ask()
    {
        const std::string now = co_await Word(0);
        const std::string later = co_await Word(2);
        const int none = co_await FailsToAnswer();
        Note(now == later && none == 0 ? "answered" : "wrong");
    }

    template <class W>
    Routine Every()
    {
        for (;;) {
            ++_count;
            co_await W();
        }
    }
    Routine Report()
    {
        Guard guard{"~report"};
        co_await Seconds(0.05f);
        Note("reported " + std::to_string(_count));
    }
    DESCRIBE(Worker, Component, _count, _flag, _peer, Steps)
};
COMPONENT(Worker);

static Worker& MakeWorker() { return Make("Worker", nullptr).Add<Worker>(); }

static void TestRoutines()
{
    Worker& worker = MakeWorker();
    worker.Start(worker.Steps());
    Expect("runs at once to the first wait", "a");
    RunFrames(1);
    worker._flag = true;
    RunFrames(1);
    Expect("0 seconds is the next frame; a condition", "b c ~steps");
    worker.Start(worker.Outer());
    RunFrames(2);
    Expect("an inner end resumes the outer one in the same frame", "in in out ~inner out ~inner done ~outer");
    worker.Start(worker.Outer());
    worker.Hide();
    Expect("hidden: innermost first", "in in ~inner ~inner ~outer");
    worker.Start(worker.Steps());
    Expect("none starts on a hidden object", "");
    worker.Show();
    worker.Start(worker.OuterOfThat());
    RunFrames(1);
    Expect("destroys its owner", "still here ~inner ~outer");

    Worker &launcher = MakeWorker(), &screen = MakeWorker();
    screen._count = 7;
    launcher.Start(screen.Report());
    screen.Destroy();
    RunFrames(5);
    Expect("one that was started elsewhere outlives its screen", "reported 7 ~report");
    launcher.Start(launcher.Ask());
    RunFrames(4);
    Expect("answers: at once, later, failed", "answered");
    (void)launcher.Steps();
    RunFrames(1);
    Expect("never started", "");
}

static void TestLoopsCannotHang()
{
    const struct {
        const char* _what;
        Routine (Worker::*_step)();
        int _most; // runs in ten frames
    } cases[] = {{"a loop around an inner routine that fails at once", &Worker::Fails, 11},
                 {"... whose condition fails", &Worker::WaitsForNone, 11},
                 {"... that ends at once", &Worker::Nothing, 60000}};
    for (const auto& [what, step, most] : cases) {
        Worker& worker = MakeWorker();
        worker.Start(worker.Repeat(step));
        RunFrames(10);
        Check(what, worker._count >= 5 && worker._count <= most);
        worker.Destroy();
    }
    Worker& worker = MakeWorker();
    worker.Start(worker.RepeatAnswer());
    RunFrames(10);
    Check("... that fails to answer", worker._count == 11);
    worker.StopAll();
    worker.Start(worker.Many());
    RunFrames(30);
    Expect("a long loop ends all the same", "many");
}

static void TestTimes()
{
    Worker& worker = MakeWorker();
    const struct {
        const char* _what;
        Routine (Worker::*_routine)();
        int _inASecond;
    } waits[] = {{"next frame", &Worker::Every<NextFrame>, 61},
                 {"physics step", &Worker::Every<PhysicsStep>, 51},
                 {"end of frame", &Worker::Every<EndOfFrame>, 61}};
    for (const auto& [what, routine, inASecond] : waits) {
        worker._count = 0;
        worker.Start((worker.*routine)());
        RunFrames(60);
        Check(what, std::abs(worker._count - inASecond) <= 1);
        worker.StopAll();
    }
    int calls = 0;
    worker.Component::Every(0.01f, [&] { ++calls; });
    for (int i = 0; i < 600; ++i)
        World::Frame(i % 3 ? Frame : Frame * 1.5);
    Check("every 0.01 s catches up", std::abs(calls - 1166) <= 2);
    worker.Hide();
    calls = 0;
    World::Frame(0.05);
    Check("delays go on while hidden", calls >= 4);
    worker.StopAll();
    calls = 0;
    World::Frame(0.05);
    Check("stopped", calls == 0);
}

// ---- events ----

static void TestEvents()
{
    Worker &a = MakeWorker(), &b = MakeWorker(), &c = MakeWorker(), &d = MakeWorker();
    auto* event = new Event<int>;
    uint32_t id = 0;
    id = event->Add(&a, [&](int value) {
        Note("a" + std::to_string(value));
        event->Remove(id);
        for (int i = 0; i < 50; ++i)
            event->Add(&a, [](int) { Note("new"); });
    });
    event->Add(&b, [&c](int) { Note("b"), c.Destroy(); });
    event->Add(&c, [](int) { Note("c"); });
    event->Add(&d, [&](int) { Note("d"), delete event; });
    event->Add(&d, [](int) { Note("e"); });
    event->Raise(5);
    Expect("listeners remove, add, destroy others and the event itself", "a5 b d e");

    Event<> other;
    other.Add(&a, [] { Ref<Worker>()->Hide(); });
    other.Add(&a, [] { Note("next"); });
    other.Raise();
    Expect("a listener that fails doesn't stop the others", "next");
    const bool had = other.HasListener();
    a.Destroy();
    Check("a subscription ends with its owner", had && !other.HasListener());

    Action slot = [&] { Note("x"), slot = nullptr, Note("y"); };
    slot();
    Expect("an action that clears itself", "x y");
}

int main()
{
    std::setvbuf(stdout, nullptr, _IONBF, 0);
    World::Root();
    TestHooks();
    TestBases();
    TestRoutines();
    TestLoopsCannotHang();
    TestTimes();
    TestEvents();
    while (World::Root().ChildCount())
        World::Root().Child(0).Destroy();
    RunFrames(1);
    std::printf("%d failures\n", failures);
    return failures != 0;
}
