#pragma once
#include <string>

namespace school {
class School;
}

/// Brings a child home after whatever has happened, and on from there, by taps alone.
struct WayHome {
    /// `code`: that of the child whose home it must be, or "-" if nobody is signed in, so that a code has to be typed.
    /// Throws std::runtime_error if something doesn't work, or if anything of an earlier screen is still there.
    static void Go(const school::School& school, const std::string& code);
};
