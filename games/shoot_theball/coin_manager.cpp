#include "games/shoot_theball/coin_manager.h"
#include "engine/motion/tween.h"
#include "engine/ui/input.h"
#include "games/host/sound/audio_controller.h"
#include "games/kit/shop/shop.h"
#include "games/shoot_theball/saves.h"
#include "shell/screens/ui_manager.h"

namespace shoot_theball {

COMPONENT(CoinManager);

void CoinManager::OnEnable()
{
    if (!CoinsCore::hasDataInStore())
        CoinsCore::saveCoins(_defaultCoins);
    _coinsText->SetNumber(CoinsCore::fetchCoins());
}

bool CoinManager::Buy(int price)
{
    const int before = CoinsCore::fetchCoins();
    if (!CoinsCore::subtractCoins(price)) {
        UIManager::LoadUI<TooFewCoinsPopup>(true);
        return false;
    }
    AudioController::Current().PlayCoinCollected();
    CountFrom(before);
    return true;
}

void CoinManager::addCoin(int value)
{
    const int before = CoinsCore::fetchCoins();
    CoinsCore::addCoins(value);
    CountFrom(before);
}

void CoinManager::resetCoins()
{
    CoinsCore::saveCoins(_defaultCoins);
    CountFrom(_defaultCoins);
}

void CoinManager::CountFrom(int before)
{
    Stop(_counting);
    _counting = Start(Count(before, CoinsCore::fetchCoins() - before));
}

Routine CoinManager::Count(int from, int delta)
{
    const int steps = _animateLerp < 1 ? 20 : _animateLerp;
    const Point start = Input::Pointer()._position;
    for (int step = 1; step <= steps; ++step) {
        if (delta > 0 && _coin && step < steps * 0.7f)
            createCoinMovement(start, (steps - step) * _secondsLerp);
        _coinsText->SetNumber(from + delta * step / steps);
        co_await Seconds(_secondsLerp);
    }
}

void CoinManager::createCoinMovement(Point start, float seconds)
{
    Object& coin = Copy(*_coin, &Owner());
    coin.SetWorldPosition(start + _maxCoinStartThreshold * Point{Random::Number(), Random::Number()});
    Tween::Follow(coin, _coinsText->Owner(), seconds).Ease(Ease::Linear).Then([this, &coin] {
        _coinSound.Raise();
        coin.Destroy();
    });
}

}
