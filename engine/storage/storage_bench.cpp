#include "engine/core.h"
#include "files.h"
#include "json.h"
#include "settings.h"
#include <benchmark/benchmark.h>
#include <simdjson.h>

namespace {

// ---- a record with a thousand members, a hundred in each part ----

#define TEN(p) p##0, p##1, p##2, p##3, p##4, p##5, p##6, p##7, p##8, p##9
#define HUNDRED TEN(_a), TEN(_b), TEN(_c), TEN(_d), TEN(_e), TEN(_f), TEN(_g), TEN(_h), TEN(_i), TEN(_j)

struct Hundred {
    int HUNDRED;
    DESCRIBE_RECORD(Hundred, HUNDRED)
};
struct Thousand {
    Hundred TEN(_part);
    DESCRIBE_RECORD(Thousand, TEN(_part))
};

void ReadRecord(benchmark::State& state)
{
    const std::string text = ToJson(Thousand());
    Thousand record;
    for (auto _ : state)
        benchmark::DoNotOptimize(FromJson(text, record));
}
BENCHMARK(ReadRecord);

/// ReadRecord may take at most twice as long as this.
void ParseOnly(benchmark::State& state)
{
    const simdjson::padded_string text(ToJson(Thousand()));
    simdjson::dom::parser parser; // once: allocating its memory isn't parsing
    for (auto _ : state)
        benchmark::DoNotOptimize(parser.parse(text).error());
}
BENCHMARK(ParseOnly);

/// May take a millisecond at most.
void TenThousandSettingsReadAndAHundredWritten(benchmark::State& state)
{
    std::string folder = "/tmp/settingsXXXXXX";
    SetDataFolder(mkdtemp(folder.data()));
    std::vector<std::string> keys;
    for (int i = 0; i < 100; ++i)
        Settings::Set(keys.emplace_back("Game_" + std::to_string(i) + "_score"), i);
    int number = 0;
    for (auto _ : state) {
        for (int i = 0; i < 10'000; ++i)
            benchmark::DoNotOptimize(Settings::GetInt(keys[i % 100]));
        for (const std::string& key : keys)
            Settings::Set(key, ++number);
        SaveSettings();
    }
    ReopenSettings();
    Files::Delete(DataFolder());
}
BENCHMARK(TenThousandSettingsReadAndAHundredWritten)->Unit(benchmark::kMicrosecond);

}
