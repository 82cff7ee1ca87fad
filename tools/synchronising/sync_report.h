#pragma once
#include "engine/core.h"

/// Messages that tell the author how publishing and clearing the cache went. The oldest message comes first. All
/// messages are kept until the program ends, even if the author closes the screen that shows them.
struct SyncReport {
    static void Add(std::string line);
    static const std::vector<std::string>& Lines() { return _lines; }
    static inline Event<> _grown; // raised when a line was added

private:
    static inline std::vector<std::string> _lines;
};
