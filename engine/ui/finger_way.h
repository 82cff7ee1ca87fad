#pragma once
#include "engine/scene/space.h"
#include <vector>

namespace engine {

struct Touch;

/// All positions of Input::Pointer()'s finger since the last frame, while it is down and as it goes up. The last one is
/// where it is now. Code that draws must follow them all, or quick strokes get corners.
const std::vector<Point>& FingerWay();

/// Keeps the finger: Input::Pointer() follows its present finger until that is lifted. Otherwise, where only one finger
/// counts, the next touch may take its place, because the first one may be a thumb at the edge or the side of the
/// writing hand.
///
/// The engine itself keeps a finger that holds a control whose release has listeners. It also keeps one that has moved
/// farther than a hand slips, if it drags something or holds a component that derives from HearsHeld. In other cases,
/// call this if your code reads the pointer, or needs the finger even while it lies still. Call it with false if
/// nothing depends on the finger after all.
void KeepFinger(bool isNeeded = true);
/// Keeps the finger only while it moves: for things that can be let go anywhere, such as a list.
void KeepFingerWhileItMoves();
/// Keeps the finger once it has moved farther than a hand slips: for a drawn line or a piece that is picked up.
void KeepFingerOnceItMoves();

/// For a component that reads the pointer and responds only at certain points, such as where the next line begins. A
/// touch at such a point counts as the finger, and other touches as its hand, wherever they lie.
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
/// For pinching: Input::Touches() without a hand that came down before the other touches and has only rested since.
std::vector<Touch> TouchesThatAct();

/// Games call this in each frame. It keeps the finger if it came down outside the UI and has moved: in a game, such a
/// finger steers, aims or draws.
void KeepFingerOnField();

}
