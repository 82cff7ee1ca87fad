#pragma once
#include "routine.h"

namespace engine {

/// A step that throws also ends the routine that awaits it, and so on outwards; local objects are released as usual. A
/// routine that can do without the step, or must know whether it worked, tries it:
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

/// A tried step that ends with a value: T() if it has failed.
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

/// A component that hears when a routine that was started on it has failed.
class HearsFailure {
public:
    virtual ~HearsFailure() = default;
    virtual void OnRoutineFailed() = 0;
};

}
