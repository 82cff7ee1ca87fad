#pragma once
#include "activities/page/common/dragging/dragged_object.h"
#include "engine/scene/needed.h"

namespace tall_short {

/// Something that slides only up and down a ruler, between the positions of its parent and of _upperlimit. A second
/// finger doesn't end the drag.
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

/// The stick with which a child measures. It shows whether the answer was right: its animator has the triggers "wrong",
/// "idle" and "correct".
class DraggedRulerStick final : public DraggableRulerParent {
private:
    void Refuse() override;
    void Land() override;

    DESCRIBE(DraggedRulerStick, DraggableRulerParent)
};

}
