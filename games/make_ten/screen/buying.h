#pragma once
#include "engine/scene/needed.h"
#include "games/make_ten/rules/boosters.h"

namespace engine {
class Text;
}

namespace make_ten {

/// Shows how many coins are still to be paid for an item.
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

/// A button that buys an item. It shows only when the child has enough coins.
class MonetizeButton final : public Component {
public:
    // Offers the item at this price. If there is nothing to pay, the child gets it at once.
    void SetPrice(std::string item, const make_ten::Price& price);
    void Buy(); // called by the button

    Event<> PurchaseComplete;

private:
    void OnCreate() override;
    void UpdateButtons();
    std::string Item;
    make_ten::Price Price;
    Needed<PriceLabel> priceLabel;
    Needed<Object> buy;
    Needed<Object> loading; // shown instead of `buy` when the child has too few coins; nothing is being loaded

    DESCRIBE(MonetizeButton, Component, priceLabel, buy, loading, Buy)
};

}
