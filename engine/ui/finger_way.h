#pragma once
#include "engine/scene/space.h"
#include <vector>

namespace engine {

struct Touch;

/// Returns all positions that the finger of Input::Pointer() has reached since the last frame, up to its present one.
/// Code that draws lines must use them all, or quick strokes get corners. The list becomes empty in the frame after the
/// finger was lifted.
const std::vector<Point>& FingerWay();

/// Makes Input::Pointer() follow its present finger until that finger is lifted. Otherwise, another touch can replace
/// that finger, which may be only a thumb that holds the tablet. KeepFinger(false) allows this again.
///
/// Call this if your code reads Input::Pointer(), or if a finger has an effect while it lies still, as on a joystick.
/// You needn't call it for drags, or for controls whose release has listeners.
void KeepFinger(bool isNeeded = true);
/// Like KeepFinger(), but when the finger pauses, another touch can take its place. Use this for drags that can end at
/// any point, such as scrolling a list.
void KeepFingerWhileItMoves();
/// Keeps the finger once it has moved farther than a hand slips: for a drawn line or a piece that is picked up.
void KeepFingerOnceItMoves();

/// Derive a component from this if children draw lines on it that can begin only at certain points. A touch at such a
/// point counts as the writing finger. All other touches then count as the resting hand, wherever they lie.
struct BeginsHere {
    virtual bool BeginsAt(Point screen) const = 0;
};

/// Whether Input::Pointer() is sure to follow its present finger until that is lifted.
bool IsFingerKept();

/// How far a tapping finger may wobble on this screen, in units. Beyond that it drags.
float DragBegins();

/// Returns whether a child is doing something with a finger. Touches that only lie there count for a second at most:
/// a thumb that holds the tablet, a resting hand, or a finger that waits on a card before dragging it.
bool AnyFingerActs();
/// Whether the touch is only a thumb that holds the tablet, or a resting hand: it came down on nothing, and other
/// touches have come down since.
bool OnlyHolds(const Touch& touch);
/// For pinching: returns Input::Touches(), but leaves out a resting hand. A touch counts as a resting hand if it came
/// down well before another touch and has hardly moved since.
std::vector<Touch> TouchesThatAct();

/// Games call this in each frame. It keeps the finger if it came down outside the UI and has moved: in a game, such a
/// finger steers, aims or draws.
void KeepFingerOnField();

}
