#include "colliders.h"
#include "engine/draw/sprite.h"
#include "flat.h"
#include "picture_outline.h"
#include <algorithm>
#include <unordered_map>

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
float FlatCollider::Area() const
{
    const auto& space = static_cast<FlatSpace&>(Space::Flat());
    const Slot* slot = Placed();
    return slot ? space.AreaOf(*slot) : 0;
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

Rectangle BoxCollider::Natural() const
{
    if (Owner().HasRect())
        return Owner().LocalRect();
    const Sprite* sprite = Get<Sprite>();
    return sprite ? sprite->Bounds() : Rectangle{-0.5f, -0.5f, 1, 1};
}
Point BoxCollider::Size() const
{
    const Rectangle natural = Natural();
    return _size == Point{} ? Point{natural._width, natural._height} : _size;
}
void BoxCollider::Shape(Pieces& pieces) const
{
    const Rectangle area = Natural();
    pieces._followsRect = _size == Point{} && Owner().HasRect();
    const Point middle = _size == Point{} ? Point{area._x, area._y} + Size() / 2 + _at : _at;
    const Point x = DirectionOf(_angle) * (Size()._x / 2), y = DirectionOf(_angle + 90) * (Size()._y / 2);
    const Point corners[] = {middle - x - y, middle + x - y, middle + x + y, middle - x + y};
    pieces.Hull(corners, 4, _edge);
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
        else // with the points before and after, things roll smoothly over the corners
            pieces.Line(before < 0 ? from * 2 - to : _at + _points[before], from, to,
                        after < 0 ? to * 2 - from : _at + _points[after]);
    }
}

void PolygonCollider::Shape(Pieces& pieces) const
{
    const Sprite* sprite = _points.empty() ? Get<Sprite>() : nullptr;
    if (!sprite)
        return pieces.Outline(_points, _at);
    static std::unordered_map<uint32_t, std::vector<std::vector<Point>>> known; // by the picture's name
    const auto [found, isNew] = known.try_emplace(sprite->GetPicture()._file.Number());
    if (isNew)
        found->second = OutlinesOf(sprite->GetTexture());
    const Rectangle area = sprite->Bounds();
    for (std::vector<Point> outline : found->second) {
        for (Point& point : outline) {
            point = point * Point{area._width, area._height} + Point{area._x, area._y};
            point._x = sprite->IsMirrored() ? 2 * area._x + area._width - point._x : point._x;
        }
        pieces.Outline(outline, _at);
    }
}

}
