#pragma once
#include "engine/core.h"
#include <memory>

/// For routines: waits for an operation that ends with a callback, or that is cut off and forgets it.
///
///     co_await Done([this](Action then) { PlayFeedback(then); });
inline Routine Done(Function<void(Action)> operation)
{
    // Whoever must call back holds it. Called or dropped, nobody holds it any more.
    std::weak_ptr<void> open;
    {
        auto held = std::make_shared<char>();
        open = held;
        operation([held]() mutable { held.reset(); });
    }
    co_await Until([held = &open] { return held->expired(); });
}
