#pragma once
#include "engine/scene/object.h"
#include "engine/scene/space.h"
#include <cmath>

namespace adventure {

/// The steps that the tutorial can show a child, with pictures of hands that press the buttons on the screen. `Jump` is
/// a jump on the spot, `Over` is a jump to the right, and `Climb` is several jumps to the right in a row.
enum class Step { Right, Left, Jump, Over, Climb, Down, Throw, Nothing };
DESCRIBE_ENUM(Step, Right, Left, Jump, Over, Climb, Down, Throw, Nothing)

/// The step that the hero needs next on his way to the right, and the place where he has to do it.
struct WayAhead {
    Step _hand = Step::Right;
    Point _at{INFINITY, 0};
    DESCRIBE_RECORD(WayAhead, _hand, _at)

    static WayAhead Look();
};
bool IsOnFallingGround(); // returns true if the hero stands on ground that falls when he waits on it

}
