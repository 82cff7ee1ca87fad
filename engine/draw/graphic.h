#pragma once
#include "engine/scene/object.h"
#include "material.h"
#include "painter.h"

namespace engine {

/// Base of everything flat that can be seen: pictures, shapes, texts, lines. In the UI, a graphic fills the rectangle
/// of its object (Owner().LocalRect()). In the world, it has a size of its own.
///
/// On a canvas, child objects are drawn in front of their parent, and the last child object is at the very front. In
/// the world, the draw layer decides which graphic is in front, then the `order` of the object, then the distance from
/// the camera. If all three are equal, the rule for canvases applies.
class Graphic : public Component {
public:
    Colour Tint() const { return _tint; } // exactly as it was set, even if values are below 0 or above 1
    void SetTint(Colour tint);
    float Opacity() const { return _tint._a; }
    void SetOpacity(float opacity);
    Colour StateTint() const { return _stateTint; }
    /// For controls that are pressed or greyed: a second tint, which is multiplied with Tint(). A copy of the object
    /// starts without it.
    void SetStateTint(Colour tint);

    Material* GetMaterial() const { return _material.Get(); }
    void SetMaterial(Material* material); // others may share it; nullptr: the graphic has no material
    Material& OwnMaterial();              // gives the graphic a copy of its material for itself alone

    /// The draw layer only matters in the world, where it counts more than the `order` of the objects.
    /// assets/DrawLayers.txt lists the layers from back to front. Graphics without a layer are on "Default".
    Name DrawLayer() const { return _drawLayer; }
    void SetDrawLayer(Name layer);

    /// Adds an outline of one colour: the graphic is drawn four more times behind itself, moved by `distance` towards
    /// each corner. A copy of the object starts without the outline.
    void SetOutline(Colour colour, Point distance);
    void ClearOutline() { SetOutline({0, 0, 0, 0}, {}); }

    /// Tells the painter what the graphic looks like, without its tint and place. The engine keeps the result until
    /// Redraw() is called or the object's rectangle has a new size. If Draw() asks for the graphic's scale on the
    /// screen (painter.Pixels()), the engine also calls Draw() again when this scale changes.
    virtual void Draw(Painter& painter) = 0;
    void Redraw();
    /// Tells the engine whether to colour each pixel only once, even where the graphic overlaps itself. Translucent
    /// lines need this: otherwise they would be less transparent where they cross themselves. If true, the graphics
    /// card needs two calls to draw the graphic.
    virtual bool ColoursPixelsOnce() const { return false; }

    /// Returns true if Draw() uses world coordinates, not those of the object.
    virtual bool IsInWorld() const { return false; }
    /// Returns the size that the graphic needs when a layout group arranges it. Text wraps at `width`, unless that is
    /// 0.
    virtual Point NaturalSize(float width = 0) const;

    bool _takesTouches = true;

protected:
    Colour _tint;
    Ref<Material> _material;
    Name _drawLayer;

private:
    friend class FlatList;
    Colour _stateTint;
    Colour _outline{0, 0, 0, 0};
    Point _outlineAt;
    uint32_t _drawVersion = 1;
    uint32_t _tintVersion = 1;
    DESCRIBE(Graphic, Component, _tint, _material, _drawLayer, _takesTouches, SetTint, SetOpacity, Redraw)
};

/// Changes how all graphics on and below its object are drawn. The canvas, the canvas group and the mask in engine/ui
/// derive from it. Groups can be nested. A group must call Changed() whenever one of the functions below would return
/// something else than before.
class DrawGroup : public Component {
public:
    /// Where the graphics of the group are drawn. A sheet is a set of graphics that are sorted together, such as a
    /// canvas.
    enum class Sheet {
        /// Together with the graphics around the group.
        None,
        /// On a new sheet, which has the `order` of this object. Sheets with a higher `order` are further in front. If
        /// the sheet around the group already has this `order`, no new sheet is needed: the group is drawn as with
        /// None.
        Own,
        /// In front of everything that cameras see. Several such groups are sorted by the `order` of their objects,
        /// then as in the tree of objects. The WorldPosition() of an object in such a group is its place on the screen,
        /// in screen units from the lower left corner.
        Screen,
        /// Among the graphics of the world, as if the group were one of them: sorted by this object's `order` and
        /// depth.
        World
    };
    virtual Sheet DrawnOn() const { return Sheet::None; }

    virtual float GroupOpacity() const { return 1; } // multiplied with the opacity of the groups above
    /// Returns true if the opacity of the groups above has no effect on this one.
    virtual bool StopsOpacityAbove() const { return false; }

    /// A rounded rectangle that cuts off the graphics of the group: nothing is drawn outside. It turns and scales with
    /// the object. If masks are nested, only the two innermost have an effect.
    struct Mask {
        Rectangle _area;
        float _radius = 0;
    };
    virtual bool HasMask(Mask&) const { return false; }

    void Changed();

private:
    DESCRIBE(DrawGroup, Component)
};

/// Returns all graphics on the screen's canvases, from back to front. If several lie under a finger, the last one gets
/// the touch.
std::vector<Graphic*> GraphicsOnScreen();

}
