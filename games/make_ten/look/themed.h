#pragma once
#include "games/make_ten/look/theme_controller.h"

namespace make_ten {

/// Base class of components that change with the theme.
class Themed : public Component {
protected:
    // Calls Wear() with the present theme. A derived class with an OnCreate() of its own must call Themed::OnCreate()
    // at the end, when everything that Wear() needs is ready.
    void OnCreate() override;
    virtual void Wear(const ThemePreset& theme) = 0;

private:
    DESCRIBE(Themed, Component)
};

enum class ThemeColorType { Text, Background, Field, Label, Sprite, Empty, Button };
DESCRIBE_ENUM(ThemeColorType, Text, Background, Field, Label, Sprite, Empty, Button)

/// Gives the picture, shape or text of its object a colour of the theme.
class SetThemeColor final : public Themed {
private:
    void Wear(const ThemePreset& theme) override;

    ThemeColorType colorType{};
    int index = 0;
    bool setAlpha = true; // false: the object keeps its own opacity

    DESCRIBE(SetThemeColor, Themed, colorType, index, setAlpha)
};

/// Puts the theme's background into its object.
class SetThemeBackground final : public Themed {
private:
    void Wear(const ThemePreset& theme) override;

    DESCRIBE(SetThemeBackground, Themed)
};

/// Put this on the object of a camera. The screen then has the theme's backgroundColor wherever the theme's
/// backgroundSprite doesn't cover it.
class SetCameraColor final : public Themed {
private:
    void Wear(const ThemePreset& theme) override;

    DESCRIBE(SetCameraColor, Themed)
};

}
