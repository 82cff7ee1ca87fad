#pragma once
#include "engine/core.h"
#include "engine/motion/tween.h"
#include "engine/ui/groups.h"

constexpr float WayBackSeconds = 0.25f;

/// Lets an object glide from `there`, where the child let go of it, to its place. Call this right after you have put
/// the object back in its place.
inline Tween GlideFrom(Point3 there, Object& object)
{
    LayoutGroup::LayOutNow(*object.Parent()); // so that a row arranges its child objects now, not during the glide
    const Point3 home = object.Position();
    object.SetWorldPosition(there);
    return Tween::MoveTo(object, home, WayBackSeconds);
}
