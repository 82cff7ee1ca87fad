#pragma once

/// A window is drawn from frame to frame, and only what has changed is made again. Whoever looks with fresh eyes, twice
/// a second, sees whether that still is what there is: an error in the log, and both pictures, if not.
struct FreshEyes {
    static void Open(); // before the window, which needs no display
};
