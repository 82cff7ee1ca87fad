#pragma once
#include "content/themes/theme_target.h"
#include "engine/core.h"
#include "engine/draw/graphic.h"
#include <optional>

/// Pictures, shapes and texts that a theme gives one colour.
class ThemeColorTarget final : public Component, public ThemeTarget<Colour> {
public:
    /// Lets a theme colour repeated parts one by one: the third "Card" can then also be called "Card3".
    void AddIndexToObjectId(int index);
    Colour ThemeColor();                     // the theme's colour; without a theme, the object's own
    void ApplyTempStateColor(Colour colour); // for right and wrong answers; ThemeColor() stays the same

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
