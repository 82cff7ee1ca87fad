#pragma once
#include <string>
#include <vector>

/// Faults that anybody would see at a glance, on any screen.
struct Eye {
    /// Texts that leave their card, aren't drawn whole or are too small to read, and cards that cover each other. One
    /// line for each.
    static std::vector<std::string> Faults();
};
