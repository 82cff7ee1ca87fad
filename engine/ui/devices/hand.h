#pragma once
#include "engine/ui/input.h"
#include <optional>

namespace engine {

/// Simulates a child's hand, for tests and for the test driver. The app itself only uses Middle(), PlaceOf(),
/// CanReach() and IsCovered(), which move nothing.
/// - Positions are in screen units.
/// - A function that moves the hand also runs the frames that the movement takes (see SteppedClock).
/// - `finger` is a number that tells two fingers apart. Both count at the same time only if
///   Input::AllowsSeveralTouches() is true.
/// - Something that has only just appeared may ignore taps for a moment. The hand waits until it responds to them.
class Hand {
public:
    static constexpr float UsualSpeed = 1200;  // units a second; a flick has some 6000
    static constexpr int PlacesInASecond = 60; // how often a touch screen reports a finger, at any frame rate
    static int PlacesInAFrame();

    /// The screen position of the object's middle, through whichever camera shows it.
    static Point Middle(const Object& object);
    static Point PlaceOf(const Object& object, Point3 inItsOwnSpace);
    /// Whether the object's middle is on the screen, takes touches, and nothing else lies over it.
    static bool CanReach(const Object& object);
    /// Whether a popup or anything else on another canvas covers this screen of the app. Checks only the middle.
    static bool IsCovered(const Object& screen);

    /// Tests can set this function to replace Tap(), Stroke() and Drag() of the first finger. The function then moves
    /// the finger along `way` itself, as clumsily as a child.
    static inline Function<void(const std::vector<Point>& way)> MoveLikeAChild;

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
    /// Two fingers, left and right of `middle`, move from one distance between them to another.
    static void Pinch(Point middle, float from, float to, float seconds = 0.4f);

    static void Type(std::string_view utf8);
    static void HoldKey(Key key);
    static void ReleaseKey(Key key);
    static void PressKey(Key key, const std::vector<Key>& heldMeanwhile = {}); // PressKey(Key('Z'), {Key::Command})
    static void TurnWheel(Point at, Point steps);
    static void Tilt(std::optional<Point3> gravity); // as Input::Tilt returns it; nullopt: the device's own again
};

}
