#pragma once
#include "engine/scene/screen.h"

namespace engine {

/// How far off a four-year-old's finger may be, in screen units. In millimetres it is the same on every device; on a
/// tablet, a millimetre is 11 units. Take all tolerances from here, so that no exercise accepts what a similar one
/// rejects.
struct Leeway {
    static float Wobble() { return 45 * Screen::FingerSize(); } // where two marks of a traced line meet, as it wavers
    static float Tap() { return 60 * Screen::FingerSize(); }    // slipping in a tap; beyond that, it has drawn
    static float Grip() { return 60 * Screen::FingerSize(); }   // beside a thing that it picks up
    static float Place() { return 80 * Screen::FingerSize(); }  // beside the place where it drops a thing; see DropAim
    static float Along() { return 80 * Screen::FingerSize(); }  // beside the line it follows; beyond that, it strays
    static float Lift() { return 100 * Screen::FingerSize(); }  // from where its line ended, when it draws on
    static float Line() { return 120 * Screen::FingerSize(); }  // beside a line, when it comes down to trace it
    static float SameSpot() { return 150 * Screen::FingerSize(); } // from its last tap, to tap the same spot again
    static float RunOn() { return 450 * Screen::FingerSize(); }    // past the end of the line
};

}
