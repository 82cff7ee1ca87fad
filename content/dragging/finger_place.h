#pragma once
#include "engine/ui/pointer.h"

/// The finger's place in the world, on the canvas of the object.
inline Point3 FingerPlace(const Object& object, Point finger)
{
    const Point here = Pointers::PlaceOn(object, finger);
    return object.ToWorld({here._x, here._y, 0});
}
