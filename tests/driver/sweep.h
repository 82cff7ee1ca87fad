#pragma once
#include "engine/core.h"

namespace school {
class School;
}

/// Plays the sample contents as a restless child would. Games are left out. The child opens each content three times:
/// - The first time, the child taps Back while the content opens.
/// - The second time, the child taps Back after a few seconds.
/// - The third time, the child stays to the end.
///
/// Assessments have no Back button, so the child opens them only once and stays to the end. Some contents are also
/// played with a network that keeps failing, or as questions of an assessment.
///
/// These are faults:
/// - The log has an error, or a popup reports a problem.
/// - The child can't leave. The test looks for a button whose name begins with "Back", "Exit", "Quit" or "Leave".
/// - The content reports no result to the app, or more than one.
/// - The school hasn't recorded a content that the child has finished, or has recorded one that the child has left.
struct Sweep {
    static constexpr const char* Child = "MARYAM000001"; // who must be signed in

    /// `which`: an id, a type, "all", or a share of all: "3/8" is the third of eight. Returns false if something went
    /// wrong, or if there is no such content.
    [[nodiscard]] static bool Run(const school::School& school, const std::string& which);
};
