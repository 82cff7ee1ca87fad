#pragma once
#include "engine/ui/input.h"
#include <optional>

namespace engine {

/// A child's hand, for the driver and for tests; the app asks it what can be reached. Every call that moves it runs the
/// frames that it takes, on the stepped clock. Places are screen units. A second finger has another number; it counts
/// where Input::AllowSeveralTouches says so. It looks before it taps: until what has just come hears taps, it waits.
class Hand {
public:
    static constexpr float UsualSpeed = 1200;  // units a second; a flick has some 6000
    static constexpr int PlacesInASecond = 60; // that a touch screen tells, however few frames are drawn
    static int PlacesInAFrame();

    /// Where the object's middle is seen, by whichever camera shows it.
    static Point Middle(const Object& object);
    static Point PlaceOf(const Object& object, Point3 inItsOwnSpace);
    /// Its middle is on the screen, takes touches, and nothing else lies over it.
    static bool CanReach(const Object& object);
    static bool IsCovered(const Object& screen); // something on another canvas lies over its middle

    /// A test may bring a child's hand, which then does every tap, stroke and drag of the first finger in its own way.
    static inline Function<void(const std::vector<Point>& way)> Childs;

    static void Press(Point at, int finger = 0);
    static void MoveTo(Point to, float seconds = 0, int finger = 0);
    static void MoveAlong(const std::vector<Point>& points, float speed = UsualSpeed, int finger = 0);
    static void Release(int finger = 0);
    static bool IsPressing(int finger = 0);

    static void Tap(Point at, int finger = 0);
    static void Hold(Point at, float seconds);
    static void Drag(Point from, Point to, float seconds = 0.4f);
    /// Presses at the first point and lets go at the last one, still moving.
    static void Stroke(const std::vector<Point>& points, float speed = UsualSpeed);
    /// Two fingers left and right of a place go from one distance between them to another.
    static void Pinch(Point middle, float from, float to, float seconds = 0.4f);

    static void Type(std::string_view utf8);
    static void HoldKey(Key key);
    static void ReleaseKey(Key key);
    static void PressKey(Key key, const std::vector<Key>& heldMeanwhile = {}); // PressKey(Key('Z'), {Key::Command})
    static void TurnWheel(Point at, Point steps);
    static void Tilt(std::optional<Point3> gravity); // as Input::Tilt tells it; none: the device's own again
};

}
