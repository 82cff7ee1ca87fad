#pragma once
#include "engine/core.h"

namespace school {
class School;
}

/// Lets a restless child loose on the sample contents, in the whole app. It finds them by itself: whatever the app can
/// play, but games. Each is opened as an item of a lesson three times: left by Back while it opens, left by Back in the
/// middle, and played through its end. The first sample of each kind is also played on a network that is only there
/// for a moment after the app has asked for it. A template that can be a question is then played as one: in the
/// assessment player, and alone in the layers that assessments give it.
///
/// Wrong is: an error in the log, a popup that tells of trouble, no way out, another number of reports than one, and a
/// school that doesn't know what was reported. To be found, the way out is a button whose name begins with "Back",
/// "Exit", "Quit" or "Leave".
struct Sweep {
    static constexpr const char* Child = "MARYAM000001"; // who must be signed in

    /// Which: an id, a type, "all", or a share of all such as "3/8". No if something went wrong, or there is no such.
    [[nodiscard]] static bool Run(const school::School& school, const std::string& which);
};
