#pragma once
#include "content/themes/theme_target.h"
#include "engine/core.h"
#include "engine/draw/graphic.h"
#include <optional>

/// Pictures, shapes and texts that a theme gives one colour.
class ThemeColorTarget final : public Component, public ThemeTarget<Colour> {
public:
    /// Repeated parts can be themed one by one: the third "Card" is also "Card3".
    void AddIndexToObjectId(int index);
    Colour ThemeColor();                     // the theme's, before that its own
    void ApplyTempStateColor(Colour colour); // right, wrong: doesn't change the above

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
