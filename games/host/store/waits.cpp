#include "games/host/store/waits.h"
#include "games/host/store/game_store.h"
#include <algorithm>
#include <charconv>

// A moment is stored as ten-millionths of a second since the year 1. Its two highest bits may name a time zone.
static constexpr int64_t TicksInASecond = 10'000'000, SecondsBefore1970 = 62'135'596'800;
static constexpr int64_t TickBits = (int64_t(1) << 62) - 1;

static int64_t Now() { return int64_t(Time::Utc()) + SecondsBefore1970; }

static int64_t Due(std::string_view key)
{
    const std::string text = GameStore::GetText(key);
    int64_t ticks = 0;
    const bool isTime = std::from_chars(text.data(), text.data() + text.size(), ticks).ec == std::errc();
    return isTime ? (ticks & TickBits) / TicksInASecond : Now();
}

int Waits::SecondsLeft(std::string_view key, int longest) { return SecondsLeft(Now(), Due(key), longest); }

int Waits::SecondsSince(std::string_view key) { return int(std::clamp<int64_t>(Now() - Due(key), 0, INT32_MAX)); }

void Waits::Begin(std::string_view key, int seconds)
{
    GameStore::Set(key, std::to_string((Now() + seconds) * TicksInASecond));
}
