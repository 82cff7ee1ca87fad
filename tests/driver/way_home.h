#pragma once
#include <string>

namespace school {
class School;
}

/// After whatever has happened, a child wants to go home and on from there. By taps alone.
struct WayHome {
    /// The code of the child who must be there then; "-": nobody, so that it has to be typed. What doesn't work, or is
    /// left of an earlier screen, is thrown as std::runtime_error.
    static void Go(const school::School& school, const std::string& code);
};
