#pragma once
#include "engine/core.h"

/// Messages for the author about publishing and about clearing the cache, since the program was started. The oldest
/// message comes first. The messages are kept when the screen that shows them closes.
struct SyncReport {
    static void Add(std::string line);
    static const std::vector<std::string>& Lines() { return _lines; }
    static inline Event<> _grown; // raised when a line was added

private:
    static inline std::vector<std::string> _lines;
};
