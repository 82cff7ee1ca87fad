#pragma once
#include "engine/scene/screen.h"

namespace engine {

/// How far off a four-year-old's finger may be, in screen units. Each distance is the same number of millimetres on
/// every device. On a tablet, a millimetre is 11 units. Take all tolerances from here, so that no exercise accepts what
/// a similar one rejects.
struct Leeway {
    /// While a finger traces a line, the next marker counts as reached when the finger is this much nearer to that
    /// marker than to the previous one. With a smaller difference, a finger that wobbles between two markers would seem
    /// to go back.
    static float Wobble() { return 45 * Screen::FingerSize(); }
    static float Tap() { return 60 * Screen::FingerSize(); }   // how far a finger may move during a tap
    static float Grip() { return 60 * Screen::FingerSize(); }  // how far beside a thing a finger can pick it up
    static float Place() { return 80 * Screen::FingerSize(); } // how far beside the target a finger can drop a thing
    static float Along() { return 80 * Screen::FingerSize(); } // beside the line that it traces
    /// How far from the last traced dot the finger may be when it is lifted.
    static float Lift() { return 100 * Screen::FingerSize(); }
    static float Line() { return 120 * Screen::FingerSize(); }     // how far from a line a finger can start to trace it
    static float SameSpot() { return 150 * Screen::FingerSize(); } // how far apart two taps on the same spot may be
    static float RunOn() { return 450 * Screen::FingerSize(); }    // past the end of the line that it traces
};

}
