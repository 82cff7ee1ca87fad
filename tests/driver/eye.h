#pragma once
#include <string>
#include <vector>

/// Finds faults that anybody would see at a glance, on any screen.
struct Eye {
    /// Returns a line for each fault: a text that reaches beyond its card, is partly cut off or is too small to read,
    /// and texts or cards that overlap.
    static std::vector<std::string> Faults();
};
