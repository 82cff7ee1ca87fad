#include "colliders.h"
#include "flat.h"
#include <algorithm>

namespace engine {

// Forms of the flat colliders.

COMPONENT(CircleCollider);
COMPONENT(BoxCollider);
COMPONENT(CapsuleCollider);
COMPONENT(EdgeCollider);
COMPONENT(PolygonCollider);

void FlatCollider::SetAt(Point at)
{
    _at = at;
    Reshape();
}
void CircleCollider::SetRadius(float radius)
{
    _radius = radius;
    Reshape();
}
void BoxCollider::SetSize(Point size)
{
    _size = size;
    Reshape();
}
void CapsuleCollider::SetSize(Point size)
{
    _size = size;
    Reshape();
}
void EdgeCollider::SetPoints(std::vector<Point> points)
{
    _points = std::move(points);
    Reshape();
}
void PolygonCollider::SetPoints(std::vector<Point> points)
{
    _points = std::move(points);
    Reshape();
}

void CircleCollider::Shape(Pieces& pieces) const { pieces.Circle(_at, std::fabs(_radius)); }

void BoxCollider::Shape(Pieces& pieces) const
{
    const Point x = DirectionOf(_angle) * (_size._x / 2), y = DirectionOf(_angle + 90) * (_size._y / 2);
    const Point corners[] = {_at - x - y, _at + x - y, _at + x + y, _at - x + y};
    pieces.Hull(corners, 4);
}

void CapsuleCollider::Shape(Pieces& pieces) const
{
    const float wide = std::fabs(_size._x), high = std::fabs(_size._y);
    const Point along = DirectionOf(high > wide ? _angle + 90 : _angle) * (std::fabs(high - wide) / 2);
    if (wide == high)
        pieces.Circle(_at, wide / 2);
    else
        pieces.Bar(_at - along, _at + along, std::min(wide, high) / 2);
}

void EdgeCollider::Shape(Pieces& pieces) const
{
    const int count = int(_points.size());
    const bool isClosed = count > 2 && _points.front() == _points.back();
    for (int i = 0; i + 1 < count; ++i) {
        const int before = i > 0 ? i - 1 : isClosed ? count - 2 : -1;
        const int after = i + 2 < count ? i + 2 : isClosed ? 1 : -1;
        const Point from = _at + _points[i], to = _at + _points[i + 1];
        if (_edge > 0)
            pieces.Bar(from, to, _edge);
        else // what rolls over a corner must know how the line goes on
            pieces.Line(before < 0 ? from * 2 - to : _at + _points[before], from, to,
                        after < 0 ? to * 2 - from : _at + _points[after]);
    }
}

void PolygonCollider::Shape(Pieces& pieces) const { pieces.Outline(_points, _at); }

}
