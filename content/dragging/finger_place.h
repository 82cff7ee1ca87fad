#pragma once
#include "engine/ui/pointer.h"

/// Converts the finger's position on the screen to a position in the world, on the canvas of `object`.
inline Point3 FingerPlace(const Object& object, Point finger)
{
    const Point here = Pointers::PlaceOn(object, finger);
    return object.ToWorld({here._x, here._y, 0});
}
