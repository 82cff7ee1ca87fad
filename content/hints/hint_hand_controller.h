#pragma once
#include "engine/core.h"

/// The hand that taps, drags and points to show what to do. It goes away whenever the child touches the screen. Its
/// animator needs the triggers "tapdown" and "tapup".
class HintHandController final : public Component {
public:
    void PlayTap(std::vector<Point3> points, Ref<Object> followed = {}); // on the first point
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
