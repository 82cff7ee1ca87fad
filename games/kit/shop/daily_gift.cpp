#include "games/kit/shop/daily_gift.h"
#include "engine/motion/tween.h"
#include "games/host/sound/audio_controller.h"
#include "games/host/store/game_store.h"
#include "games/kit/meters.h"
#include <algorithm>
#include <charconv>
#include <fmt/format.h>

COMPONENT(DailyGift);

// The time is stored in ticks since the year 1.
static constexpr std::string_view NextTime = "MEMORY_NEXT_DAILY_REWARD_TIME";
static constexpr int64_t TicksInASecond = 10'000'000, SecondsUntil1970 = 62'135'596'800;

static int64_t SecondsNow() { return SecondsUntil1970 + int64_t(Time::Utc()); }

int DailyGift::SecondsToWait()
{
    const std::string stored = GameStore::GetText(NextTime);
    int64_t ticks = 0;
    std::from_chars(stored.data(), stored.data() + stored.size(), ticks);
    return int(std::clamp<int64_t>(ticks / TicksInASecond - SecondsNow(), 0, INT32_MAX));
}

void DailyGift::WaitFor(int seconds)
{
    GameStore::Set(NextTime, std::to_string((SecondsNow() + seconds) * TicksInASecond));
}

void DailyGift::OnEnable()
{
    _reward->Hide();
    _box->Show();
    OnFrame();
}

void DailyGift::OnFrame()
{
    const int left = SecondsToWait();
    _hint->SetShown(left == 0 && !_reward->IsShown());
    _wait->SetShown(left > 0 && !_reward->IsShown());
    _timeLeft->SetText(fmt::format("{}:{:02}:{:02}", left / 3600, left / 60 % 60, left % 60));
}

void DailyGift::Open()
{
    if (!IsDue())
        return;
    const int coins = Random::Whole(_least, _most + 1) / 5 * 5;
    WaitFor(_hours * 3600);
    GameStore::Add(_purse, coins);
    _coins->SetNumber(coins);
    _box->Hide();
    _reward->Show();
    Tween::Punch(*_reward);
    Burst("Confetti", *_reward, 2);
    AudioController::Current().PlayCoinCollected();
    _given.Raise(coins);
}
