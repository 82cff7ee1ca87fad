#pragma once
#include "engine/ui/canvas.h"

namespace make_ten {

/// Brings an object, together with its child objects, in front of the rest of the screen. Nothing covers the object
/// there, so taps reach it. An order of 0 puts the object back.
inline void SetSortingOrder(Object& object, int order)
{
    Canvas* canvas = object.Get<Canvas>();
    (canvas ? *canvas : object.Add<Canvas>()).SetOrder(order);
}

}
