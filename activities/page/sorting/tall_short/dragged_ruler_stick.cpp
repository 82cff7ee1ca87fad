#include "activities/page/sorting/tall_short/dragged_ruler_stick.h"
#include "activities/page/common/shell/page_sounds.h"
#include "engine/motion/animator.h"
#include "engine/ui/input.h"
#include <cmath>

namespace tall_short {

COMPONENT(DraggedRulerStick);

/// Determines how near the stick and the finger must be to the target. The greater this number, the nearer.
constexpr float Range = 0.9f;

bool DraggableRulerParent::Intersects(const Object& stick, const Object& target) const
{
    return isCheckUsingContain ? DraggedObject::Intersects(stick, target)
                               : DraggedObject::Intersects(stick, target, Range);
}

/// Returns where the stick should be: as high as the finger. If the finger is above or below the ruler, the stick stays
/// where it is.
Point DraggableRulerParent::PlaceFor(Point finger) const
{
    const Point3 now = Owner().WorldPosition();
    const float lowest = Owner().Parent()->WorldPosition()._y, highest = _upperlimit->WorldPosition()._y + 0.5f;
    return {now._x, finger._y > lowest && finger._y < highest ? finger._y : now._y};
}

void DraggableRulerParent::FollowFinger()
{
    const Object& target = Target->Owner();
    const Point finger = Input::Pointer()._position;
    const float reach = std::abs(target.LocalRect()._y) / Range;
    if (Intersects(Owner(), target) && Distance(finger, target.WorldPosition().Flat()) < reach)
        PullIntoTarget();
    else if (const Point place = PlaceFor(finger); place._y == finger._y)
        GlideTo(place);
}

void DraggedRulerStick::Refuse()
{
    PageSounds::Wrong();
    Get<Animator>()->SetTrigger("wrong");
    ReturnToPos();
    After(1, [this] { Get<Animator>()->SetTrigger("idle"); });
}

void DraggedRulerStick::Land()
{
    DraggedObject::Land();
    Get<Animator>()->SetTrigger("correct");
}

}
