#pragma once
#include "graphic.h"
#include <optional>

namespace engine {

/// A drawn panel, button, slot or circle that fills the object's rectangle and needs no picture.
/// After changing members from code, call Redraw().
class Shape : public Graphic {
public:
    void Draw(Painter& painter) override;
    void SetColour(Colour colour); // for the lower edge, too
    /// Moves the face down over its lip (the darker edge below), as when a button is pressed. Copies of the object
    /// aren't sunk.
    void SetSunk(float units);
    /// Shows the colour `_asleep`, if there is one: for a shape whose control can't be used. Copies of the object start
    /// without it.
    void SetGreyed(bool greyed);
    bool IsGreyed() const { return _isGreyed; }

    Colour _colour;
    std::optional<Colour> _lower; // colour at the lower edge; none: the same as _colour
    float _radius = 0;            // of the corners; cut to half the shorter side
    bool _oval = false;           // a circle or an oval instead
    uint8_t _square = 0;          // corners that stay square: 1 lower left, 2 lower right, 4 upper left, 8 upper right

    Colour _edge;
    float _border = 0; // inside the outline
    float _dash = 0;   // length of a dash with its gap; 0: unbroken

    float _lip = 0;                   // height of the darker edge below, as buttons have it
    std::optional<Colour> _lipColour; // none: the lower colour, darkened by 18 %

    /// Colour of the face while its control can't be used. None: its own colour, greyed.
    std::optional<Colour> _asleep;

    float _shadow = 0; // softness; 0: none
    float _shadowBelow = 16;
    Colour _shadowColour{0.137f, 0.188f, 0.361f, 0.13f};

private:
    float _sunk = 0;
    bool _isGreyed = false;
    DESCRIBE(Shape, Graphic, _colour, _lower, _radius, _oval, _square, _edge, _border, _dash, _lip, _lipColour, _asleep,
             _shadow, _shadowBelow, _shadowColour, SetColour)
};

}
