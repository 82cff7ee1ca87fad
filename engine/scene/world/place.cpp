#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include "engine/scene/world.h"
#include <algorithm>
#include <cmath>

namespace engine {

// Where objects are. Setters only mark what has moved; matrices and rectangles are calculated when they are read.

namespace {
uint32_t lastPlaceVersion = 0, placesVersion = 0;
Point window{2048, 1536}, pixels = window;
constexpr float NarrowestPhone = 1.61f, NarrowestTablet = 4 / 3.f;
// A window that is higher than LowestLaptop counts as a laptop's. The desktop's own bars take some of the laptop's
// height. With the limit for phones, a 16:10 laptop would therefore count as a phone.
constexpr float NarrowestLaptop = 1.75f, LowestLaptop = 150; // width / height; millimetres
float millimetres = 0;                                       // the window's height
}

// ---- the screen ----

float Screen::Width() { return Height() * pixels._x / pixels._y; }
bool Screen::IsWide() { return WideScreen; }
Point Screen::Pixels() { return pixels; }
Point Screen::At(Point part)
{
    const float bar = (window._y - pixels._y) / 2;
    return {part._x * Width(), (part._y * window._y - bar) / PixelsInAUnit()};
}
float Screen::FingerSize()
{
    constexpr float Tablet = 136, MostGrowth = 2.5f; // the height in millimetres for which all sizes were chosen
    const float glass = millimetres * pixels._y / window._y;
    return glass > 0 ? std::clamp(Tablet / glass, 1.f, MostGrowth) : 1;
}
void Screen::SetMillimetres(float height) { millimetres = height; }
float Screen::Millimetres() { return millimetres; }
void Screen::SetPixels(int width, int height)
{
    Resize(width, height);
    World::ChooseShape();
}
void Screen::Resize(int width, int height)
{
    window = {float(std::max(width, 1)), float(std::max(height, 1))};
    World::ScreenChanged();
}
void World::ChooseShape()
{
    const float narrowest = millimetres > LowestLaptop ? NarrowestLaptop : NarrowestPhone;
    WideScreen = window._x > narrowest * window._y;
    ScreenChanged();
}
void World::ScreenChanged()
{
    const float narrowest = WideScreen ? NarrowestPhone : NarrowestTablet;
    pixels = {window._x, std::clamp(std::round(window._x / narrowest), 1.f, window._y)};
    Root().Moved();
}

// ---- finding places ----

uint32_t Object::PlacesVersion() { return placesVersion; }
void Object::Moved()
{
    ++placesVersion;
    MarkMoved();
}
void Object::MarkMoved()
{
    if (_moved)
        return;
    _moved = true;
    for (Object* child : _children)
        child->MarkMoved();
}

Rectangle Object::ChildFrame() const
{
    const Point pivot = _rect._pivot;
    if (_isRect)
        return {-pivot._x * _size._x, -pivot._y * _size._y, _size._x, _size._y};
    if (_placed == Placed::Place)
        return {};
    if (!_parent)
        return {0, 0, Screen::Width(), Screen::Height()};
    const Rectangle around = _parent->ChildFrame(); // without a size of its own, it passes on its parent's
    return {0, 0, around._width, around._height};
}

static Point AnchorOf(const RectPlace& rect, const Rectangle& frame)
{
    const auto between = [](float min, float max, float pivot, float size) { return Lerp(min, max, pivot) * size; };
    return {frame._x + between(rect._anchorMin._x, rect._anchorMax._x, rect._pivot._x, frame._width),
            frame._y + between(rect._anchorMin._y, rect._anchorMax._y, rect._pivot._y, frame._height)};
}
static Point SizeOf(const Rectangle& frame) { return {frame._width, frame._height}; }

void Object::FindPlace()
{
    if (_parent)
        _parent->Settle();
    _isRect = _placed == Placed::Rect || (_placed == Placed::Unsaid && _parent && _parent->_isRect);
    _moved = false;
    _placeVersion = ++lastPlaceVersion;
    if (_isRect) {
        const Rectangle frame = _parent ? _parent->ChildFrame() : Rectangle{0, 0, Screen::Width(), Screen::Height()};
        _size = SizeOf(frame) * (_rect._anchorMax - _rect._anchorMin) + _rect._size;
        const Point at = AnchorOf(_rect, frame) + _rect._at;
        _place._position._x = at._x;
        _place._position._y = at._y;
    }
    const Turn turn = _place._turn;
    const Point3 scale = _place._scale, at = _place._position;
    if (!_parent || turn._x != 0 || turn._y != 0) {
        _world = Matrix::Of(at, turn, scale);
        if (_parent)
            _world = _parent->_world * _world;
        return;
    }
    // Nearly all turn about z only. This writes straight into _world: a temporary matrix would cost more than the sums.
    const Matrix& outer = _parent->_world;
    const Point3 x = outer._x, y = outer._y;
    const float cosine = 1 - 2 * turn._z * turn._z, sine = 2 * turn._z * turn._w;
    _world._at = x * at._x + y * at._y + outer._z * at._z + outer._at;
    _world._x = (x * cosine + y * sine) * scale._x;
    _world._y = (y * cosine - x * sine) * scale._y;
    _world._z = outer._z * scale._z;
}

// ---- seen from the parent ----

Point3 Object::Position() const
{
    Settle();
    return _place._position;
}
void Object::SetPosition(Point3 position)
{
    Settle();
    if (position == _place._position)
        return;
    if (_isRect)
        _rect._at += (position - _place._position).Flat();
    _place._position = position;
    Moved();
}
void Object::SetRotation(Turn turn)
{
    if (turn == _place._turn)
        return;
    _place._turn = turn;
    Moved();
}
void Object::SetScale(Point3 scale)
{
    if (scale == _place._scale)
        return;
    _place._scale = scale;
    Moved();
}

// ---- in the world ----

/// Converts a point from the parent's coordinates to those of the object at `place`. If `isPlace` is false, `p` is a
/// direction. On an axis with a scale of 0, the result is 0.
static Point3 Undo(const Place& place, Point3 p, bool isPlace)
{
    p = Back(place._turn) * (isPlace ? p - place._position : p);
    const auto divide = [](float value, float scale) { return scale == 0 ? 0 : value / scale; };
    return {divide(p._x, place._scale._x), divide(p._y, place._scale._y), divide(p._z, place._scale._z)};
}

Point3 Object::ToLocal(Point3 point) const
{
    Settle();
    return Undo(_place, _parent ? _parent->ToLocal(point) : point, true);
}
void Object::SetWorldPosition(Point3 position) { SetPosition(_parent ? _parent->ToLocal(position) : position); }

Turn Object::WorldRotation() const { return _parent ? _parent->WorldRotation() * _place._turn : _place._turn; }
void Object::SetWorldRotation(Turn turn) { SetRotation(_parent ? Back(_parent->WorldRotation()) * turn : turn); }

/// Returns the scale of a matrix on each axis. Pass the matrix's rotation as `turn`.
static Point3 ScaleAlong(const Matrix& matrix, Turn turn)
{
    const Turn back = Back(turn);
    return {(back * matrix._x)._x, (back * matrix._y)._y, (back * matrix._z)._z};
}
Point3 Object::WorldScale() const { return ScaleAlong(WorldMatrix(), WorldRotation()); }

// ---- rectangles ----

Rectangle Object::LocalRect() const
{
    Settle();
    return _isRect ? ChildFrame() : Rectangle{};
}
void Object::SetRect(const RectPlace& rect)
{
    _rect = rect;
    _placed = Placed::Rect;
    Moved();
}
void Object::SetAnchored(Point at)
{
    if (at == _rect._at)
        return;
    _rect._at = at;
    Moved();
}
void Object::SetSize(Point size)
{
    if (!HasRect()) { // from now on it has one, around the place where it is
        const Point3 position = _place._position;
        SetRect({{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, {}, size});
        return SetPosition(position);
    }
    if (size == _size)
        return;
    _rect._size += size - _size;
    Moved();
}
void Object::SetAnchors(Point min, Point max, Keep keep)
{
    const Point3 position = Position();
    const Point size = Size();
    _rect._anchorMin = min;
    _rect._anchorMax = max;
    Moved();
    if (keep == Keep::World) {
        SetSize(size);
        SetPosition(position);
    }
}
void Object::SetPivot(Point pivot, Keep keep)
{
    const Point3 position = Position();
    const Point moved = Size() * (pivot - _rect._pivot);
    _rect._pivot = pivot;
    Moved();
    if (keep == Keep::World)
        SetPosition(position + _place._turn * (Point3(moved) * _place._scale));
}

// ---- another parent ----

static Point3 ToLocalDirection(const Object& o, Point3 direction)
{
    const Place place{{}, o.Rotation(), o.Scale()};
    return Undo(place, o.Parent() ? ToLocalDirection(*o.Parent(), direction) : direction, false);
}

/// Converts a place in the world to one below this parent. Where a parent's scale is 0, `scale` is kept.
Place World::PlaceBelow(const Object& parent, const Matrix& world, Turn worldTurn, Point3 scale)
{
    const Turn turn = Back(parent.WorldRotation()) * worldTurn;
    const auto seen = [&parent](Point3 axis) { return ToLocalDirection(parent, axis); };
    const Point3 found = ScaleAlong({seen(world._x), seen(world._y), seen(world._z), {}}, turn);
    const Point3 parents = parent.WorldScale();
    return {parent.ToLocal(world._at),
            turn,
            {parents._x == 0 ? scale._x : found._x, parents._y == 0 ? scale._y : found._y,
             parents._z == 0 ? scale._z : found._z}};
}

}
