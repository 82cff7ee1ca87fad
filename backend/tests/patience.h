#pragma once
#include <chrono>

/// `Patience` is the longest time that a test waits before each frame for requests and worker threads to end.
///
/// Some tests check what happens when the school doesn't answer. They set `Patience` to a shorter time, as each frame
/// would otherwise wait 50 ms in vain. Afterwards, they set `Patience` back to `UsualPatience`.
inline constexpr std::chrono::milliseconds UsualPatience{50};
inline std::chrono::milliseconds Patience = UsualPatience;
