#pragma once
#include "engine/ui/canvas.h"

namespace make_ten {

/// Lifts an object and what is below it above the rest of the screen, to be seen and touched there. 0 puts it back.
inline void SetSortingOrder(Object& object, int order)
{
    Canvas* canvas = object.Get<Canvas>();
    (canvas ? *canvas : object.Add<Canvas>()).SetOrder(order);
}

}
