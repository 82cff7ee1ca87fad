#include "flat.h"
#include <algorithm>
#include <cmath>

namespace engine {

// Puts the pieces of the flat world where their objects are.

Space& Space::Flat()
{
    static FlatSpace& space = *new FlatSpace; // colliders may outlive other static objects
    return space;
}

void FlatSpace::ReadShape(int place)
{
    Slot& slot = _slots[place];
    _shapes.clear();
    Pieces pieces{_shapes};
    slot._collider->Shape(pieces);
    slot._followsRect = pieces._followsRect;
    // If there are as many pieces as before, only their form changes, and contacts go on.
    size_t count = 0;
    for (int leaf = slot._leaf; leaf >= 0; leaf = _leaves[leaf]._next)
        ++count;
    if (count != _shapes.size()) {
        DropSolid(slot);
        DropLeaves(slot);
        for (size_t i = 0; i < _shapes.size(); ++i) {
            const size_t leaf = AddLeaf(place);
            _pieces.resize(std::max(_pieces.size(), leaf + 1));
            _pieces[leaf] = {};
        }
    }
    size_t next = 0;
    for (int leaf = slot._leaf; leaf >= 0; leaf = _leaves[leaf]._next)
        _pieces[leaf]._own = _shapes[next++];
}

/// Applies mirroring, scale and turns in space to the points.
static void PlacePiece(const FlatPiece& own, const Matrix& matrix, FlatPiece& placed)
{
    const Point x = matrix._x.Flat(), y = matrix._y.Flat(), at = matrix._at.Flat();
    placed._count = own._count;
    placed._isLine = own._isLine;
    for (int i = 0; i < own.Stored(); ++i)
        placed._points[i] = x * own._points[i]._x + y * own._points[i]._y + at;
    placed._radius = own._radius == 0 ? 0 : own._radius * std::max(Length(x), Length(y));
}

static bool IsInWorld(const Matrix& m) { return IsInWorld(m._x) && IsInWorld(m._y) && IsInWorld(m._at); }

void FlatSpace::Place(Slot& slot)
{
    const Matrix& matrix = slot._object->WorldMatrix();
    const bool isFlattened = std::fabs(Cross(matrix._x.Flat(), matrix._y.Flat())) < 1e-9f || !IsInWorld(matrix);
    const Point sweep = slot._sweep.Flat();
    slot._swept = false;
    for (int leaf = slot._leaf; leaf >= 0; leaf = _leaves[leaf]._next) {
        if (isFlattened) {
            Hide(leaf);
            continue;
        }
        Piece& piece = _pieces[leaf];
        PlacePiece(piece._own, matrix, piece._placed);
        const Rectangle box = BoundsOf(piece._placed);
        Point min{box._x, box._y}, max = min + Point{box._width, box._height};
        if (std::max(std::fabs(sweep._x), std::fabs(sweep._y)) > std::min(box._width, box._height) / 2) {
            slot._swept = true;
            min = {std::min(min._x, min._x - sweep._x), std::min(min._y, min._y - sweep._y)};
            max = {std::max(max._x, max._x - sweep._x), std::max(max._y, max._y - sweep._y)};
        }
        // Flat rays run at z = 0, and would miss a box without depth.
        SetBox(leaf, {{min._x, min._y, -1}, {max._x, max._y, 1}});
    }
}

Box FlatSpace::Bounds(const Slot& slot) const
{
    Box box{{INFINITY, INFINITY}, {-INFINITY, -INFINITY}};
    for (int leaf = slot._leaf; leaf >= 0; leaf = _leaves[leaf]._next) {
        const Rectangle own = BoundsOf(_pieces[leaf]._placed);
        box._min = {std::min(box._min._x, own._x), std::min(box._min._y, own._y), 0};
        box._max = {std::max(box._max._x, own._x + own._width), std::max(box._max._y, own._y + own._height), 0};
    }
    return slot._leaf >= 0 ? box : Box{};
}

float FlatSpace::AreaOf(const Slot& slot) const
{
    float area = 0;
    for (int leaf = slot._leaf; leaf >= 0; leaf = _leaves[leaf]._next)
        area += engine::AreaOf(_pieces[leaf]._placed);
    return area;
}

bool FlatSpace::Holds(const Slot& slot, Point3 place) const
{
    for (int leaf = slot._leaf; leaf >= 0; leaf = _leaves[leaf]._next)
        if (_leaves[leaf]._node && engine::Holds(_pieces[leaf]._placed, place.Flat()))
            return true;
    return false;
}

bool FlatSpace::Overlap(int leaf, int other, bool sweep) const
{
    const FlatPiece &a = _pieces[leaf]._placed, &b = _pieces[other]._placed;
    if (!sweep)
        return DistanceOf(a, b) == 0;
    // Treat each piece that moved far as one long form, from its old place to its new one.
    const auto sweptOut = [this](int place, const FlatPiece& piece, Point* points) {
        const Point way = SlotOf(place)._swept ? SlotOf(place)._sweep.Flat() : Point{};
        for (int i = 0; i < piece._count; ++i) {
            points[i] = piece._points[i];
            points[piece._count + i] = piece._points[i] - way;
        }
        return piece._count * 2;
    };
    Point points[2][FlatPiece::Most * 2];
    const int count = sweptOut(leaf, a, points[0]), otherCount = sweptOut(other, b, points[1]);
    return DistanceOf(points[0], count, points[1], otherCount) <= a._radius + b._radius;
}

// ---- places and rotations of bodies ----

Turn TurnOf(Point direction)
{
    const float w = std::sqrt(std::max(0.0f, (1 + direction._x) / 2));
    return w > 1e-4f ? Turn{0, 0, direction._y / (2 * w), w} : Turn{0, 0, 1, 0};
}

/// The rotation follows the object's x axis. It stays the same if the object's own scale mirrors the object.
Seat FlatSpace::SeatOf(const Object& object, const Seat& former) const
{
    const Matrix& matrix = object.WorldMatrix();
    if (!IsInWorld(matrix))
        return former;
    const Point axis = matrix._x.Flat() * (object.Scale()._x < 0 ? -1 : 1);
    const Point at = matrix._at.Flat();
    const float length = Length(axis);
    return {at, length > 1e-6f ? TurnOf(axis / length) : former._turn};
}

}
