#include "deep.h"
#include <algorithm>
#include <cmath>

namespace engine {

// Puts the pieces of the deep world where their objects are.

Space& Space::Deep()
{
    static DeepSpace& space = *new DeepSpace; // colliders may outlive other static objects
    return space;
}

static float Widest(Point3 scale) { return std::max({scale._x, scale._y, scale._z}); }
static btVector3 Times(Point3 a, Point3 b) { return ToBullet(a * b); }

static std::unique_ptr<btConvexShape> MakeCapsule(const Pieces3& own, Point3 scale)
{
    const float sizes[] = {scale._x, scale._y, scale._z};
    const int along = int(own._along);
    const float radius = own._size._x * std::max(sizes[(along + 1) % 3], sizes[(along + 2) % 3]);
    const float middle = std::max(0.0f, own._size._y * sizes[along] - 2 * radius);
    if (along == 0)
        return std::make_unique<btCapsuleShapeX>(radius, middle);
    if (along == 2)
        return std::make_unique<btCapsuleShapeZ>(radius, middle);
    return std::make_unique<btCapsuleShape>(radius, middle);
}

void DeepPiece::Make(Point3 scale)
{
    _scale = scale;
    const Point3 size{std::fabs(scale._x), std::fabs(scale._y), std::fabs(scale._z)};
    switch (_own._form) {
    case Pieces3::Form::None: break;
    case Pieces3::Form::Sphere: _shape = std::make_unique<btSphereShape>(_own._size._x * Widest(size)); break;
    case Pieces3::Form::Box:
        _shape = std::make_unique<btBoxShape>(Times(_own._size, size) / 2);
        _sharp = std::make_unique<btBoxShape>(Times(_own._size, size) / 2);
        _sharp->setMargin(0);
        break;
    case Pieces3::Form::Capsule: _shape = MakeCapsule(_own, size); break;
    case Pieces3::Form::Hull: {
        auto hull = std::make_unique<btConvexHullShape>();
        for (const Point3 point : *_own._points)
            hull->addPoint(Times(point, scale), false);
        hull->recalcLocalAabb();
        hull->setMargin(0.001f * Widest(size));
        _shape = std::move(hull);
        break;
    }
    case Pieces3::Form::Surface: {
        auto surface = std::make_unique<btTriangleMesh>();
        const std::vector<int>& corners = *_own._corners;
        const auto point = [&](int corner) { return Times((*_own._points)[corner], scale); };
        for (size_t i = 0; i + 2 < corners.size(); i += 3)
            surface->addTriangle(point(corners[i]), point(corners[i + 1]), point(corners[i + 2]));
        _shape = std::make_unique<btBvhTriangleMeshShape>(surface.get(), true);
        _shape->setMargin(0);
        _surface = std::move(surface);
        break;
    }
    }
}

void DeepSpace::ReadShape(int place)
{
    Slot& slot = _slots[place];
    if (slot._leaf < 0) {
        const size_t leaf = AddLeaf(place);
        if (_pieces.size() <= leaf)
            _pieces.resize(leaf + 1);
        _pieces[leaf] = {};
    }
    DeepPiece& piece = _pieces[slot._leaf];
    piece._own = {};
    slot._collider->Shape(piece._own);
    piece._scale = {}; // so that Place() makes the shape anew
}

void DeepSpace::Place(Slot& slot)
{
    const int leaf = slot._leaf;
    DeepPiece& piece = _pieces[leaf];
    const Matrix& matrix = slot._object->WorldMatrix();
    const Turn turn = slot._object->WorldRotation();
    const Point3 scale = slot._object->WorldScale();
    const float volume = std::fabs(scale._x * scale._y * scale._z);
    slot._swept = false;
    if (!(volume > 1e-12f) || !IsInWorld(scale) || !IsInWorld(matrix._at)) {
        Hide(leaf);
        slot._solidStale = true;
        return;
    }
    if (Distance(piece._scale, scale) > 1e-4f * Length(scale)) {
        DropSolid(slot);
        piece.Make(scale);
        slot._solidStale = true;
    }
    if (!piece._shape)
        return;
    piece._at = btTransform(ToBullet(turn), ToBullet(matrix * piece._own._at));
    btVector3 min, max;
    piece._shape->getAabb(piece._at, min, max);
    const Point3 sweep = slot._sweep, size = FromBullet(max - min);
    const float longest = std::max({std::fabs(sweep._x), std::fabs(sweep._y), std::fabs(sweep._z)});
    if (longest > std::min({size._x, size._y, size._z}) / 2) {
        slot._swept = true;
        min.setMin(min - ToBullet(sweep));
        max.setMax(max - ToBullet(sweep));
    }
    SetBox(leaf, {FromBullet(min), FromBullet(max)});
}

Box DeepSpace::Bounds(const Slot& slot) const
{
    if (slot._leaf < 0 || !_pieces[slot._leaf]._shape)
        return {};
    btVector3 min, max;
    _pieces[slot._leaf]._shape->getAabb(_pieces[slot._leaf]._at, min, max);
    return {FromBullet(min), FromBullet(max)};
}

bool DeepSpace::Holds(const Slot& slot, Point3 place) const
{
    const btSphereShape point(0);
    const btTransform at(btQuaternion(0, 0, 0, 1), ToBullet(place));
    return slot._leaf >= 0 && _leaves[slot._leaf]._node && engine::Overlap(point, at, {}, _pieces[slot._leaf], {});
}

bool DeepSpace::Overlap(int leaf, int other, bool sweep) const
{
    const auto swept = [&](int place) { return sweep && SlotOf(place)._swept ? SlotOf(place)._sweep : Point3{}; };
    return engine::Overlap(_pieces[leaf], swept(leaf), _pieces[other], swept(other));
}

Seat DeepSpace::SeatOf(const Object& object, const Seat& former) const
{
    const Seat seat{object.WorldPosition(), object.WorldRotation()};
    return IsInWorld(seat._at) && std::isfinite(seat._turn._w) ? seat : former;
}

}
