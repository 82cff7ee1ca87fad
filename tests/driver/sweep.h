#pragma once
#include "engine/core.h"

namespace school {
class School;
}

/// Lets a restless child play the sample contents, in the whole app. It finds them by itself: everything that the app
/// can play, except games. Each is opened three times as an item of a lesson: left by Back while it opens, left by Back
/// in the middle, and played to its end. The first sample of each kind is also played on a network that only works for
/// a moment after the app has asked for it. A template that can be a question is then played as one: in the assessment
/// player, and by itself, inside the canvases that assessments give it.
///
/// Faults are: an error in the log, a popup that reports a problem, no way out, more or fewer reports than one, and a
/// school that doesn't know what was reported. So that the child finds the way out, the name of its button must begin
/// with "Back", "Exit", "Quit" or "Leave".
struct Sweep {
    static constexpr const char* Child = "MARYAM000001"; // who must be signed in

    /// `which`: an id, a type, "all", or a share of all: "3/8" is the third of eight. Returns false if something went
    /// wrong, or if there is no such content.
    [[nodiscard]] static bool Run(const school::School& school, const std::string& which);
};
