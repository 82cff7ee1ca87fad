#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace make_ten {

/// Offers a last chance for a few seconds.
class GameOverAds final : public Component {
public:
    void LastChance(); // makes the offer
    void Skip();
    void OnWatchAdsClick(); // bound to its button: taken

    Event<> LastChanceComplete;
    Event<> TimerOver; // not taken

private:
    void OnDisable() override;
    Routine StartTimer();
    float lastChanceSeconds = 3;
    Needed<Object> _bar;  // shrinks
    Ref<Object> _restart; // the screen's button for another game, hidden meanwhile

    DESCRIBE(GameOverAds, Component, lastChanceSeconds, _bar, _restart, LastChance, Skip, OnWatchAdsClick)
};

}
