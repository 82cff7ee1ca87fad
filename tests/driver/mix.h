#pragma once
#include "engine/core.h"

/// Listens to what a restless child hears, in the whole app. Faults are: speech less than 10 dB above everything else
/// that sounds meanwhile, two voices at once, a voice that the app itself cuts off, and peaks that a small loudspeaker
/// distorts.
struct Mix {
    /// `which`: an id or type, "all" for every game and the first sample of each kind, or a share of these: "3/8" is
    /// the third of eight.
    [[nodiscard]] static bool Run(const std::string& which);
};
