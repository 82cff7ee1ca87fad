#pragma once
#include "engine/core.h"

namespace wave_shooter {

/// A rectangle, given by its four edges.
struct Area {
    float _left = -8, _bottom = -4, _right = 8, _top = 4;
    DESCRIBE_RECORD(Area, _left, _bottom, _right, _top)

    bool Surrounds(Point p) const { return p._x > _left && p._x < _right && p._y > _bottom && p._y < _top; }
    Point Nearest(Point p) const { return {Clamp(p._x, _left, _right), Clamp(p._y, _bottom, _top)}; }
    Point Anywhere() const { return {Random::Number(_left, _right), Random::Number(_bottom, _top)}; }
};

// The game is flat: an object's z only decides which objects are drawn in front. These functions don't change it.
inline Point PlaceOf(const Object& object) { return object.WorldPosition().Flat(); }
inline void Put(Object& object, Point at) { object.SetWorldPosition({at._x, at._y, object.WorldPosition()._z}); }
inline float HeadingOf(const Object& object) { return DegreesOf(object.WorldMatrix()._x.Flat()); }
inline void Head(Object& object, float degrees) { object.SetWorldRotation(Turn::ByAngles({0, 0, degrees})); }

/// Copies `original` to this place in the world. Returns null if there is no original.
inline Object* Create(const Ref<Object>& original, Object* parent, Point at, float degrees = 0)
{
    if (!original)
        return nullptr;
    const Turn turn = Back(parent->WorldRotation()) * Turn::ByAngles({0, 0, degrees});
    return &CopyTo(*original, parent, parent->ToLocal({at._x, at._y, original->Position()._z}), turn);
}

}
