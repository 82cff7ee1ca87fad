#include "arabic_fixer.h"
#include "engine/core.h"
#include "rtl_text.h"
#include <benchmark/benchmark.h>

/// Returns words of nine characters. This is the average length of a word with all its vowel marks.
static const std::vector<std::string>& Words()
{
    static const std::vector<std::string> words = [] {
        const char16_t letters[] = {0x643, 0x64E, 0x62A, 0x64E, 0x628, 0x64E, 0x644, 0x651, 0x64E, 0x627, 0x645, 0x64F};
        std::vector<std::string> made;
        for (size_t i = 0; i < 1000; ++i) {
            std::u16string word;
            for (size_t k = 0; k < 9; ++k)
                word += letters[(i * 5 + k) % std::size(letters)];
            made.push_back(Utf8(word));
        }
        return made;
    }();
    return words;
}

static void ThousandWordsAsLines(benchmark::State& state)
{
    for (auto _ : state)
        for (const std::string& word : Words())
            benchmark::DoNotOptimize(LayOut(ArabicFixer::Fix(Utf16(word), {}), {}, {0, 0, 600, 200}));
}
BENCHMARK(ThousandWordsAsLines)->Unit(benchmark::kMillisecond);

static void ThousandWordsAsElements(benchmark::State& state)
{
    Object& object = Make("Word", nullptr);
    object.SetRect({{0, 0}, {0, 0}, {0.5f, 0.5f}, {}, {600, 200}});
    RtlText& text = object.Add<RtlText>();
    for (auto _ : state)
        for (const std::string& word : Words()) {
            text.SetText(word);
            benchmark::DoNotOptimize(text.Layout()._quads.size());
        }
    object.Destroy();
}
BENCHMARK(ThousandWordsAsElements)->Unit(benchmark::kMillisecond);
