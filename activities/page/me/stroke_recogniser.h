#pragma once
#include "engine/core.h"
#include <optional>

namespace me {

enum class ToothPlayerGesture : int32_t { None, RightLeft, UpDown, Circle };
DESCRIBE_ENUM(ToothPlayerGesture, None, RightLeft, UpDown, Circle)

/// Tells from a finger's path whether it draws circles, or strokes up and down, or from side to side.
class StrokeRecogniser {
public:
    explicit StrokeRecogniser(Point screen) : _screen(screen) {}

    /// Call this once a frame while one finger is down. Returns nothing while the path is too short to tell.
    std::optional<ToothPlayerGesture> GetGesture(Point finger);
    void Lift();  // the path ends
    void Reset(); // also forgets the circles so far; for when a second finger comes down

    float minSwipeLength = 10;
    int numOfCircleToShow = 1;

private:
    bool CircleGesture();
    void RightGesture();

    Point _screen;
    ToothPlayerGesture currentGesture = ToothPlayerGesture::None;
    std::vector<Point> gestureDetectorCircle, gestureDetectorLine;
    int gestureCountCircle = 0;
    int circleTolerance = 0; // how many more calls may pass without a circle
};

}
