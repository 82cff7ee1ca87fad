#pragma once
#include "engine/core.h"
#include "engine/motion/tween.h"
#include "engine/ui/groups.h"

constexpr float WayBackSeconds = 0.25f;

/// Shows an object gliding back to its place from where it was let go. Call it when the object has just been put back.
inline Tween GlideFrom(Point3 there, Object& object)
{
    LayoutGroup::LayOutNow(*object.Parent()); // otherwise a row would move it to its place at once
    const Point3 home = object.Position();
    object.SetWorldPosition(there);
    return Tween::MoveTo(object, home, WayBackSeconds);
}
