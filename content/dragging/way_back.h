#pragma once
#include "engine/core.h"
#include "engine/motion/tween.h"
#include "engine/ui/groups.h"

constexpr float WayBackSeconds = 0.25f;

/// Lets an object glide back from `there`, where the child let go of it. Put the object back in its place before you
/// call this function: the glide ends where the object is at the time of the call.
inline Tween GlideFrom(Point3 there, Object& object)
{
    // A row or column places its child objects only before the next frame is drawn, but `home` is needed now.
    LayoutGroup::LayOutNow(*object.Parent());
    const Point3 home = object.Position();
    object.SetWorldPosition(there);
    return Tween::MoveTo(object, home, WayBackSeconds);
}
