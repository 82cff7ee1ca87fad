#pragma once
#include "engine/core.h"
#include <memory>

/// Lets a routine wait until an operation calls its callback. The routine also continues if the callback is destroyed
/// without having been called, for example because the operation was interrupted.
///
///     co_await Done([this](Action then) { PlayFeedback(then); });
inline Routine Done(Function<void(Action)> operation)
{
    // `open` watches an object that only the callback keeps alive. When the callback is called or destroyed, `open`
    // expires, and the wait in the last line ends.
    std::weak_ptr<void> open;
    {
        auto held = std::make_shared<char>();
        open = held;
        operation([held]() mutable { held.reset(); });
    }
    co_await Until([held = &open] { return held->expired(); });
}
