#include "games/hill_driving/car/smooth_follow_2d.h"
#include "engine/draw/camera.h"

namespace hill_driving {

COMPONENT(SmoothFollow2D);

Routine SmoothFollow2D::FindTarget()
{
    co_await EndOfFrame();
    target = FindTagged(targetTag);
}

void SmoothFollow2D::OnLateFrame()
{
    if (!target)
        return;
    const Camera& camera = *Get<Camera>();
    const Point3 place = target->WorldPosition();
    const Point3 seenAt = camera.FromPart({position._x, position._y, camera.ToPart(place)._z});
    Owner().SetWorldPosition(Owner().WorldPosition() + place - seenAt);
}

}
