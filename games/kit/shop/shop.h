#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "shell/popups/shrinking_popup.h"

/// Tells the child, in a text and by voice, that there are too few coins. It closes when the child taps its button.
class TooFewCoinsPopup final : public ShrinkingPopup {
    DESCRIBE(TooFewCoinsPopup, ShrinkingPopup)
};

/// Takes the price from the coins that are stored under the key `purse`. If there are too few, it opens the popup and
/// returns false.
[[nodiscard]] bool Pay(int price, std::string_view purse = "Coins");

struct FigureForSale {
    Picture _picture;
    int _price = 0; // 0: it is free, so every child has it
    DESCRIBE_RECORD(FigureForSale, _picture, _price)
};

/// Shows one figure at a time, to buy or to play with. Stores which figures the child has, and which one it played with
/// last.
class FigureChooser final : public Component {
public:
    void Browse(int steps);
    void Buy();
    void Choose();

    Event<int> _chosen;

private:
    void OnEnable() override;
    std::string OwnedKey() const { return _key + std::to_string(_shown); }

    std::vector<FigureForSale> _figures;
    // The number of the figure that was chosen last is stored under this key. Each figure that was bought has a key of
    // its own, such as "Figure2".
    std::string _key = "Figure";
    std::string _purse = "Coins";
    Needed<Image> _picture;
    Needed<Text> _price, _coins;
    Needed<Object> _buy, _play, _lock;
    int _shown = 0;

    DESCRIBE(FigureChooser, Component, _figures, _key, _purse, _picture, _price, _coins, _buy, _play, _lock, _chosen,
             Browse, Buy, Choose)
};
