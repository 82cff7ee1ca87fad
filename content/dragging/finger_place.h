#pragma once
#include "engine/ui/pointer.h"

/// Where the finger is in the world, on the canvas that the object lies on.
inline Point3 FingerPlace(const Object& object, Point finger)
{
    const Point here = Pointers::PlaceOn(object, finger);
    return object.ToWorld({here._x, here._y, 0});
}
