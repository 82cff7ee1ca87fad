#include "games/kit/shop/daily_gift.h"
#include "engine/motion/tween.h"
#include "games/host/sound/audio_controller.h"
#include "games/host/store/game_store.h"
#include "games/host/store/waits.h"
#include "games/kit/meters.h"
#include <fmt/format.h>

COMPONENT(DailyGift);

static constexpr std::string_view NextTime = "MEMORY_NEXT_DAILY_REWARD_TIME";

int DailyGift::SecondsToWait() { return Waits::SecondsLeft(NextTime, 24 * 3600); }
void DailyGift::WaitFor(int seconds) { Waits::Begin(NextTime, seconds); }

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
