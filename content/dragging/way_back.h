#pragma once
#include "engine/core.h"
#include "engine/motion/tween.h"
#include "engine/ui/groups.h"

constexpr float WayBackSeconds = 0.25f;

/// Lets an object glide back to its place from `there`, where the child let go of the object. Before you call this
/// function, put the object back in its place, so that the function knows where the glide has to end.
inline Tween GlideFrom(Point3 there, Object& object)
{
    // A row or column places its child objects only before the next frame is drawn, but `home` is needed now.
    LayoutGroup::LayOutNow(*object.Parent());
    const Point3 home = object.Position();
    object.SetWorldPosition(there);
    return Tween::MoveTo(object, home, WayBackSeconds);
}
