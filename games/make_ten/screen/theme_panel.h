#pragma once
#include "engine/scene/needed.h"
#include "games/make_ten/look/theme_preset.h"

namespace engine {
class Graphic;
class Text;
}

namespace make_ten {

class MonetizeButton;

/// Shows a small picture of a theme. A tap on the picture chooses the theme.
class ThemePreview final : public Component {
public:
    void SetUp(const ThemePreset& shown);
    void UpdateTheme();
    void OnClick() { Click.Raise(*theme); } // called by the button

    Event<const ThemePreset&> Click;

private:
    Ref<const ThemePreset> theme;
    std::vector<Ref<Graphic>> bricks;
    std::vector<Ref<Graphic>> background;
    Needed<Text> price;
    Needed<Object> _priceTag;
    Needed<Object> ads;
    Needed<Object> checkMarks;

    DESCRIBE(ThemePreview, Component, bricks, background, price, _priceTag, ads, checkMarks, OnClick)
};

/// Lists the themes. The child can try a theme before buying it: a tap shows the game in this theme. If the child then
/// closes the panel without buying the theme, the game gets its old theme back.
class ThemePanel final : public Component {
private:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void UpdateButtons();
    void OnThemeClick(const ThemePreset& theme);
    void OnPurchaseComplete();
    Needed<Object> _preview;
    Ref<Object> themePreviewParent;
    Needed<Object> playButton;
    Needed<MonetizeButton> monetizeButton;
    int maxPresetsCount = 8;
    std::vector<Ref<ThemePreview>> previews;
    Ref<const ThemePreset> lastAvailableTheme;

    DESCRIBE(ThemePanel, Component, _preview, themePreviewParent, playButton, monetizeButton, maxPresetsCount)
};

}
