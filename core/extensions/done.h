#pragma once
#include "engine/core.h"
#include <memory>

/// Lets a routine wait for an operation that calls a callback at its end. The routine also goes on if the operation is
/// cut off and destroys the callback without calling it.
///
///     co_await Done([this](Action then) { PlayFeedback(then); });
inline Routine Done(Function<void(Action)> operation)
{
    // The callback below owns `held`. When the callback is called or destroyed, `held` is deleted and `open` expires.
    std::weak_ptr<void> open;
    {
        auto held = std::make_shared<char>();
        open = held;
        operation([held]() mutable { held.reset(); });
    }
    co_await Until([held = &open] { return held->expired(); });
}
