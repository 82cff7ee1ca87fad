#pragma once
#include "engine/core.h"

/// Listens to what a restless child hears, in the whole app. Wrong is: speech less than 10 dB above all that sounds
/// meanwhile, two voices at once, a voice that the app itself cuts off, and peaks that a small loudspeaker distorts.
struct Mix {
    /// Which: an id or type, "all" for every game and the first sample of each kind, or a share of these such as "3/8".
    [[nodiscard]] static bool Run(const std::string& which);
};
