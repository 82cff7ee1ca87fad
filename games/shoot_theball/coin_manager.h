#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/text/text.h"

namespace shoot_theball {

/// Shows and spends the game's own coins.
class CoinManager final : public Component {
public:
    [[nodiscard]] bool Buy(int price); // returns false and shows a message if the child has too few coins
    void addCoin(int value);
    void resetCoins();

private:
    void OnEnable() override;
    void CountFrom(int before);
    Routine Count(int from, int delta);
    void createCoinMovement(Point start, float seconds);

    int _defaultCoins = 0;
    Needed<Text> _coinsText;
    Ref<Object> _coin; // copies of this coin fly to the text when the child gets coins; may be missing
    Point _maxCoinStartThreshold{80, 0};
    int _animateLerp = 20; // in how many steps the shown number changes
    float _secondsLerp = 0.03f;
    Event<> _coinSound;
    Ref<Job> _counting;

    DESCRIBE(CoinManager, Component, _defaultCoins, _coinsText, _coin, _maxCoinStartThreshold, _animateLerp,
             _secondsLerp, _coinSound, addCoin, resetCoins)
};

}
