#pragma once
#include "activities/page/common/dragging/dragged_object.h"
#include "engine/scene/needed.h"

namespace tall_short {

/// Base of things that the child can only move up and down along a ruler. The lowest position is where the thing's
/// parent object is, the highest is where _upperlimit is. Unlike other dragged things, these don't fly back when a
/// second finger touches the screen.
class DraggableRulerParent : public DraggedObject {
public:
    bool Intersects(const Object& stick, const Object& target) const override;

private:
    void FollowFinger() override;
    Point PlaceFor(Point finger) const override;
    void OnTweenEndOnWrongAns() override {}

    Needed<Object> _upperlimit;

    DESCRIBE(DraggableRulerParent, DraggedObject, _upperlimit)
};

/// The stick with which a child measures things. It shows whether the answer was right: its Animator needs the triggers
/// "wrong", "idle" and "correct".
class DraggedRulerStick final : public DraggableRulerParent {
private:
    void Refuse() override;
    void Land() override;

    DESCRIBE(DraggedRulerStick, DraggableRulerParent)
};

}
