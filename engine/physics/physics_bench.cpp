#include "body.h"
#include "engine/physics/deep/colliders3.h"
#include "engine/physics/flat/colliders.h"
#include "engine/scene/world.h"
#include "physics.h"
#include "physics_world.h"
#include <benchmark/benchmark.h>
#include <cmath>

// The goals:
// - 1,000 casts take at most 0.7 ms, even if 500 colliders have moved in this frame
// - a physics step with 1,600 colliding boxes takes at most 6 ms
// - a cast allocates no memory

namespace {

struct Crowd {
    Crowd() : _root(Make("crowd", nullptr)) {}
    ~Crowd()
    {
        _root.DestroyNow();
        World::Frame(0);
    }
    Object& Add(Point3 at)
    {
        Object& object = Make("thing", &_root);
        object.SetPosition(at);
        _things.push_back(&object);
        return object;
    }
    Object& _root;
    std::vector<Object*> _things;
};
float Spread(int i, float width) { return std::fmod(i * 0.618034f, 1.0f) * width - width / 2; }

void CastsAmongMovers(benchmark::State& state)
{
    Crowd crowd;
    for (int i = 0; i < 500; ++i) {
        Object& object = crowd.Add({Spread(i, 40), Spread(i * 7, 22), 0});
        if (i % 2)
            object.Add<CircleCollider>().SetRadius(0.3f + i % 7 * 0.05f);
        else
            object.Add<BoxCollider>().SetSize({0.6f + i % 5 * 0.1f, 0.6f + i % 3 * 0.2f});
    }
    World::Frame(0.02);
    float way = 0.05f;
    int hits = 0;
    for (auto _ : state) {
        way = -way;
        for (Object* object : crowd._things)
            object->SetPosition(object->Position() + Point3{way, way, 0});
        for (int i = 0; i < 1000; ++i) {
            const Point direction{std::cos(i * 0.37f), std::sin(i * 0.37f)};
            const Point from = crowd._things[i % 500]->Position().Flat() + direction * 0.9f;
            hits += bool(Physics::Ray(from, direction, 10));
        }
    }
    benchmark::DoNotOptimize(hits);
}
BENCHMARK(CastsAmongMovers)->Unit(benchmark::kMillisecond);

class BenchHearer final : public Component, public HearsCollision {
public:
    int _heard = 0;

private:
    void HearCollision(const Contact&) override { ++_heard; }
    void HearTouching(const Contact&) override { ++_heard; }
    DESCRIBE(BenchHearer, Component)
};
COMPONENT(BenchHearer);

void CollidingBoxes(benchmark::State& state)
{
    Crowd crowd;
    crowd._root.Add<PhysicsWorld>()._family = PhysicsFamily::Crowd;
    const auto box = [&](Point at, Point size) -> Object& {
        Object& object = crowd.Add(at);
        object.Add<BoxCollider>().SetSize(size);
        return object;
    };
    box({0, -1}, {60, 2});
    box({-21, 40}, {2, 90});
    box({21, 40}, {2, 90});
    for (int i = 0; i < 1600; ++i) {
        Object& object = box({i % 32 * 1.2f - 18.6f, 1 + i / 32 * 1.2f}, {1, 1});
        object.Add<Body>().SetNeverSleeps(true);
        if (state.range(0))
            object.Add<BenchHearer>();
    }
    for (int i = 0; i < 150; ++i)
        World::Frame(0.02);
    for (auto _ : state)
        World::Frame(0.02);
}
BENCHMARK(CollidingBoxes)->ArgName("listening")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->Iterations(200);

void MovingTriggers(benchmark::State& state)
{
    Crowd crowd;
    for (int i = 0; i < 500; ++i) {
        BoxCollider3& box = crowd.Add({Spread(i, 20), Spread(i * 3, 8), Spread(i * 7, 20)}).Add<BoxCollider3>();
        box.SetTrigger(true);
    }
    float way = 0.05f;
    for (auto _ : state) {
        way = -way;
        for (Object* object : crowd._things)
            object->SetPosition(object->Position() + Point3{way, way, 0});
        World::Frame(0.02);
    }
}
BENCHMARK(MovingTriggers)->Unit(benchmark::kMillisecond);

/// Gives a collider a new outline of 120 points, such as that of a line that a child draws.
void DrawnStroke(benchmark::State& state)
{
    Crowd crowd;
    PolygonCollider& stroke = crowd.Add({}).Add<PolygonCollider>();
    for (auto _ : state) {
        std::vector<Point> outline;
        const auto line = [](int i) { return Point{i * 0.2f, std::sin(i * 0.3f) * 2}; };
        for (int i = 0; i < 60; ++i)
            outline.push_back(line(i) + Point{0, 0.1f});
        for (int i = 59; i >= 0; --i)
            outline.push_back(line(i) - Point{0, 0.1f});
        stroke.SetPoints(outline);
        benchmark::DoNotOptimize(stroke.BoundsMax());
    }
}
BENCHMARK(DrawnStroke)->Unit(benchmark::kMillisecond);

}
