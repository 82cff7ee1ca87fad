#pragma once
#include "engine/core.h"

/// A child who taps, drags and scribbles without a plan, mostly on what answers to a finger.
struct Fidget {
    enum class WayOut { Avoided, Included };

    static void Once(WayOut wayOut); // one gesture and a short rest
    /// Taps Back or another button that leads out. If a finger can't reach such a button, taps Next or makes a random
    /// gesture, because this may bring such a button into reach.
    static void TryToLeave();
};
