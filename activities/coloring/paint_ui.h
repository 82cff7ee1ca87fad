#pragma once
#include "activities/coloring/drawable_texture_container.h"
#include "engine/core.h"
#include "engine/ui/pointer.h"
#include <optional>

namespace flood_fill {

/// Beside an Image that a drawing fills: a press paints the area under it.
class PaintUI : public Component, public HearsDown {
public:
    virtual void SetTexture(Picture drawing);
    virtual void PickColor(std::string_view HexColor);
    void HearDown(const PointerEvent& event) override;

    Colour PaintColor;
    std::optional<DrawableTextureContainer> imageContainer;

protected:
    virtual void OnPainted(Point /*pixel*/, Point /*screen*/) {}
    void ShowTexture();

    DESCRIBE(PaintUI, Component, PaintColor, SetTexture, PickColor)
};

}
