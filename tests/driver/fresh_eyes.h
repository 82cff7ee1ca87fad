#pragma once
#include "engine/core.h"

/// Checks that the window, which only redraws what has changed since the last frame, misses no change. Twice a second,
/// it is compared with a picture that is drawn completely anew. If they differ, an error is logged and both pictures
/// are saved.
struct FreshEyes {
    /// Switches this check on. Call this before the app opens its window. The window is then drawn in memory only, so
    /// the check also works on a computer without a display.
    static void SwitchOn();

    /// Watches each content, first while nobody touches it and then while a restless child plays. `which`: an id or
    /// type, "all" for every game and the first sample of each kind, or a share of these: "3/8" is the third of eight.
    [[nodiscard]] static bool Watch(const std::string& which);
};
