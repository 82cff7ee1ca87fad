#include "games/make_ten/look/themed.h"
#include "engine/draw/camera.h"
#include "engine/draw/graphic.h"

namespace make_ten {

COMPONENT(SetThemeColor);
COMPONENT(SetThemeBackground);
COMPONENT(SetCameraColor);

void Themed::OnCreate()
{
    ThemeController::ThemeChanged.Add(this, [this](const ThemePreset& theme) { Wear(theme); });
    if (const ThemeController* themes = ThemeController::Instance())
        Wear(themes->CurrentTheme());
}

static Colour ColourOf(const ThemePreset& theme, ThemeColorType type, int index)
{
    switch (type) {
    case ThemeColorType::Text: return theme.text;
    case ThemeColorType::Background: return theme.backgroundColor;
    case ThemeColorType::Field: return theme.fieldColor;
    case ThemeColorType::Label: return AtNearest(theme.labelColors, index);
    case ThemeColorType::Sprite: return AtNearest(theme.spriteColors, index);
    case ThemeColorType::Empty: return theme.emptyColor;
    case ThemeColorType::Button: return AtNearest(theme.buttonColors, index);
    }
    return {};
}

void SetThemeColor::Wear(const ThemePreset& theme)
{
    Graphic& graphic = *Get<Graphic>();
    Colour colour = ColourOf(theme, colorType, index);
    if (!setAlpha)
        colour._a = graphic.Opacity();
    graphic.SetTint(colour);
}

void SetThemeBackground::Wear(const ThemePreset& theme)
{
    while (Owner().ChildCount())
        Owner().Child(0).Destroy();
    if (theme.backgroundSprite)
        Copy(*theme.backgroundSprite, &Owner());
}

void SetCameraColor::Wear(const ThemePreset& theme) { Get<Camera>()->_background = theme.backgroundColor; }

}
