#pragma once
#include "engine/core.h"
#include "engine/motion/tween.h"
#include "engine/ui/groups.h"

constexpr float WayBackSeconds = 0.25f;

/// For what has just been put back to its place: the child sees it glide there from where it was let go.
inline Tween GlideFrom(Point3 there, Object& object)
{
    LayoutGroup::LayOutNow(*object.Parent()); // or a row would pull it to its place at once
    const Point3 home = object.Position();
    object.SetWorldPosition(there);
    return Tween::MoveTo(object, home, WayBackSeconds);
}
