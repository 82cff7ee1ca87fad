#pragma once
#include "content/themes/theme_target.h"
#include "engine/core.h"
#include "engine/draw/graphic.h"
#include <optional>

/// Pictures, shapes and texts that get one common colour from a theme.
class ThemeColorTarget final : public Component, public ThemeTarget<Colour> {
public:
    /// Gives the object a second name for themes, with a number: the third "Card" can then also be called "Card3". So a
    /// theme can colour repeated parts one by one.
    void AddIndexToObjectId(int index);
    Colour ThemeColor(); // the theme's colour; without a theme, the object's own
    /// Shows this colour for a right or wrong answer; doesn't change ThemeColor().
    void ApplyTempStateColor(Colour colour);

private:
    void OnCreate() override;
    void Take(const Colour& colour) override;

    std::string _objectId;
    std::vector<Ref<Graphic>> _colorGraphics;
    std::string _indexedId;
    std::optional<Colour> _themeColor;
    bool _isCreated = false;

    DESCRIBE(ThemeColorTarget, Component, _objectId, _colorGraphics)
};
