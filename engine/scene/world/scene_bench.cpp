#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include <benchmark/benchmark.h>

// For comparison, the benchmarks called Bare do only what can't be avoided.

namespace {

class BenchPicture : public Component {
public:
    Colour _tint;
    Picture _picture;
    float _amount = 1;
    bool _touch = true;
    float _cache[16];
    DESCRIBE(BenchPicture, Component, _tint, _picture, _amount, _touch)
};
class BenchText : public Component {
public:
    std::string _text;
    Colour _tint;
    float _size = 30;
    int _align = 0;
    DESCRIBE(BenchText, Component, _text, _tint, _size, _align)
};
class BenchButton : public Component {
public:
    Event<> _click;
    Ref<BenchPicture> _target;
    bool _usable = true;
    void Click() {}
    DESCRIBE(BenchButton, Component, _click, _target, _usable, Click)
};
class Mover : public Component {
public:
    float _x = 0;
    void OnFrame() override { _x += 1; }
    DESCRIBE(Mover, Component, _x)
};
class Sleeper : public Component {
public:
    bool _flag = false;
    Routine Sleep() { co_await Seconds(100000); }
    Routine Watch()
    {
        co_await Until([this] { return _flag; });
    }
    DESCRIBE(Sleeper, Component, _flag)
};
COMPONENT(BenchPicture);
COMPONENT(BenchText);
COMPONENT(BenchButton);
COMPONENT(Mover);
COMPONENT(Sleeper);

void Frame() { World::Frame(1e-6); }
struct Cleaned { // empties the world at the end of a benchmark
    ~Cleaned()
    {
        World::DestroyScene(true);
        Frame();
    }
};

const std::string& Cards() // 250 objects, 500 components
{
    static const std::string json = [] {
        std::string cards = R"({ "children": [)";
        for (int i = 0; i < 125; ++i)
            cards += std::string(i ? "," : "") + R"({ "name": "Card", "rect": [720, 420],
                "BenchPicture": { "tint": [1, 0.5, 0.25, 1], "amount": 0.5 },
                "BenchButton": { "target": ".", "click": "BenchButton.Click" },
                "children": [{ "name": "Label", "BenchText": { "text": "a text longer than the small buffer", "size": 31.5 },
                               "BenchPicture": { "amount": 0.25 } }] })";
        return cards + "] }";
    }();
    return json;
}

// ---- objects ----

void IdleFrame(benchmark::State& state)
{
    const Cleaned cleaned;
    const Object& packed = *Pack("Bench/Cards", Cards());
    for (int i = 0; i < 80; ++i) // 20,000 objects
        Copy(packed, nullptr);
    Frame();
    for (auto _ : state)
        Frame();
}
BENCHMARK(IdleFrame);

void ReadingAPackedObject(benchmark::State& state)
{
    for (auto _ : state)
        Pack("Bench/Cards", Cards());
}
BENCHMARK(ReadingAPackedObject)->Unit(benchmark::kMicrosecond);

void CopyingIt(benchmark::State& state)
{
    const Cleaned cleaned;
    const Object& packed = *Pack("Bench/Cards", Cards());
    for (auto _ : state) {
        Object& made = Copy(packed, nullptr);
        state.PauseTiming();
        made.Destroy();
        Frame();
        state.ResumeTiming();
    }
}
BENCHMARK(CopyingIt)->Unit(benchmark::kMicrosecond);

void CopyingItBare(benchmark::State& state)
{
    struct Plain {
        char _bytes[160];
    };
    const Plain plain{};
    std::vector<Plain*> made;
    for (auto _ : state) {
        for (int i = 0; i < 750; ++i)
            made.push_back(new Plain(plain));
        state.PauseTiming();
        for (Plain* each : made)
            delete each;
        made.clear();
        state.ResumeTiming();
    }
}
BENCHMARK(CopyingItBare)->Unit(benchmark::kMicrosecond);

void CopiesThatComeAndGo(benchmark::State& state) // 300 a frame
{
    const Cleaned cleaned;
    const Object& packed = *Pack("Bench/Coin", R"({ "BenchPicture": {}, "Mover": {} })");
    for (auto _ : state) {
        for (int i = 0; i < 300; ++i)
            Copy(packed, nullptr).Destroy();
        Frame();
    }
}
BENCHMARK(CopiesThatComeAndGo)->Unit(benchmark::kMicrosecond);

void FrameHooks(benchmark::State& state) // 20,000
{
    const Cleaned cleaned;
    Object& o = Make("Movers", nullptr);
    for (int i = 0; i < 20000; ++i)
        o.Add<Mover>();
    Frame();
    for (auto _ : state)
        Frame();
}
BENCHMARK(FrameHooks)->Unit(benchmark::kMicrosecond);

void FrameHooksBare(benchmark::State& state)
{
    const Cleaned cleaned;
    std::vector<Mover*> all;
    for (int i = 0; i < 20000; ++i)
        all.push_back(&Make("Mover", nullptr).Add<Mover>());
    for (auto _ : state)
        for (Mover* mover : all)
            mover->OnFrame();
}
BENCHMARK(FrameHooksBare)->Unit(benchmark::kMicrosecond);

void AllOfATypeAmong20000(benchmark::State& state)
{
    const Cleaned cleaned;
    const Object& packed = *Pack("Bench/Cards", Cards());
    for (int i = 0; i < 80; ++i)
        Copy(packed, nullptr);
    for (int i = 0; i < 50; ++i)
        Make("Sleeper", &World::Root().Child(i)).Add<Sleeper>();
    size_t found = 0;
    for (auto _ : state)
        found += All<Sleeper>().Count();
    benchmark::DoNotOptimize(found);
}
BENCHMARK(AllOfATypeAmong20000);

// ---- routines ----

void WaitingRoutines(benchmark::State& state) // 10,000, none due
{
    const Cleaned cleaned;
    Sleeper& sleeper = Make("Sleeper", nullptr).Add<Sleeper>();
    for (int i = 0; i < 10000; ++i)
        sleeper.Start(state.range(0) ? sleeper.Watch() : sleeper.Sleep());
    for (auto _ : state)
        Frame();
}
BENCHMARK(WaitingRoutines)->ArgName("conditions")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

void WaitingRoutinesBare(benchmark::State& state)
{
    const std::vector<double> due(10000, 1e9);
    for (auto _ : state) {
        int ready = 0;
        for (const double& each : due)
            if (each <= 1)
                benchmark::DoNotOptimize(++ready);
        benchmark::ClobberMemory();
    }
}
BENCHMARK(WaitingRoutinesBare)->Unit(benchmark::kMicrosecond);

// ---- places ----

void MovedPlaces(benchmark::State& state) // 5,000 set and read
{
    const Cleaned cleaned;
    std::vector<Object*> all;
    for (int i = 0; i < 5000; ++i)
        all.push_back(&Make("Sprite", nullptr));
    float angle = 0, sum = 0;
    for (auto _ : state) {
        angle += 1;
        for (Object* o : all) {
            o->SetPosition({angle, 2, 0});
            o->SetAngle(angle);
        }
        for (Object* o : all)
            sum += o->WorldMatrix()._at._x;
    }
    benchmark::DoNotOptimize(sum);
}
BENCHMARK(MovedPlaces)->Unit(benchmark::kMicrosecond);

}
