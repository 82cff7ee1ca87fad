#include "games/rocket_run/rewards_manager.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/numbers.h"
#include "engine/scene/tried.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "games/host/store/waits.h"
#include "games/kit/meters.h"
#include "games/rocket_run/counters.h"
#include "games/rocket_run/rr_ui_manager.h"
#include <fmt/format.h>
#include <utility>

namespace rocket_run {

COMPONENT(RewardsManager);

constexpr int Sectors = 8, SectorAngle = 360 / Sectors;

int RewardTimer::SecondsLeft() const { return Waits::SecondsLeft(_key, _intervalSeconds); }
void RewardTimer::ResetNextRewardTime() const { Waits::Begin(_key, _intervalSeconds); }

void RewardTimer::Show() const
{
    const int left = SecondsLeft();
    const bool isFree = left == 0;
    _timer->SetText(isFree ? _freeText : fmt::format("{:02}:{:02}:{:02}", left / 3600 % 24, left / 60 % 60, left % 60));
    _buttonAnimator->SetBool("Free", isFree);
}

void RewardsManager::OnFrame()
{
    if (State() != GameState::MENU && State() != GameState::GAMEOVER)
        return;
    _wheel.Show();
    _gift.Show();
}

// ---- the wheel ----

void RewardsManager::ButtonFreeSpinClicked()
{
    Sounds::Click();
    if (!_wheel.CanGetReward())
        return;
    RRUIManager::instance()->FreeSpinState(true);
    _spinButton->Show();
    _closeButton->Show();
}

Routine RewardsManager::TurnWheel()
{
    _spinButton->Hide();
    _closeButton->Hide();
    Sounds::Play(&Sounds::_spin);
    co_await Tried(SpinIt(4, float(4 * 360 + SectorAngle * Random::Whole(0, Sectors - 1))));
    Sounds::Play(&Sounds::_win);
    for (const Ref<Object>& part : {_doubleRewardButton, _claimRewardButton, _rewardIcon})
        part->Show();
}

Routine RewardsManager::SpinIt(float seconds, float endAngle)
{
    const float first = _circle->Angles()._z;
    float angle = first;
    for (float time = 0; time < seconds; time += Time::Frame()) {
        _circle->SetAngle(angle = first - (endAngle - first) * _wheelSpinningCurve.At(time / seconds));
        co_await NextFrame();
    }
    _circle->SetAngle(float(Round(angle)));
}

int RewardsManager::WheelCoins() const
{
    const int angle = RoundToWhole(_circle->Angles()._z) % 360;
    return _coinRewards.at(angle % SectorAngle == 0 ? size_t(angle / SectorAngle) : _coinRewards.size() - 1);
}

void RewardsManager::DoubleReward()
{
    _doubleRewardButton->Hide();
    _rewardIcon2->Show();
    Sounds::Play(&Sounds::_win);
}

Routine RewardsManager::ClaimReward()
{
    _doubleRewardButton->Hide();
    _claimRewardButton->Hide();
    _wheel.ResetNextRewardTime();
    const Point3 home = _rewardIcon->Position(), home2 = _rewardIcon2->Position();
    Tween::Follow(*_rewardIcon2, *_coinPosition, 0.5f);
    co_await Tween::Follow(*_rewardIcon, *_coinPosition, 0.5f);

    Sounds::Play(&Sounds::_explode);
    Burst("Coins", *_coinPosition);
    CoinManager::instance()->AddCoins(WheelCoins() * (_rewardIcon2->IsOn() ? 2 : 1));
    for (const auto& [icon, place] : {std::pair{_rewardIcon, home}, {_rewardIcon2, home2}}) {
        icon->Hide();
        icon->SetPosition(place);
    }
    RRUIManager::instance()->FreeSpinState(false);
}

// ---- the gift ----

void RewardsManager::ButtonFreeGiftClicked()
{
    Sounds::Click();
    if (_gift.CanGetReward() && !_isOpeningGift)
        RRUIManager::instance()->MenuGiftChangeState(true);
}

void RewardsManager::ResetGiftAnimation()
{
    _giftAnimator->Play("Gift");
    _giftButton->SwitchOn(true);
    _buttonDoubleGift->SetUsable(false); // until there is something to double
    _giftCoinText->SetNumber(CoinManager::instance()->_giftRewardCoins);
}

Routine RewardsManager::GiftClicked()
{
    if (!_gift.CanGetReward() || std::exchange(_isOpeningGift, true))
        co_return;
    _giftAnimator->Play("OpenGift");
    _giftButton->SwitchOn(false);
    co_await Seconds(0.7f);
    Burst("Stars", _giftButton->Owner(), 2);
    Sounds::Play(&Sounds::_explode);
    co_await Seconds(0.3f);
    Sounds::Play(&Sounds::_addMoney);
    CoinManager::instance()->AddCoins(CoinManager::instance()->_giftRewardCoins);
    _gift.ResetNextRewardTime();
    _buttonDoubleGift->SetUsable(true);
    _isOpeningGift = false;
}

void RewardsManager::ButtonDoubleCoinsGiftClicked()
{
    CoinManager& coins = *CoinManager::instance();
    coins.AddCoins(coins._giftRewardCoins);
    Sounds::Play(&Sounds::_addMoney);
    _buttonDoubleGift->SetUsable(false);
    _giftCoinText->SetNumber(2 * coins._giftRewardCoins);
}

}
