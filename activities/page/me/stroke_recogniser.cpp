#include "activities/page/me/stroke_recogniser.h"
#include <cmath>

namespace me {

using enum ToothPlayerGesture;

void StrokeRecogniser::Lift()
{
    gestureDetectorCircle.clear();
    gestureDetectorLine.clear();
}

void StrokeRecogniser::Reset()
{
    Lift();
    gestureCountCircle = 0;
}

std::optional<ToothPlayerGesture> StrokeRecogniser::GetGesture(Point finger)
{
    if (gestureDetectorCircle.empty() || Distance(gestureDetectorCircle.back(), finger) > 10) {
        gestureDetectorCircle.push_back(finger);
        gestureDetectorLine.push_back(finger);
    }
    if (gestureDetectorCircle.size() < 10)
        return {};
    if (CircleGesture()) {
        circleTolerance = 10;
        return currentGesture = Circle;
    }
    if (circleTolerance < 1)
        currentGesture = None;
    else
        --circleTolerance;
    RightGesture();
    return currentGesture;
}

/// True if the path is long, never turns back sharply, and ends near its start.
bool StrokeRecogniser::CircleGesture()
{
    std::vector<Point>& path = gestureDetectorCircle;
    Point sum, before;
    float length = 0;
    for (size_t i = 0; i + 2 < path.size(); ++i) {
        const Point step = path[i + 1] - path[i];
        if (step._x * before._x + step._y * before._y < 0) {
            path.clear();
            gestureCountCircle = 0;
            return false;
        }
        sum = sum + step;
        length += Length(step);
        before = step;
    }
    const int span = int(_screen._x) + int(_screen._y);
    if (length <= float(span / 4) || Length(sum) >= float(span / 8))
        return false;
    path.clear();
    return ++gestureCountCircle >= numOfCircleToShow;
}

/// In spite of its name, recognises strokes up and down as well as strokes from side to side. The path needs at
/// least six more steps of one kind than of the other. Slanting steps don't count.
void StrokeRecogniser::RightGesture()
{
    int upright = 0;
    for (size_t i = 0; i + 2 < gestureDetectorLine.size(); ++i) {
        const Point step = gestureDetectorLine[i + 1] - gestureDetectorLine[i];
        const float length = Length(step);
        if (length < minSwipeLength)
            break;
        upright += std::abs(step._x) < length / 2 ? 1 : std::abs(step._y) < length / 2 ? -1 : 0;
    }
    gestureDetectorLine.clear();
    if (std::abs(upright) > 5)
        currentGesture = upright > 0 ? UpDown : RightLeft;
}

}
