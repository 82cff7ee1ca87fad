#pragma once
#include <chrono>

/// How long a frame of a test waits for requests and workers. Tests shorten it to see answers come late.
inline constexpr std::chrono::milliseconds UsualPatience{50};
inline std::chrono::milliseconds Patience = UsualPatience;
