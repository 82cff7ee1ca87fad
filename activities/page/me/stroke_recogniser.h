#pragma once
#include "engine/core.h"
#include <optional>

namespace me {

enum class ToothPlayerGesture : int32_t { None, RightLeft, UpDown, Circle };
DESCRIBE_ENUM(ToothPlayerGesture, None, RightLeft, UpDown, Circle)

/// Recognises from a finger's path whether the finger draws circles, or strokes up and down, or strokes from side to
/// side.
class StrokeRecogniser {
public:
    explicit StrokeRecogniser(Point screen) : _screen(screen) {}

    /// Call this in every frame in which one finger is down. Returns nothing while the path is too short to recognise a
    /// stroke.
    std::optional<ToothPlayerGesture> GetGesture(Point finger);
    void Lift();  // call it when the finger is lifted: a new path begins
    void Reset(); // call it when a second finger comes down: begins a new path, and counts the circles from 0 again

    float minSwipeLength = 10;
    int numOfCircleToShow = 1;

private:
    bool CircleGesture();
    void RightGesture();

    Point _screen;
    ToothPlayerGesture currentGesture = ToothPlayerGesture::None;
    std::vector<Point> gestureDetectorCircle, gestureDetectorLine;
    int gestureCountCircle = 0;
    /// After a circle, GetGesture() returns Circle this many more times, unless it recognises another stroke. This
    /// gives the child time to draw the next circle.
    int circleTolerance = 0;
};

}
