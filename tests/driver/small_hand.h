#pragma once
#include "engine/core.h"
#include <string>

/// Makes the driver tap, drag and draw as clumsily as a small child, who misses a place by some millimetres. The screen
/// counts as 136 mm high, like a tablet's. To test a phone, first give the driver the command "glass 68": the screen
/// then counts as 68 mm high.
struct SmallHand {
    /// How the side of the hand rests on the glass while the finger taps or draws.
    struct Side {
        int _touches = 0;    // how many places touch the glass
        bool _slides = true; // moves along with the finger; otherwise it stays where it came down
        /// "right", "left" or "hooked". Some left-handed children bend the wrist like a hook when they write. Their
        /// hand then lies beside the fingertip or above it, not below it.
        std::string _whose = "right";
    };

    static void Use(int age, Side side); // `age`: 4 to 6, or 20 for a hand that never misses
    static void Scribble();              // from now on, every tap or stroke becomes a wild scribble
    static void PutAway();               // back to the driver's sure hand
    static inline int Strokes = 0; // counts strokes and taps; Use() and Scribble() set it to 0, and callers may, too
    static inline int Drags = 0;   // strokes that aren't taps; only callers set it to 0
};
