#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "games/kit/tap_menu.h"

namespace FingerSoccer {

/// The menu with the four ways to play.
class MenuController final : public TapMenu {
    void OnStart() override;
    void OnFrame() override;
    Routine Answer(Name button) override;

    Needed<Text> playerMoney;

    DESCRIBE(MenuController, TapMenu, playerMoney)
};

/// The screen for the game's own coins. It shows how many coins the child has, and offers packs with more coins. The
/// packs are free.
class MoneyController final : public TapMenu {
    void OnFrame() override;
    Routine Answer(Name button) override;

    Clip coinsCheckout;
    Needed<Text> playerMoney;

    DESCRIBE(MoneyController, TapMenu, coinsCheckout, playerMoney)
};

/// Offers a few coins every few hours. The hours count from the last offer, whether it was taken or not.
class FreeCoinController final : public Component {
public:
    void Collect();

private:
    void OnCreate() override;

    int prizeAmount = 10;
    int prizeTimeInterval = 6; // hours
    Needed<Text> label;

    DESCRIBE(FreeCoinController, Component, prizeAmount, prizeTimeInterval, label, Collect)
};

}
