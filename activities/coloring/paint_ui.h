#pragma once
#include "activities/coloring/drawable_texture_container.h"
#include "engine/core.h"
#include "engine/ui/pointer.h"
#include <optional>
#include <vector>

namespace flood_fill {

/// Lets a child paint a line drawing: a press fills the area under the finger with colour. Belongs on the object of the
/// Image that shows the drawing, which has to fill the whole object.
class PaintUI : public Component, public HearsDown {
public:
    /// Shows the drawing at once. It can be painted a moment later, when a worker thread has read it.
    virtual void SetTexture(Picture drawing);
    virtual void PickColor(std::string_view HexColor);
    void HearDown(const PointerEvent& event) override;
    std::optional<Point3> BlankPlace() const; // in the world: an unpainted spot near the middle

    Event<> _changed; // another drawing was opened, or this one painted
    Colour PaintColor;
    std::optional<DrawableTextureContainer> imageContainer;

protected:
    struct Fill {
        int x, y;
        Pixel colour;
    };
    virtual std::vector<Fill> RetrieveLastColors() const { return {}; } // the saved fills of the drawing being opened
    virtual void OnPainted(Point /*pixel*/, Point /*screen*/) {}
    void ShowTexture();

private:
    Event<> _touched; // a part was touched, even one that has the colour already
    int _opened = 0;  // how many drawings were opened so far

    DESCRIBE(PaintUI, Component, PaintColor, _touched, SetTexture, PickColor)
};

}
