#include "games/rocket_run/fill_manager.h"
#include "engine/motion/animator.h"
#include "engine/ui/image.h"
#include "games/kit/usual_frames.h"
#include "games/rocket_run/counters.h"
#include "games/rocket_run/rr_ui_manager.h"

namespace rocket_run {

COMPONENT(FillManager);

constexpr float Low = 0.4f, Full = 0.99f;

void FillManager::SetFill(float fill) { _fillIndicator->SetFill(_currentFill = Clamp(fill, 0, 1)); }

void FillManager::SetActive(bool active)
{
    _active = active;
    if (_activeEffect)
        _activeEffect->SetShown(active);
}

void FillManager::Empty()
{
    SetFill(0);
    SetActive(false);
}

void FillManager::OnDisable()
{
    if (_fillIndicator)
        Empty();
}

void FillManager::OnLateFrame()
{
    if (!IsPlaying() || !RRConstants::StartGame || Time::Scale == 0) // nothing drains behind a popup
        return;
    if (IsActive())
        Drain();
    else if (_currentFill > Full)
        SetActive(true);

    const bool blinks = IsActive() && _currentFill > 0 && _currentFill < Low;
    if (blinks && !_isBlinking)
        Sounds::Play(&Sounds::_alert);
    _fillAnimator->SetBool("Low", _isBlinking = blinks);
}

void FillManager::Drain()
{
    ReduceFill(_reduce / 100 * UsualFrames());
    if (_currentFill > 0)
        return;
    if (_type == ItemType::FUEL)
        _playerObj->Send("GameOver");
    else
        SetActive(false);
}

void FillManager::ClickOn()
{
    CoinManager& coins = *CoinManager::instance();
    if (IsActive() || coins.Coins() <= coins._boostPrice || !IsPlaying())
        return Sounds::Play(&Sounds::_noMoney);
    coins.SpendCoins(coins._boostPrice);
    ResetFill();
    SetActive(true);
}

}
