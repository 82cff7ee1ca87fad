#pragma once
#include <chrono>

/// Before each frame, a test waits until all requests and worker threads have ended, but not longer than `Patience`. If
/// an answer comes late or never, each frame would wait that long in vain, and the test would be slow. Such a test sets
/// `Patience` to less, and back to `UsualPatience` at the end.
inline constexpr std::chrono::milliseconds UsualPatience{50};
inline std::chrono::milliseconds Patience = UsualPatience;
