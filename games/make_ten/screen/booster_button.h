#pragma once
#include "engine/scene/needed.h"
#include "games/make_ten/rules/boosters.h"

namespace engine {
class Button;
class Image;
class Text;
}

namespace make_ten {

class MonetizeButton;

/// A button beside the board. It chooses a booster, and shows how many of these boosters the child has.
class BoosterButton final : public Component {
public:
    void SetUp(const BoosterPreset& booster, bool mayBuy);
    void OnClick(); // called by the Button component of the same object
    // While this booster is chosen, the button is in front of a dark panel that covers the screen. Lower() puts the
    // button back behind the panel.
    void Lower();
    void SetUsable(bool usable);
    const BoosterPreset& Preset() const { return *preset; }

    // Raised by a tap; the bool is true if the child has at least one of these boosters.
    Event<const BoosterPreset&, bool> Select;

private:
    void OnCreate() override;
    void UpdateButton();
    Ref<const BoosterPreset> preset;
    bool canBuy = true;
    bool _takesClicks = true;
    Needed<Image> icon;
    Needed<Button> button;
    Needed<Object> counter;
    Needed<Object> counterEmpty;
    Needed<Text> countText;

    DESCRIBE(BoosterButton, Component, icon, button, counter, counterEmpty, countText, OnClick)
};

/// Lets the child buy more of a booster. Opens when the child taps a booster that has run out.
class BoostersPanel final : public Component {
public:
    void Offer(const BoosterPreset& booster);

private:
    void OnCreate() override;
    Ref<const BoosterPreset> preset;
    Needed<Image> icon;
    Needed<Text> description;
    Needed<Text> count;
    Needed<MonetizeButton> monetizeButton;

    DESCRIBE(BoostersPanel, Component, icon, description, count, monetizeButton)
};

}
