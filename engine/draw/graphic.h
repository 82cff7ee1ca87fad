#pragma once
#include "engine/scene/object.h"
#include "material.h"
#include "painter.h"

namespace engine {

/// Base of everything flat that is seen: pictures, shapes, texts, lines. Elements of the UI fill the object's rectangle
/// (Owner().LocalRect()), those in the world have a size of their own.
///
/// Order: below a canvas, parents before children and brothers in their order. In the world by the object's `order`,
/// then far before near, then as in the tree.
class Graphic : public Component {
public:
    Colour Tint() const { return _tint; } // exactly as it was set, also beyond 0 to 1
    void SetTint(Colour tint);
    float Opacity() const { return _tint._a; }
    void SetOpacity(float opacity);
    Colour StateTint() const { return _stateTint; }
    void SetStateTint(Colour tint); // multiplied too: pressed, greyed. Copies start without

    Material* GetMaterial() const { return _material.Get(); }
    void SetMaterial(Material* material); // shared; none: only its own colours
    Material& OwnMaterial();              // from now on a copy that nobody else has

    /// World pictures on another layer than "Default" lie behind or before all of it, whatever their order.
    /// assets/DrawLayers.txt has the layers from back to front.
    Name DrawLayer() const { return _drawLayer; }
    void SetDrawLayer(Name layer);

    /// A rim of one colour, drawn behind it four times, moved by (±x, ±y). Copies start without.
    void SetOutline(Colour colour, Point distance);
    void ClearOutline() { SetOutline({0, 0, 0, 0}, {}); }

    /// What it looks like, without tint and place. Called before a picture is drawn, and only after Redraw(), a new
    /// size of the object's rectangle, or for those that asked painter.Pixels(), another scale.
    virtual void Draw(Painter& painter) = 0;
    void Redraw();
    /// Overlapping parts of the same graphic don't darken each other: translucent lines. Costs two draw calls.
    virtual bool ColoursPixelsOnce() const { return false; }

    virtual bool IsInWorld() const { return false; }  // drawn at places in the world, wherever the object is
    virtual Point NaturalSize(float width = 0) const; // what layout groups give it; none: whatever is left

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

/// Changes how all graphics at and below its object are drawn. Canvas, canvas group and mask of engine/ui derive from
/// it. Several may lie in each other. They call Changed() whenever one of their answers is another one.
class DrawGroup : public Component {
public:
    enum class Sheet {
        None,   // drawn with what lies around it
        Own,    // with another `order` than the sheet around it: lifted out, and sorted like the two below
        Screen, // over everything that cameras see, sorted by this object's `order`, then as in the tree. World
                // positions are screen units from the lower left corner
        World   // one thing among the world's pictures, sorted by `order` and the depth of this object
    };
    virtual Sheet DrawnOn() const { return Sheet::None; }

    virtual float GroupOpacity() const { return 1; } // multiplied with those above
    virtual bool StopsOpacityAbove() const { return false; }

    /// A rounded rectangle in the object's own space, outside of which nothing is seen; turns and scales with the
    /// object. Two may lie in each other, further ones inside replace the outer of the two.
    struct Mask {
        Rectangle _area;
        float _radius = 0;
    };
    virtual bool HasMask(Mask&) const { return false; }

    void Changed();

private:
    DESCRIBE(DrawGroup, Component)
};

/// Everything below canvases over the screen, the lowest first: who is touched follows what is seen.
std::vector<Graphic*> GraphicsOnScreen();

}
