#pragma once
#include "engine/scene/space.h"
#include <vector>

namespace engine {

struct Touch;

/// All positions of Input::Pointer()'s finger since the last frame, while it is down and as it goes up. The last one is
/// where it is now. Code that draws must follow them all, or quick strokes get corners.
const std::vector<Point>& FingerWay();

/// Keeps the finger: Input::Pointer() follows its present finger until that finger is lifted. A finger that isn't kept
/// may lose its place to the next touch, because the first touch may be only a thumb at the edge of the tablet, or the
/// side of the writing hand.
///
/// Call this if your code reads Input::Pointer(), or if it needs the finger even while the finger lies still. Call it
/// with false if nothing depends on the finger after all. The engine itself keeps a finger in these cases:
/// - The finger presses a control, and something listens for the control's release.
/// - The finger drags something, and has moved by more than a few millimetres.
/// - The finger came down on a component that derives from HearsHeld, and has moved by more than a few millimetres.
void KeepFinger(bool isNeeded = true);
/// Keeps the finger only while it moves: for things that can be let go anywhere, such as a list.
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

/// Whether a child is doing something. A thumb that holds the tablet, a resting hand, or a finger that has touched a
/// card but hardly moved it doesn't count.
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
