#pragma once
#include <string>

namespace school {
class School;
}

/// Brings a child back to the home screen by taps alone, whatever has happened before. Then opens the first card, to
/// see whether the child can go on.
struct WayHome {
    /// `code`: the code of the child whose home screen must appear. If nobody is signed in, pass "-": a sample child
    /// then signs in first.
    /// Throws std::runtime_error if something doesn't work, or if anything of an earlier screen is still there.
    static void Go(const school::School& school, const std::string& code);
};
