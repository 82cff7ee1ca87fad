#pragma once
#include "engine/core.h"
#include "engine/motion/tween.h"
#include "engine/ui/groups.h"

constexpr float WayBackSeconds = 0.25f;

/// Lets `object` glide back from `there`, where the child let go of it. The glide ends where the object is when you
/// call this function, so put the object back in its place first.
inline Tween GlideFrom(Point3 there, Object& object)
{
    // If the parent is a row or column, it has to place the object now. Otherwise it would wait for the next frame.
    LayoutGroup::LayOutNow(*object.Parent());
    const Point3 home = object.Position();
    object.SetWorldPosition(there);
    return Tween::MoveTo(object, home, WayBackSeconds);
}
