#include "clip_source.h"
#include "engine/storage/files.h"
#include "mixer.h"
#include <benchmark/benchmark.h>

namespace engine {

/// A busy game: 32 sounds at once. Their sample rate differs from the mixer's and must be converted.
static void SoundFrameOf32(benchmark::State& state)
{
    std::vector<uint32_t> voices;
    for (int i = 0; i < 32; ++i) {
        VoiceSettings voice;
        voice._clip = Clip::FromSamples({48000, 1, std::vector<int16_t>(size_t(48000 + i), 100)});
        voice._loop = true;
        voices.push_back(Mixer::Start(std::move(voice))._voice);
    }
    std::vector<float> samples(735 * 2);
    for (auto _ : state)
        Mixer::Mix(samples.data(), 735, Mixer::Clock::Frame);
    for (const uint32_t voice : voices)
        Mixer::Stop(voice);
}
BENCHMARK(SoundFrameOf32)->Unit(benchmark::kMicrosecond);

/// Half a minute of stereo music.
static void SoundDecode(benchmark::State& state)
{
    std::string file, error;
    if (!Files::Read("packed:/sounds/background_music.ogg", file))
        state.SkipWithError("there is no music");
    for (auto _ : state)
        benchmark::DoNotOptimize(Decode(file, error));
}
BENCHMARK(SoundDecode)->Unit(benchmark::kMillisecond);

}
