#pragma once
#include "engine/core.h"

/// The hand that shows a child what to do: it taps, drags or points. It disappears as soon as the child touches the
/// screen. The Animator on its object needs the triggers "tapdown" and "tapup".
class HintHandController final : public Component {
public:
    /// Taps a point, which is the only entry of `points`. If `followed` isn't null, the hand follows this moving object
    /// while tapping.
    void PlayTap(std::vector<Point3> points, Ref<Object> followed = {});
    void PlayDrag(std::vector<Point3> points);
    void PlayPointing(std::vector<Point3> points);
    void Stop();
    Point3 PlaceOf(const Object& element) const; // relative to the hand's parent

private:
    void Begin(std::vector<Point3> points);
    Routine Tap(Ref<Object> followed);
    Routine Drag();
    Routine PointAtAll();
    Routine GoTo(Point3 place);
    Routine Leave();
    void OnFrame() override;

    std::vector<Point3> _points; // relative to the hand's parent
    Ref<Object> _followed;
    bool _isHintActive = false;

    DESCRIBE(HintHandController, Component, Stop)
};
