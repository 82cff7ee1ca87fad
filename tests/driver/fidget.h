#pragma once
#include "engine/core.h"

/// A child who taps, drags and scribbles without a plan, mostly on what answers to a finger.
struct Fidget {
    enum class WayOut { Avoided, Included };

    static void Once(WayOut wayOut); // one gesture and a short rest
    /// Taps Back if a finger can reach it. Otherwise it taps Next or anything else, which may close what covers Back.
    static void TryToLeave();
};
