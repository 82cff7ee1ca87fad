#pragma once
#include "engine/core.h"
#include <memory>

/// Waits, in a routine, for an operation that ends with a callback. It also goes on when the operation is cut off and
/// drops the callback.
///
///     co_await Done([this](Action then) { PlayFeedback(then); });
inline Routine Done(Function<void(Action)> operation)
{
    // The callback holds this. Once it has been called or dropped, nobody holds it any more.
    std::weak_ptr<void> open;
    {
        auto held = std::make_shared<char>();
        open = held;
        operation([held]() mutable { held.reset(); });
    }
    co_await Until([held = &open] { return held->expired(); });
}
