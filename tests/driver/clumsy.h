#pragma once
#include "engine/core.h"

namespace school {
class School;
}

/// Taps everything that takes touches, as small, clumsy fingers do. First each thing is tapped once. Then the app is
/// brought to the same place again, and the thing is tapped as small children do: twice, three times, with another
/// finger on Back, or with the whole palm. Three seconds later the outcome must be the same: the screen, its page and
/// buttons, what the child owns, and the school's record.
struct ClumsyChild {
    static void Tap(Point at, int times, float apart); // `apart`: seconds between two taps

    /// `which`: an id or type of a content or game, "avatars" or another of the app's screens, "screens" for all of
    /// these, "all", or a share of all: "3/8" is the third of eight. Returns false if anything differs.
    [[nodiscard]] static bool Run(const school::School& school, const std::string& which);
};
