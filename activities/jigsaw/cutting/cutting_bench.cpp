#include "activities/jigsaw/cutting/puzzle_piece_maker.h"
#include <benchmark/benchmark.h>

static void CutFortyEightPieces(benchmark::State& state)
{
    const PixelBox picture{1280, 960, std::vector<uint8_t>(1280 * 960 * 4, 200)};
    const PixelBox shape{256, 256, std::vector<uint8_t>(256 * 256 * 4, 100)};
    for (auto _ : state) {
        const jigsaw::PuzzlePieceMaker maker(picture, {shape}, 8, 6);
        for (int id = 0; id < 48; ++id)
            benchmark::DoNotOptimize(maker.PictureOfPiece(id));
    }
}
BENCHMARK(CutFortyEightPieces)->Unit(benchmark::kMillisecond);
