#pragma once
#include "engine/core.h"

/// Listens to what a restless child hears, in the whole app. Faults are: speech less than 10 dB above everything else
/// that sounds meanwhile, two voices at once, a voice that the app itself cuts off, and peaks that a small loudspeaker
/// distorts.
struct Mix {
    /// `which`: the id of a content, a type of content, "all", or a share of all: "3/8" is the third of eight. "all"
    /// means every content that has its own bundle, such as each game, and the first content of each remaining type.
    [[nodiscard]] static bool Run(const std::string& which);
};
