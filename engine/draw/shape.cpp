#include "shape.h"
#include "engine/scene/space.h"

namespace engine {

COMPONENT(Shape);

void Shape::SetColour(Colour colour)
{
    _colour = colour;
    _lower.reset();
    Redraw();
}

void Shape::SetSunk(float units)
{
    _sunk = Clamp(units, 0, _lip);
    Redraw();
}

void Shape::SetGreyed(bool greyed)
{
    _isGreyed = greyed && _asleep;
    Redraw();
}

void Shape::Draw(Painter& painter)
{
    const Rectangle all = Owner().LocalRect();
    const float lip = _lip - _sunk;
    const Rectangle face{all._x, all._y + lip, all._width, all._height - _lip};
    const Colour upper = _isGreyed ? *_asleep : _colour, lower = _isGreyed ? upper : _lower.value_or(_colour);
    Look look{upper, lower, _radius, _edge, _border, _dash, 0, _oval, _square};

    if (_shadow > 0) {
        Look shade = look;
        shade._top = shade._bottom = _shadowColour;
        shade._border = shade._dash = 0;
        shade._softness = _shadow;
        painter.Shape({all._x, all._y - _shadowBelow, all._width, face._height + lip}, shade);
    }
    if (lip > 0) {
        Look side = look;
        side._top = side._bottom =
            _lipColour.value_or(Colour{lower._r * 0.82f, lower._g * 0.82f, lower._b * 0.82f, lower._a});
        side._border = side._dash = 0;
        painter.Shape({all._x, all._y, all._width, face._height}, side);
    }
    painter.Shape(face, look);
}

}
