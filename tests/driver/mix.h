#pragma once
#include "engine/core.h"

/// Plays contents as a restless child would, and checks the sound. These are faults:
/// - Speech is less than 10 dB louder than the other sounds.
/// - Two voices speak at once.
/// - The app cuts off a voice without a touch by the child.
/// - The sound is so loud that a small loudspeaker would distort it.
struct Mix {
    /// `which`: the id of a content, a type of content, "all", or a share of all: "3/8" is the third of eight. "all"
    /// means every content that has its own bundle, such as each game, and the first content of each remaining type.
    [[nodiscard]] static bool Run(const std::string& which);
};
