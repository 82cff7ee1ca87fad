#include "engine/scene/tests/check.h"

struct Life : testing::Test {
    ~Life() override { DestroyAll(); }
};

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

class EarlyProbe : public Probe { // inherits its hooks, which are private in Probe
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

TEST_F(Life, Hooks)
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
class Activity : public Playable, public Component { // abstract; casts to Component change the address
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

class Announcer : public Single<Announcer> {
    DESCRIBE(Announcer, Single<Announcer>)
};
COMPONENT(Announcer);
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

TEST_F(Life, Bases)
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
    Announcer& speaker = first.Add<Announcer>();
    Make("Second", nullptr).Add<Announcer>();
    RunFrames(1);
    Check("the first instance wins", Announcer::Instance() == &speaker && All<Announcer>().Count() == 1);
    first.Destroy();
    RunFrames(1);
    Expect("hooks of a generic base", "first ? end ? end ?");
    Check("an instance that went reads none", !Announcer::Instance());

    Object& clock = Make("Clock", nullptr);
    clock.Add<Clock>();
    RunFrames(2);
    clock.Destroy();
    Expect("a private hook of a base without description", "tick tick");
}

// ---- mistakes in data files ----

class Forgetful : public Component {
    void OnStart() override { Find("Lamp")->Show(); }
    void OnFrame() override
    {
        Note("frame");
        Get<Clock>()->SwitchOn(false);
        Note("never");
    }
    DESCRIBE(Forgetful, Component)
};
COMPONENT(Forgetful);

/// Copies the very object that it is on, as after a slip in a data file.
class Breeder : public Component {
public:
    Ref<Object> _young;
    // 0 and 1 copy in OnCreate, 2 and 3 in OnStart. 0 and 2 put the copies beside the object, 1 and 3 into it.
    int _when = 0;

private:
    void Breed(int when)
    {
        for (int i = 0; i < 3 && when == _when / 2; ++i)
            Copy(*_young, _when % 2 ? &Owner() : Owner().Parent());
    }
    void OnCreate() override { Breed(0); }
    void OnStart() override { Breed(1); }

    DESCRIBE(Breeder, Component, _young, _when)
};
COMPONENT(Breeder);

TEST_F(Life, AnObjectThatKeepsCopyingItselfIsStopped)
{
    for (const int when : {0, 1, 2, 3}) {
        Object& packed = World::MakeTemplate("Breeder", nullptr);
        Breeder& breeder = Pack<Breeder>(packed);
        breeder._young = &packed;
        breeder._when = when;
        const int errors = ErrorCount();
        Copy(packed, nullptr);
        World::Frame(0.02);
        EXPECT_GT(ErrorCount(), errors) << when;
        const uint32_t count = Lives::Count();
        World::Frame(0.02);
        EXPECT_EQ(Lives::Count(), count) << when;
        DestroyAll();
        World::FreeTemplate(packed);
    }
}

TEST_F(Life, UsingAnObjectThatASearchDidntFindEndsOneCallAndNotTheApp)
{
    Make("Room", nullptr).Add<Forgetful>();
    Make("Clock", nullptr).Add<Clock>();
    RunFrames(2);
    Expect("the others go on", "frame tick frame tick");
    Check("none can be asked for", !World::Root().Get<Clock>() && !FindObject("Lamp"));
}
