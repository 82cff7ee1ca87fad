#pragma once
#include "graphic.h"
#include <optional>

namespace engine {

/// A drawn panel, button, slot or circle that fills the object's rectangle and needs no picture.
/// After changing members from code, call Redraw().
class Shape : public Graphic {
public:
    void Draw(Painter& painter) override;
    void SetColour(Colour colour); // also sets the colour at the lower edge
    /// Moves the shape down over its lip (the darker edge below), so that it looks like a pressed button. If the object
    /// is copied, the copy doesn't look pressed, because nobody is pressing the copy.
    void SetSunk(float units);
    /// Shows that a control can't be used at present: the shape gets the colour `_asleep`. If that colour isn't set,
    /// nothing happens here, and the control tints the shape instead. A copy of the object isn't greyed.
    void SetGreyed(bool greyed);
    bool IsGreyed() const { return _isGreyed; }

    Colour _colour;
    std::optional<Colour> _lower; // colour at the lower edge; none: the same as _colour
    float _radius = 0;            // of the corners; half the shorter side at most
    bool _oval = false;           // a circle or an oval instead of a rectangle
    /// The corners that aren't rounded: the sum of 1 lower left, 2 lower right, 4 upper left, 8 upper right.
    uint8_t _square = 0;

    Colour _edge;
    float _border = 0; // width of the border, which lies inside the outline
    float _dash = 0;   // length of a dash with its gap; 0: an unbroken border

    float _lip = 0;                   // height of the darker edge at the bottom, as buttons have it
    std::optional<Colour> _lipColour; // none: the lower colour, darkened by 18 %

    /// The shape's colour while its control can't be used. If this isn't set, the control tints the usual colour.
    std::optional<Colour> _asleep;

    float _shadow = 0;       // how soft the shadow's edge is; 0: no shadow
    float _shadowBelow = 16; // how far the shadow is moved down
    Colour _shadowColour{0.137f, 0.188f, 0.361f, 0.13f};

private:
    float _sunk = 0;
    bool _isGreyed = false;
    DESCRIBE(Shape, Graphic, _colour, _lower, _radius, _oval, _square, _edge, _border, _dash, _lip, _lipColour, _asleep,
             _shadow, _shadowBelow, _shadowColour, SetColour)
};

}
