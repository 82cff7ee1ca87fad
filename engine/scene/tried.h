#pragma once
#include "routine.h"

namespace engine {

/// Lets a routine go on if a step that it awaits throws an exception. Without `Tried`, the exception also ends the
/// routine that awaits the step, then the one that awaits that routine, and so on. The result tells whether the step
/// has worked:
///
///     co_await Tried(Cheer());
///     if (!co_await Tried(PlayPage()))
struct TriedStep {
    Routine _step;
    bool _hasWorked = true;
    bool await_ready() const noexcept { return false; }
    template <class P>
    void await_suspend(std::coroutine_handle<P> outer) noexcept
    {
        _step.await_suspend(outer);
        Await(*_step._steps, _hasWorked);
    }
    bool await_resume() const noexcept { return _hasWorked; }

    static void Await(Steps& step, bool& hasWorked) noexcept;
};
inline TriedStep Tried(Routine step) { return {step}; }

/// Like TriedStep, for a step that returns a value. If the step fails, the value is T().
template <class T>
struct TriedAnswer : Answer<T>::Awaiter {
    bool _hasWorked = true;
    template <class P>
    void await_suspend(std::coroutine_handle<P> outer) noexcept
    {
        Answer<T>::Awaiter::await_suspend(outer);
        TriedStep::Await(*this->_steps, _hasWorked);
    }
};
template <class T>
TriedAnswer<T> Tried(Answer<T> answer)
{
    return {{answer._steps}};
}

/// Derive a component from this to be told when an exception has ended a routine that was started on it.
class HearsFailure {
public:
    virtual ~HearsFailure() = default;
    virtual void OnRoutineFailed() = 0;
};

}
