#pragma once
#include <string>
#include <vector>

/// What anybody would see at a glance, on any screen.
struct Eye {
    /// Texts that leave their card, aren't whole or are too small to read, and cards over each other. One line for
    /// each.
    static std::vector<std::string> Faults();
};
