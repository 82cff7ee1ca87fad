#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace make_ten {

/// Offers a last chance for a few seconds.
class GameOverAds final : public Component {
public:
    void LastChance(); // makes the offer
    void Skip();
    void OnWatchAdsClick(); // bound to its button: accepts the offer

    Event<> LastChanceComplete;
    Event<> TimerOver; // the offer wasn't accepted

private:
    void OnDisable() override;
    Routine StartTimer();
    float lastChanceSeconds = 3;
    Needed<Object> _bar;  // shrinks as the time runs out
    Ref<Object> _restart; // the screen's button for another game, hidden during the offer

    DESCRIBE(GameOverAds, Component, lastChanceSeconds, _bar, _restart, LastChance, Skip, OnWatchAdsClick)
};

}
