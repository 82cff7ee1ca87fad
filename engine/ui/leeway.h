#pragma once
#include "engine/scene/screen.h"

namespace engine {

/// How far off a four-year-old's finger may be, in screen units. Each distance is the same number of millimetres on
/// every device. On a tablet, a millimetre is 11 units. Take all tolerances from here, so that no exercise accepts what
/// a similar one rejects.
struct Leeway {
    /// A line is traced from marker to marker. The finger has reached the next marker once it is this much nearer to
    /// that marker than to the last one.
    static float Wobble() { return 45 * Screen::FingerSize(); }
    static float Tap() { return 60 * Screen::FingerSize(); }   // how far a finger may move during a tap
    static float Grip() { return 60 * Screen::FingerSize(); }  // beside a thing that it picks up
    static float Place() { return 80 * Screen::FingerSize(); } // beside the place where it drops a thing; see DropAim
    static float Along() { return 80 * Screen::FingerSize(); } // beside the line that it traces
    static float Lift() { return 100 * Screen::FingerSize(); } // from where its last stroke ended, to continue it
    static float Line() { return 120 * Screen::FingerSize(); } // beside a line, when it comes down to trace it
    static float SameSpot() { return 150 * Screen::FingerSize(); } // from its last tap, to tap the same spot again
    static float RunOn() { return 450 * Screen::FingerSize(); }    // past the end of the line that it traces
};

}
