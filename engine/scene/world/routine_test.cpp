#include "engine/scene/tests/check.h"
#include "engine/scene/tried.h"
#include <cmath>

struct Routines : testing::Test {
    ~Routines() override { DestroyAll(); }
};

// ---- routines ----

struct Guard {
    const char* _name;
    ~Guard() { Note(_name); }
};

class Worker : public Component, public HearsFailure {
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
    Routine FailsLater()
    {
        Guard guard{"~inner"};
        co_await NextFrame();
        co_await WaitsForNone();
        Note("never");
    }
    Routine StandsOnFailure()
    {
        Guard guard{"~outer"};
        co_await FailsLater();
        Note("never");
    }
    Routine TriesFailure()
    {
        const bool works = co_await Tried(Nothing());
        const bool hasWorked = co_await Tried(StandsOnFailure());
        Note(works && !hasWorked ? "goes on" : "wrong");
    }
    Routine EndsInItsCondition()
    {
        Guard guard{"~ended"};
        co_await Until([this] { return StopAll(), true; });
        Note("never");
    }
    void OnRoutineFailed() override { Note("failed"); }
    Answer<int> FailsToAnswer()
    {
        ++_count;
        co_return _peer->_count;
    }
    Routine Repeat(Routine (Worker::*step)())
    {
        for (;;)
            co_await Tried((this->*step)());
    }
    Routine RepeatAnswer()
    {
        for (;;)
            co_await Tried(FailsToAnswer());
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
        const int tried = co_await Tried(FailsToAnswer());
        Note(now == later && tried == 0 ? "answered" : "wrong");
        const int none = co_await FailsToAnswer();
        Note("never" + std::to_string(none));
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

TEST_F(Routines, Routines)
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
    Expect("answers: at once, later, failed", "answered failed");
    (void)launcher.Steps();
    RunFrames(1);
    Expect("never started", "");
}

TEST_F(Routines, AFailedStepAlsoEndsTheRoutinesThatWaitForIt)
{
    Worker& worker = MakeWorker();
    worker.Start(worker.StandsOnFailure());
    RunFrames(4);
    Expect("innermost first, and its component hears of it", "~inner ~outer failed");
    worker.Start(worker.TriesFailure());
    RunFrames(5);
    Expect("up to who tries it", "~inner ~outer goes on");
    worker.Start(worker.EndsInItsCondition());
    RunFrames(2);
    Expect("a condition may end its own routine", "~ended");
}

TEST_F(Routines, LoopsCannotHang)
{
    const struct {
        const char* _what;
        Routine (Worker::*_step)();
        int _most; // how often the step may run in ten frames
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

TEST_F(Routines, Times)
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

TEST_F(Routines, Events)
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
