#pragma once
#include <string>

namespace school {
class School;
}

/// Tries everything that can happen from outside, such as a lost network or a message, at every place where a child can
/// be. Events and places are tables in tests/events/: add a line for a new one. Afterwards the child must get home by
/// taps alone, nothing may be left of the last screen, and the school must know what was done, and by whom, exactly
/// once.
struct Events {
    /// `which`: an event and a place, such as "killed at lesson" (* stands for anything), or a share of all: "3/8" is
    /// the third of eight. A share leaves out the known faults, which are listed in tests/events/open.txt. The app is
    /// started anew for each event at each place. Returns false if something went wrong, or if nothing has this name.
    [[nodiscard]] static bool Run(const school::School& school, const std::string& which, const std::string& size);
};
