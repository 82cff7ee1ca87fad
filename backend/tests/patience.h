#pragma once
#include <chrono>

/// How long a frame of a test waits for requests and worker threads. Tests that need late answers make this shorter.
inline constexpr std::chrono::milliseconds UsualPatience{50};
inline std::chrono::milliseconds Patience = UsualPatience;
