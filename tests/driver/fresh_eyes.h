#pragma once
#include "engine/core.h"

/// Finds changes that the window fails to show. In each frame, the window only redraws what has changed. Twice a
/// second, this check compares the window with a picture that is drawn completely anew. If they differ, an error is
/// logged and both pictures are saved.
struct FreshEyes {
    /// Switches this check on. Call this before the app opens its window. The window is then drawn in memory only, so
    /// the check also works on a computer without a display.
    static void SwitchOn();

    /// Opens contents while the check runs. In each of them, nobody touches the screen at first. Then a restless child
    /// plays. `which` says what to open:
    /// - "MCQ_1": the content with this id
    /// - "MCQ": all contents of this type
    /// - "all": every content with its own bundle, such as a game, and one exercise or video of each type
    /// - "3/8": the third of eight shares of "all"
    [[nodiscard]] static bool Watch(const std::string& which);
};
