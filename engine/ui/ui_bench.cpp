#include "engine/draw/renderer/gathered.h"
#include "engine/scene/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/groups.h"
#include "engine/ui/image.h"
#include "engine/ui/input.h"
#include "engine/ui/layouts.h"
#include "engine/ui/pointer.h"
#include <benchmark/benchmark.h>

namespace engine {

/// The letters of a page, each an element that takes touches: 50 rows of 50.
struct Page {
    Object& _canvas = Make("Canvas", nullptr);
    Object& _grid = Make("Grid", &_canvas);

    Page()
    {
        _canvas.Add<Canvas>();
        _grid.SetSize({2000, 1500});
        auto& grid = _grid.Add<Grid>();
        grid._cell = {38, 28};
        grid._spacing = {2, 2};
        grid._columns = 50;
        for (int i = 0; i < 2500; ++i)
            Make("Cell", &_grid).Add<Image>();
        World::Frame(0);
    }
    ~Page() { _canvas.DestroyNow(); }
};

static void UiFirstLayout(benchmark::State& state)
{
    for (auto _ : state) {
        state.PauseTiming();
        Page page;
        for (size_t i = 0; i < page._grid.ChildCount(); ++i)
            page._grid.Child(i).SetRect({});
        page._grid.Get<Grid>()->LayOut();
        state.ResumeTiming();
        Layouts::RunAll();
        state.PauseTiming();
        state.ResumeTiming();
    }
}
BENCHMARK(UiFirstLayout)->Unit(benchmark::kMillisecond);

static void UiScrolled(benchmark::State& state)
{
    Page page;
    float x = 0;
    for (auto _ : state) {
        page._grid.SetPosition({x = 1 - x, 0, 0});
        Layouts::RunAll();
    }
}
BENCHMARK(UiScrolled)->Unit(benchmark::kMillisecond);

static void UiUnchanged(benchmark::State& state)
{
    Page page;
    for (auto _ : state)
        Layouts::RunAll();
}
BENCHMARK(UiUnchanged)->Unit(benchmark::kMillisecond);

static void UiFingerSlides(benchmark::State& state)
{
    Page page;
    float x = 0;
    for (auto _ : state) {
        x = x < 1900 ? x + 7 : 100;
        benchmark::DoNotOptimize(Pointers::TopmostUi({x, 400}));
    }
}
BENCHMARK(UiFingerSlides)->Unit(benchmark::kMillisecond);

}
