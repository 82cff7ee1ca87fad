#pragma once
#include "engine/scene/needed.h"
#include "games/make_ten/rules/boosters.h"

namespace engine {
class Text;
}

namespace make_ten {

/// What is left to pay for an item.
class PriceLabel final : public Component {
public:
    void SetPrice(std::string item, const make_ten::Price& price);

private:
    void OnCreate() override;
    void UpdatePrice();
    std::string Item;
    make_ten::Price Price;
    Needed<Text> priceText;
    Needed<Object> coinIcon;
    Needed<Object> adsIcon;

    DESCRIBE(PriceLabel, Component, priceText, coinIcon, adsIcon)
};

/// Buys an item with the coins of the game, once there are enough.
class MonetizeButton final : public Component {
public:
    void SetPrice(std::string item, const make_ten::Price& price); // what costs nothing is bought at once
    void Buy();                                                    // bound to the button

    Event<> PurchaseComplete;

private:
    void OnCreate() override;
    void UpdateButtons();
    std::string Item;
    make_ten::Price Price;
    Needed<PriceLabel> priceLabel;
    Needed<Object> buy;
    Needed<Object> loading; // shown while there aren't enough coins

    DESCRIBE(MonetizeButton, Component, priceLabel, buy, loading, Buy)
};

}
