#include "games/follow_mum/coins.h"
#include "engine/motion/tween.h"
#include "games/follow_mum/sound_manager.h"
#include "games/host/sound/audio_controller.h"
#include "games/kit/shop/daily_gift.h"

namespace follow_mum {

COMPONENT(CoinManager);
COMPONENT(CoinController);
COMPONENT(DailyRewardController);
COMPONENT(RewardUIController);

void CoinController::HearTriggerEnter(const Contact& contact)
{
    if (_stop || contact._name != Name("Follower"))
        return;
    CoinManager::instance()->AddCoins(1);
    AudioController::Current().PlayPowerUp();
    GoUp();
}

void CoinController::GoUp()
{
    _stop = true;
    Tween::MoveY(Owner(), Owner().Position()._y + 10, 0.5f).Ease(Ease::Linear).Then([this] { Destroy(); });
}

bool DailyRewardController::CanRewardNow() const { return DailyGift::IsDue(); }

void DailyRewardController::ResetNextRewardTime()
{
    DailyGift::WaitFor((_rewardIntervalHours * 60 + _rewardIntervalMinutes) * 60 + _rewardIntervalSeconds);
}

void RewardUIController::Reward(int value)
{
    if (!_rewarding)
        _rewarding = Start(Unwrap(value));
}

void RewardUIController::Close()
{
    if (!_rewarding)
        Hide();
}

Routine RewardUIController::Unwrap(int value)
{
    _congratsText->Hide();
    _reward->Hide();
    _sunburst->Hide();
    _animatedGiftBox->Show();
    for (const double end = Time::Now() + 2; Time::Now() < end;) {
        _animatedGiftBox->SetAngle(Random::Number(-10, 10));
        _animatedGiftBox->SetScale({Random::Number(0.9f, 1.3f), Random::Number(0.9f, 1.3f), 1});
        co_await Seconds(0.07f);
    }
    co_await Tween::ScaleTo(*_animatedGiftBox, 15, 0.15f).Ease(Ease::Linear);
    _animatedGiftBox->Hide();
    _reward->Show();
    for (int shown = 1; shown <= value; ++shown) {
        _rewardText->SetNumber(shown);
        SoundManager::Play(&SoundManager::tick);
        co_await Seconds(0.03f);
    }
    CoinManager::instance()->AddCoins(value);
    co_await Seconds(0.2f);
    SoundManager::Play(&SoundManager::rewarded);
    _congratsText->Show();
    _sunburst->Show();
    _reward->SetTrigger("Reward");
    co_await Seconds(3);
}

}
