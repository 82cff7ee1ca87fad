#pragma once
#include "engine/core.h"
#include <string>

/// A small child's hand in place of the driver's sure one: all taps, drags and strokes go through it. It misses its
/// aim by the same number of millimetres on a phone and on a tablet, so the driver's command "glass" must say how high
/// the screen really is.
struct SmallHand {
    /// The side of the hand that touches the glass: the heel, the little finger, and what is between them.
    struct Side {
        int _touches = 0;             // how many places touch the glass
        bool _slides = true;          // moves along with the finger; otherwise it stays where it came down
        std::string _whose = "right"; // or "left", or "hooked": a left hand, held level with the finger or above it
    };

    static void Use(int age, Side side); // `age`: 4 to 6, or 20 for a hand that never misses
    static void Scribble();              // wildly, over whatever it was asked to trace
    static void PutAway();               // back to the driver's sure hand
    static inline int Strokes = 0;       // including taps, since Use() or since a caller has set it to 0
    static inline int Drags = 0;         // strokes that aren't taps; only callers set it to 0
};
