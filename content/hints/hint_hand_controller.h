#pragma once
#include "engine/core.h"

/// The hand that taps, drags and points to show what to do. Any touch of the child sends it away. Its animator knows
/// the triggers "tapdown" and "tapup".
class HintHandController final : public Component {
public:
    void PlayTap(std::vector<Point3> points, Ref<Object> followed = {}); // on the first one
    void PlayDrag(std::vector<Point3> points);
    void PlayPointing(std::vector<Point3> points);
    void Stop();
    Point3 PlaceOf(const Object& element) const; // seen from its parent

private:
    void Begin(std::vector<Point3> points);
    Routine Tap(Ref<Object> followed);
    Routine Drag();
    Routine PointAtAll();
    Routine GoTo(Point3 place);
    Routine Leave();
    void OnFrame() override;

    std::vector<Point3> _points; // seen from its parent
    Ref<Object> _followed;
    bool _isHintActive = false;

    DESCRIBE(HintHandController, Component, Stop)
};
