#include "games/match_kit/lives_system.h"
#include "games/host/store/game_store.h"
#include <algorithm>
#include <charconv>
#include <cmath>

namespace match_kit {

COMPONENT(LivesSystem);

namespace {

constexpr std::string_view LivesKey = "num_lives", DueKey = "next_life_time";

// A moment is stored as ten-millionths of a second since the year 1. Its two highest bits may name a time zone.
constexpr int64_t TicksInASecond = 10'000'000, SecondsBefore1970 = 62'135'596'800, TickBits = (int64_t(1) << 62) - 1;

int64_t Now() { return int64_t(Time::Utc()) + SecondsBefore1970; }

void SetDue(int64_t second) { GameStore::Set(DueKey, std::to_string(second * TicksInASecond)); }

std::optional<int64_t> Due()
{
    const std::string text = GameStore::GetText(DueKey);
    int64_t ticks = 0;
    if (std::from_chars(text.data(), text.data() + text.size(), ticks).ec != std::errc())
        return std::nullopt;
    return (ticks & TickBits) / TicksInASecond;
}

}

int LivesSystem::Lives() { return GameStore::GetInt(LivesKey); }

void LivesSystem::SetUp(int maxLives, int timeToNextLife)
{
    _most = maxLives;
    _period = std::max(1, timeToNextLife);
    if (!GameStore::Has(LivesKey))
        GameStore::Set(LivesKey, _most);
    CheckLives();
    StopAll();
    Every(1, [this] { CheckLives(); });
}

void LivesSystem::CheckLives()
{
    if (Lives() >= _most)
        return;
    const std::optional<int64_t> due = Due();
    if (!due || *due - Now() > _period) // unreadable, or the clock was turned back
        return StartCountdown();
    if (*due > Now())
        return onCountdownUpdated.Raise(int(*due - Now()), Lives());
    const int64_t earned = (Now() - *due) / _period + 1;
    GameStore::Set(LivesKey, int(std::min<int64_t>(_most, Lives() + earned)));
    SetDue(*due + earned * _period);
    onCountdownFinished.Raise(Lives());
}

void LivesSystem::StartCountdown() { SetDue(Now() + _period); }

void LivesSystem::AddLife() { GameStore::Set(LivesKey, std::min(_most, Lives() + 1)); }

void LivesSystem::RemoveLife()
{
    if (Lives() >= _most)
        StartCountdown();
    GameStore::Set(LivesKey, std::max(0, Lives() - 1));
}

void LivesSystem::OnQuit()
{
    if (FindObject(_playScreen.Text()))
        RemoveLife();
}

}
