#pragma once
#include "engine/core.h"

// These delayed actions never run if `host`, the component that waits, is hidden or destroyed meanwhile. Those of
// Component::After do run while its object is hidden.

inline Routine ExecuteDelayedAction(float delay, Action action)
{
    co_await Seconds(delay);
    action();
}

/// PerformActionWithDelay(*this, 0.5f, [this] { Close(); })
inline void PerformActionWithDelay(Component& host, float delay, Action action)
{
    host.Start(ExecuteDelayedAction(delay, std::move(action)));
}

template <class Wait>
Routine WaitForInstruction(Wait wait, Action action)
{
    co_await wait;
    action();
}

/// PerformActionWithInstruction(*this, EndOfFrame(), [this] { Measure(); })
template <class Wait>
void PerformActionWithInstruction(Component& host, Wait wait, Action action)
{
    host.Start(WaitForInstruction(wait, std::move(action)));
}
