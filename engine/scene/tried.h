#pragma once
#include "routine.h"

namespace engine {

/// Awaits another routine (the step). If the step throws an exception, your routine still goes on. Without `Tried`, the
/// exception would also end your routine, then the routine that awaits yours, and so on. The result is true if the step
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

/// Like TriedStep, but the result is the value that the step returns. If the step fails, the result is T(), such as 0
/// or an empty text.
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

/// Derive a component from HearsFailure if it must know when one of its routines has failed. The engine calls
/// OnRoutineFailed() after an exception has ended a routine that was started with the component's Start().
class HearsFailure {
public:
    virtual ~HearsFailure() = default;
    virtual void OnRoutineFailed() = 0;
};

}
