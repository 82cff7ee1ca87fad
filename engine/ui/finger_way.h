#pragma once
#include "engine/scene/space.h"
#include <vector>

namespace engine {

struct Touch;

/// Every place where the finger of Input::Pointer() was since the last frame, while it is down and as it goes up. The
/// last one is its position. Who draws follows them all, or quick strokes get corners.
const std::vector<Point>& FingerWay();

/// Where only one finger counts, that of Input::Pointer() gives way to the next: it may be a thumb at the edge, or the
/// side of the hand that writes. Not so while something lives from it. The engine knows that of what is dragged or
/// hears HearsHeld, once the finger has gone farther than a hand slips, and of who hears a control's release. Who reads
/// the pointer, lives from a finger that lies still, or holds nothing after all, says it here.
void KeepFinger(bool somethingLivesFromIt = true);
/// For what may be dropped anywhere, such as a list: while it lies still, nothing lives from it.
void KeepFingerWhileItMoves();
/// For what it draws, or has picked up: that lives from it as soon as it has gone farther than a hand slips.
void KeepFingerOnceItMoves();

/// Who reads the pointer and has something for a finger only here and there, such as where a line begins now. The touch
/// that lies there is the finger, however its hand lies.
struct BeginsHere {
    virtual bool BeginsAt(Point screen) const = 0;
};

/// Of Input::Pointer(): does anything live from it?
bool IsFingerKept();

/// So far a finger wobbles on a tap, on this glass. Who has gone farther drags.
float DragBegins();

/// Somebody does something. Not so a thumb that holds the tablet, a hand that lies there, or who holds a card in doubt.
bool AnyFingerActs();
/// It lies beside everything, and others have come down since: a thumb that holds the tablet, or a hand.
bool OnlyHolds(const Touch& touch);
/// For who pinches: Input::Touches() without a hand that has only lain there since before the others came.
std::vector<Touch> TouchesThatAct();

/// For games, in each frame: outside the UI any finger steers, aims or draws, unless it has only rested there.
void KeepFingerOnField();

}
