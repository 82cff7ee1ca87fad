#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace make_ten {

/// Offers the child a last chance when a game is lost. If the child accepts within a few seconds, some bricks are
/// cleared, and the game goes on. In spite of its name, this class shows no ads.
class GameOverAds final : public Component {
public:
    void LastChance(); // shows the offer
    void Skip();
    void OnWatchAdsClick(); // called by the offer's button: accepts the offer

    Event<> LastChanceComplete;
    Event<> TimerOver; // raised when the child hasn't accepted the offer in time

private:
    void OnDisable() override;
    Routine StartTimer();
    float lastChanceSeconds = 3;
    Needed<Object> _bar;  // shrinks as the time runs out
    Ref<Object> _restart; // the button to the menu in which the child can restart; hidden during the offer

    DESCRIBE(GameOverAds, Component, lastChanceSeconds, _bar, _restart, LastChance, Skip, OnWatchAdsClick)
};

}
