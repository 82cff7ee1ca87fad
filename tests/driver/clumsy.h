#pragma once
#include "engine/core.h"

namespace school {
class School;
}

/// Small, clumsy fingers at everything that takes touches. Each thing is tapped once, and then, in the same place of
/// the same play, as small children do: twice, three times, with the thumb on Back, with the whole palm. What has come
/// of it three seconds later must be the same: the screen, its page and buttons, what the child owns, and the school's
/// record.
struct ClumsyChild {
    static void Tap(Point at, int times, float apart); // seconds; it doesn't look whether anything has changed

    /// Which: an id or type of a content or game, "avatars" or another of the app's screens, "screens" for all of
    /// these, "all", or a share of all such as "3/8".
    [[nodiscard]] static bool Run(const school::School& school, const std::string& which);
};
