#pragma once
#include "engine/core.h"

namespace school {
class School;
}

/// Tests whether the clumsy taps of small children do the same as a single tap. Everything that takes touches is first
/// tapped once. Then the app is brought to the same place again, and the same thing is tapped in a clumsy way: two or
/// three times in a row, or with the whole palm, or while another finger touches Back. Three seconds later, everything
/// must be as after the single tap: the screen, its page and buttons, what the child owns, and the school's record.
struct ClumsyChild {
    static void Tap(Point at, int times, float apart); // `apart`: seconds between two taps

    /// Returns false if anything differs. `which` says what to test:
    /// - "MCQ_1": the content or game with this id
    /// - "MCQ": all contents of this type
    /// - "home", "library", "games" or "avatars": this screen of the app
    /// - "screens": these four screens
    /// - "all": these four screens, every game, and one content of each type
    /// - "3/8": the third of eight shares of "all"
    [[nodiscard]] static bool Run(const school::School& school, const std::string& which);
};
