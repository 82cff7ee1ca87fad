#pragma once
#include "engine/scene/object.h"
#include "material.h"
#include "painter.h"

namespace engine {

/// Base of everything flat that can be seen: pictures, shapes, texts, lines. Elements of the UI fill the object's
/// rectangle (Owner().LocalRect()), those in the world have a size of their own.
///
/// Drawing order: on a canvas, parents before their children, and siblings in their order. In the world, by the
/// object's `order`, then from far to near, then as in the tree of objects.
class Graphic : public Component {
public:
    Colour Tint() const { return _tint; } // exactly as it was set, also beyond 0 to 1
    void SetTint(Colour tint);
    float Opacity() const { return _tint._a; }
    void SetOpacity(float opacity);
    Colour StateTint() const { return _stateTint; }
    void SetStateTint(Colour tint); // for pressed or greyed controls; multiplied with Tint(). A copy starts without it

    Material* GetMaterial() const { return _material.Get(); }
    void SetMaterial(Material* material); // shared with others; nullptr: only its own colours
    Material& OwnMaterial();              // gives it a copy of its material, shared with nobody

    /// In the world, graphics are sorted by their draw layer first, and only then by their object's `order`.
    /// assets/DrawLayers.txt lists the layers from back to front. Graphics without a layer are on "Default".
    Name DrawLayer() const { return _drawLayer; }
    void SetDrawLayer(Name layer);

    /// An outline of one colour: the graphic, drawn four times behind itself, moved by (±x, ±y). Copies of the object
    /// start without it.
    void SetOutline(Colour colour, Point distance);
    void ClearOutline() { SetOutline({0, 0, 0, 0}, {}); }

    /// Tells the painter what the graphic looks like, without tint and place. Called before a frame is drawn, but only
    /// after Redraw(), a new size of the object's rectangle or, for a graphic that asked painter.Pixels(), a new scale.
    virtual void Draw(Painter& painter) = 0;
    void Redraw();
    /// True if parts of the graphic that overlap must not darken each other, as in translucent lines. Costs two draw
    /// calls.
    virtual bool ColoursPixelsOnce() const { return false; }

    virtual bool IsInWorld() const { return false; }  // Draw() uses world coordinates, not the object's own
    virtual Point NaturalSize(float width = 0) const; // its size for layout groups; text wraps at `width`, if not 0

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

/// Changes how all graphics on and below its object are drawn. Canvas, canvas group and mask of engine/ui derive from
/// it. Groups can be nested. A group calls Changed() whenever one of the functions below would return something else.
class DrawGroup : public Component {
public:
    /// Where the graphics of the group are drawn. A sheet is a set of graphics that are sorted together, such as a
    /// canvas.
    enum class Sheet {
        None,   // drawn together with the graphics around the group
        Own,    // as None, but sorted by this object's `order` if that differs from the order of the sheet around it
        Screen, // over everything that cameras see, sorted by this object's `order`, then as in the tree. World
                // positions are screen units from the lower left corner
        World   // among the world's graphics, as if it were one of them: sorted by this object's `order` and depth
    };
    virtual Sheet DrawnOn() const { return Sheet::None; }

    virtual float GroupOpacity() const { return 1; }         // multiplied with that of the groups above
    virtual bool StopsOpacityAbove() const { return false; } // if so, the opacity of the groups above doesn't count

    /// A rounded rectangle in the object's own space, which turns and scales with it. Nothing is drawn outside. Of
    /// nested masks only the two innermost count.
    struct Mask {
        Rectangle _area;
        float _radius = 0;
    };
    virtual bool HasMask(Mask&) const { return false; }

    void Changed();

private:
    DESCRIBE(DrawGroup, Component)
};

/// All graphics on the screen's canvases, from back to front. A touch reaches the one in front.
std::vector<Graphic*> GraphicsOnScreen();

}
