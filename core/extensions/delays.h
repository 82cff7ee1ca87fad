#pragma once
#include "engine/core.h"

// PerformActionWithDelay and PerformActionWithInstruction run an action later. If the object of `host` is hidden or
// destroyed before that, the action is never run. Component::After, in contrast, also runs its action while the object
// is hidden.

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
