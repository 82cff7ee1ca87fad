#include "engine/draw/renderer/flat_list.h"
#include "line.h"
#include "shape.h"
#include "sprite.h"
#include "window.h"
#include <benchmark/benchmark.h>
#include <cmath>

namespace engine {

namespace {
View Seen() { return View::OfScreen({1280, 800}, 1536); }

/// Measures the work that no renderer can avoid: writing the records one after the other.
void DrawBareRecords(benchmark::State& state)
{
    std::vector<Record> records(5000);
    float angle = 0;
    for (auto _ : state) {
        for (Record& record : records) {
            angle += 0.01f;
            const float c = 30 * std::cos(angle), s = 30 * std::sin(angle);
            record = {};
            record._a = {record._a._x + 1, angle, 0};
            record._b = {c, s, 0};
            record._c = {-s, c, 0};
            record._halfWidth = record._halfHeight = 30;
            record._what = Record::Picture;
        }
        benchmark::DoNotOptimize(records.data());
        benchmark::ClobberMemory();
    }
}
BENCHMARK(DrawBareRecords)->Unit(benchmark::kMicrosecond);

struct Sprites {
    Sprites()
    {
        Window::Open(1280, 800, Window::Visible::No);
        Window::MakeReady();
        const std::vector<uint8_t> white(64 * 64 * 4, 255);
        const Texture texture = Texture::FromPixels(64, 64, white.data());
        for (int i = 0; i < 5000; ++i) {
            Object& object = Make("Sprite", &_root.Child(i % 50));
            object.SetPosition({float(i % 100), float(i / 100), 0});
            object.Add<Sprite>().SetTexture(texture);
            _all.push_back(&object);
        }
    }
    ~Sprites() { _root.DestroyNow(); }
    static Object& MakeRoot()
    {
        Object& root = Make("Root", nullptr);
        for (int i = 0; i < 50; ++i)
            Make("Group", &root);
        return root;
    }
    Object& _root = MakeRoot();
    std::vector<Object*> _all;
    FlatList _list{FlatList::Shows::World};
};

void DrawMovedSprites(benchmark::State& state)
{
    Sprites sprites;
    sprites._list.Update(Seen(), ~0u, false);
    float angle = 0;
    for (auto _ : state) {
        angle += 1;
        for (Object* object : sprites._all) {
            const Point3 at = object->Position();
            object->SetPosition({at._x + 0.25f, at._y, at._z});
            object->SetAngle(angle);
        }
        sprites._list.Update(Seen(), ~0u, false);
    }
    state.counters["runs"] = sprites._list.Runs().size();
}
BENCHMARK(DrawMovedSprites)->Unit(benchmark::kMicrosecond);

class BenchSheet final : public DrawGroup {
public:
    Sheet DrawnOn() const override { return Sheet::Screen; }
    DESCRIBE(BenchSheet, DrawGroup)
};

COMPONENT(BenchSheet);

/// 2,500 cells. Each is a panel with a shadow and two smaller shapes on it.
struct Cells {
    Cells()
    {
        Window::Open(1280, 800, Window::Visible::No);
        Window::MakeReady();
        _canvas.Add<BenchSheet>();
        const auto add = [](Object& parent, Point at, Point size) -> Object& {
            Object& object = Make("Part", &parent);
            object.SetRect({{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, at, size});
            return object;
        };
        for (int i = 0; i < 2500; ++i) {
            Object& cell = add(_page, {i % 50 * 42.0f, i / 50 * 30.0f}, {40, 26});
            cell.Add<Shape>()._shadow = 2;
            add(cell, {-10, 0}, {16, 16}).Add<Shape>();
            add(cell, {10, 0}, {16, 16}).Add<Shape>();
        }
    }
    ~Cells() { _canvas.DestroyNow(); }
    Object& _canvas = Make("Canvas", nullptr);
    Object& _page = Make("Page", &_canvas);
    FlatList _list{FlatList::Shows::Screen};
};

void DrawFirstCells(benchmark::State& state)
{
    Cells cells;
    for (auto _ : state) {
        FlatList list(FlatList::Shows::Screen);
        list.Update(Seen(), ~0u, false);
    }
}
BENCHMARK(DrawFirstCells)->Unit(benchmark::kMicrosecond);

void DrawScrolledCells(benchmark::State& state)
{
    Cells cells;
    cells._list.Update(Seen(), ~0u, false);
    float y = 0;
    for (auto _ : state) {
        cells._page.SetPosition({0, ++y, 0});
        cells._list.Update(Seen(), ~0u, false);
    }
}
BENCHMARK(DrawScrolledCells)->Unit(benchmark::kMicrosecond);

void DrawUnchangedCells(benchmark::State& state)
{
    Cells cells;
    cells._list.Update(Seen(), ~0u, false);
    for (auto _ : state)
        benchmark::DoNotOptimize(cells._list.Update(Seen(), ~0u, false));
}
BENCHMARK(DrawUnchangedCells)->Unit(benchmark::kMicrosecond);

/// A frame in which a long line under the finger gets one more point.
void DrawGrowingLine(benchmark::State& state)
{
    Window::Open(1280, 800, Window::Visible::No);
    Window::MakeReady();
    Object& object = Make("Line", nullptr);
    Line& line = object.Add<Line>();
    std::vector<Point3> points(state.range(0));
    for (size_t i = 0; i < points.size(); ++i)
        points[i] = {float(i) * 0.1f, std::sin(i * 0.1f), 0};
    line.SetPoints(points);
    FlatList list(FlatList::Shows::World);
    list.Update(Seen(), ~0u, false);
    for (auto _ : state) {
        line.Add({line.Points().back()._x + 0.1f, 0, 0});
        list.Update(Seen(), ~0u, false);
    }
    object.DestroyNow();
}
BENCHMARK(DrawGrowingLine)->Unit(benchmark::kMicrosecond)->Arg(100)->Arg(5000)->Iterations(2000);
}

}
