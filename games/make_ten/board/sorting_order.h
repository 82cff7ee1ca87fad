#pragma once
#include "engine/ui/canvas.h"

namespace make_ten {

/// Shows an object and its child objects in front of the rest of the screen, where the child can touch them. An order
/// of 0 puts them back.
inline void SetSortingOrder(Object& object, int order)
{
    Canvas* canvas = object.Get<Canvas>();
    (canvas ? *canvas : object.Add<Canvas>()).SetOrder(order);
}

}
