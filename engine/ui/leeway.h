#pragma once
#include "engine/scene/screen.h"

namespace engine {

/// How far off a four-year-old's finger may be, in units on this glass: as many millimetres on a phone as on a tablet,
/// where 11 units are one.
/// Whoever forgives a miss asks here, or one exercise takes for an answer what its sisters don't.
struct Leeway {
    static float Wobble() { return 45 * Screen::FingerSize(); }    // to and fro between two marks
    static float Tap() { return 60 * Screen::FingerSize(); }       // on a tap that slips: farther on it has drawn
    static float Grip() { return 60 * Screen::FingerSize(); }      // beside what it takes
    static float Place() { return 80 * Screen::FingerSize(); }     // beside where it lets go; ask DropAim
    static float Along() { return 80 * Screen::FingerSize(); }     // beside a line: farther off it strays
    static float Lift() { return 100 * Screen::FingerSize(); }     // from where its line ended
    static float Line() { return 120 * Screen::FingerSize(); }     // beside what it traces
    static float SameSpot() { return 150 * Screen::FingerSize(); } // from its last tap
    static float RunOn() { return 450 * Screen::FingerSize(); }    // astray, past the line's end
};

}
