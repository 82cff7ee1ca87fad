#pragma once
#include <chrono>

/// How long a frame of a test waits for requests and worker threads. Set this to less in tests in which answers have to
/// be late.
inline constexpr std::chrono::milliseconds UsualPatience{50};
inline std::chrono::milliseconds Patience = UsualPatience;
