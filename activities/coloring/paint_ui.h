#pragma once
#include "activities/coloring/drawable_texture_container.h"
#include "engine/core.h"
#include "engine/ui/pointer.h"
#include <optional>
#include <vector>

namespace flood_fill {

/// Beside an Image that a drawing fills: a press paints the area under it.
class PaintUI : public Component, public HearsDown {
public:
    /// Shows the drawing at once. It can be painted a moment later, when a worker has read it.
    virtual void SetTexture(Picture drawing);
    virtual void PickColor(std::string_view HexColor);
    void HearDown(const PointerEvent& event) override;
    std::optional<Point3> BlankPlace() const; // in the world: of a part without any colour, near the middle

    Event<> _changed; // another drawing, or more colour on it
    Colour PaintColor;
    std::optional<DrawableTextureContainer> imageContainer;

protected:
    struct Fill {
        int x, y;
        Pixel colour;
    };
    virtual std::vector<Fill> RetrieveLastColors() const { return {}; } // of the drawing that is opened
    virtual void OnPainted(Point /*pixel*/, Point /*screen*/) {}
    void ShowTexture();

private:
    Event<> _touched; // a part, also one that has the colour already
    int _opened = 0;  // drawings so far

    DESCRIBE(PaintUI, Component, PaintColor, _touched, SetTexture, PickColor)
};

}
