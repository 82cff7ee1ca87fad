#pragma once
#include "engine/core.h"

/// A window is drawn from frame to frame, and only what has changed is made again. Whoever looks with fresh eyes, twice
/// a second, sees whether that still is what there is: an error in the log, and both pictures, if not.
struct FreshEyes {
    static void Open(); // before the window, which needs no display

    /// Watches what shows by itself, as a demonstration does, then a restless child at play.
    /// Which: an id or type, "all" for every game and the first sample of each kind, or a share of these such as "3/8".
    [[nodiscard]] static bool Watch(const std::string& which);
};
