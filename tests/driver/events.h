#pragma once
#include <string>

namespace school {
class School;
}

/// Every event from outside at every place where a child can be. Places and events are two tables in tests/events/, in
/// which a line is added. Afterwards the child goes home by taps alone, nothing is left of the last screen, and the
/// school knows what was done, by whom, and once.
struct Events {
    /// Which: "killed at lesson" (* stands for anything), or a share of all that should pass, such as 3/8. Each has an
    /// app of its own. No if something went wrong, or there is no such.
    [[nodiscard]] static bool Run(const school::School& school, const std::string& which, const std::string& size);
};
