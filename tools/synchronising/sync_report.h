#pragma once
#include "engine/core.h"

/// What the long jobs have reported since the program began, oldest first. It outlives the screen that shows it.
struct SyncReport {
    static void Add(std::string line);
    static const std::vector<std::string>& Lines() { return _lines; }
    static inline Event<> _grown;

private:
    static inline std::vector<std::string> _lines;
};
