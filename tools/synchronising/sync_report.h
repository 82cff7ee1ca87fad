#pragma once
#include "engine/core.h"

/// What publishing and clearing the cache have reported since the program was started, the oldest line first. The lines
/// are kept when the screen that shows them closes.
struct SyncReport {
    static void Add(std::string line);
    static const std::vector<std::string>& Lines() { return _lines; }
    static inline Event<> _grown; // raised when a line was added

private:
    static inline std::vector<std::string> _lines;
};
