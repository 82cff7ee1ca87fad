#pragma once
#include "activities/coloring/drawable_texture_container.h"
#include "engine/core.h"
#include "engine/ui/pointer.h"
#include <optional>
#include <vector>

namespace flood_fill {

/// Lets a child paint a line drawing: a press fills the area under the finger with colour. Put this component on the
/// object whose Image shows the drawing. The drawing has to fill the whole object.
class PaintUI : public Component, public HearsDown {
public:
    /// Shows the drawing at once. The child can paint it a moment later, when a worker thread has read its pixels.
    virtual void SetTexture(Picture drawing);
    virtual void PickColor(std::string_view HexColor);
    void HearDown(const PointerEvent& event) override;
    std::optional<Point3> BlankPlace() const; // an unpainted spot near the middle, as a position in the world

    Event<> _changed; // tells that a drawing was opened or painted
    Colour PaintColor;
    std::optional<DrawableTextureContainer> imageContainer;

protected:
    struct Fill {
        int x, y;
        Pixel colour;
    };
    /// Returns the saved fills of the drawing that is being opened.
    virtual std::vector<Fill> RetrieveLastColors() const { return {}; }
    virtual void OnPainted(Point /*pixel*/, Point /*screen*/) {}
    void ShowTexture();

private:
    Event<> _touched; // raised when the child touches an area that can be painted, even if it has the colour already
    int _opened = 0;  // how many drawings were opened so far

    DESCRIBE(PaintUI, Component, PaintColor, _touched, SetTexture, PickColor)
};

}
