#pragma once
#include "engine/core.h"
#include <string>

/// A small child's hand in place of the driver's sure one: all taps, drags and strokes go through it. It misses by as
/// many millimetres on a phone as on a tablet; "glass" tells how high the screen really is.
struct SmallHand {
    /// Of the hand: the heel, the little finger, what lies between them.
    struct Side {
        int _touches = 0;
        bool _slides = true;          // along with the finger; else it lies where it came down
        std::string _whose = "right"; // or "left", or "hooked": a left one, level with the finger or above it
    };

    static void Use(int age, Side side); // 4 to 6, or 20: it misses nothing
    static void Scribble();              // wildly, over whatever it was asked to trace
    static void PutAway();
    static inline int Strokes = 0; // and taps, since it came, or whoever counts has set it to 0
    static inline int Drags = 0;   // ever: those that lead anywhere
};
