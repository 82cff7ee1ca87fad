#pragma once
#include "object.h"
#include <coroutine>

namespace engine {

/// What the engine knows about a routine (a coroutine that can wait for later frames). Routine and Answer (below) both
/// use it.
struct Steps {
    std::coroutine_handle<> _frame;
    /// The component that the routine belongs to. If the component is destroyed, its memory is kept until the routine
    /// has ended, because the routine may still be running.
    Component* _self = nullptr;
    Steps* _outer = nullptr; // the routine that awaits this one
    Job* _job = nullptr;
    Steps* _nextUnstarted = nullptr;
    Steps* _previousUnstarted = nullptr;
    bool _failed = false;

    Steps() { Made(nullptr); }
    template <class C, class... A>
    explicit Steps(const C& self, const A&...)
    {
        if constexpr (std::is_base_of_v<Component, C>)
            Made(const_cast<C*>(&self));
        else
            Made(nullptr);
    }
    ~Steps();
    Steps(const Steps&) = delete;
    void Made(Component* self);

    std::suspend_always initial_suspend() const noexcept { return {}; }
    struct Finish {
        bool await_ready() const noexcept { return false; }
        template <class P>
        void await_suspend(std::coroutine_handle<P> frame) const noexcept
        {
            frame.promise().Finished();
        }
        void await_resume() const noexcept {}
    };
    Finish final_suspend() const noexcept { return {}; }
    void Finished() noexcept;
    void Join(Steps& outer) noexcept;
    void unhandled_exception() noexcept;
};

/// A function that can wait for later frames (a coroutine). This is only a handle: the engine owns the coroutine.
class [[nodiscard]] Routine {
public:
    struct promise_type : Steps {
        using Steps::Steps;
        Routine get_return_object() noexcept
        {
            _frame = std::coroutine_handle<promise_type>::from_promise(*this);
            return {this};
        }
        void return_void() noexcept {}
    };
    Steps* _steps;

    bool await_ready() const noexcept { return false; }
    template <class P>
    void await_suspend(std::coroutine_handle<P> outer) const noexcept
    {
        _steps->Join(outer.promise());
    }
    void await_resume() const noexcept {}
};

/// A routine that returns a value: `const LetterId tapped = co_await _tray->Tapped();`
template <class T>
class [[nodiscard]] Answer {
public:
    struct promise_type : Steps {
        using Steps::Steps;
        T* _to = nullptr; // where to put the value for the routine that awaits it
        Answer get_return_object() noexcept
        {
            _frame = std::coroutine_handle<promise_type>::from_promise(*this);
            return {this};
        }
        template <class U>
        void return_value(U&& value)
        {
            if (_to)
                *_to = static_cast<U&&>(value);
        }
    };
    promise_type* _steps;

    struct Awaiter {
        promise_type* _steps;
        T _result{};
        bool await_ready() const noexcept { return false; }
        template <class P>
        void await_suspend(std::coroutine_handle<P> outer) noexcept
        {
            _steps->_to = &_result;
            _steps->Join(outer.promise());
        }
        T await_resume() { return static_cast<T&&>(_result); }
    };
    Awaiter operator co_await() const { return {_steps}; }
    operator Routine() const { return {_steps}; } // to start it without waiting for the value
};

/// Returns true if a routine may have a parameter of type A. References and string_views are refused, because what they
/// point to may be gone after a wait. Only the first parameter may be a reference, because it is *this if the routine
/// is a member function.
template <class A>
constexpr bool OutlivesWaits(bool isFirst)
{
    using T = std::remove_cvref_t<A>;
    if (!std::is_reference_v<A>)
        return !std::is_same_v<T, std::string_view>;
    const bool isThis = isFirst && std::is_class_v<T> && !std::is_same_v<T, std::string>;
    return isThis && !NameOf<T>().starts_with("(lambda");
}
template <class First, class... A>
constexpr bool AllOutliveWaits()
{
    return OutlivesWaits<First>(true) && (OutlivesWaits<A>(false) && ...);
}

}

template <class First, class... A>
struct std::coroutine_traits<engine::Routine, First, A...> {
    static_assert(engine::AllOutliveWaits<First, A...>(), "Routines take their parameters by value and are no lambdas: "
                                                          "references and captures may be gone after the first wait");
    using promise_type = engine::Routine::promise_type;
};
template <class T, class First, class... A>
struct std::coroutine_traits<engine::Answer<T>, First, A...> : std::coroutine_traits<engine::Routine, First, A...> {
    using promise_type = typename engine::Answer<T>::promise_type;
};

namespace engine {

/// Base of everything that a routine can wait for, such as Seconds and NextFrame.
template <class Self>
struct Wait {
    bool await_ready() const noexcept { return false; }
    template <class P>
    void await_suspend(std::coroutine_handle<P> frame) const noexcept
    {
        static_cast<const Self*>(this)->Begin(frame.promise());
    }
    void await_resume() const noexcept {}
};

struct Seconds : Wait<Seconds> {
    explicit Seconds(float seconds) : _seconds(seconds) {}
    void Begin(Steps& steps) const noexcept;
    float _seconds;
};
/// Like Seconds, but counts real time, which also passes while game time stands still.
struct RealSeconds : Wait<RealSeconds> {
    explicit RealSeconds(float seconds) : _seconds(seconds) {}
    void Begin(Steps& steps) const noexcept;
    float _seconds;
    mutable double _until = 0;
};
struct NextFrame : Wait<NextFrame> {
    void Begin(Steps& steps) const noexcept;
};
struct PhysicsStep : Wait<PhysicsStep> {
    void Begin(Steps& steps) const noexcept;
};
struct EndOfFrame : Wait<EndOfFrame> {
    void Begin(Steps& steps) const noexcept;
};

void WaitUntil(Steps& steps, const void* test, bool (*call)(const void*)) noexcept;

template <class F>
struct Until : Wait<Until<F>> {
    static_assert(std::is_trivially_copyable_v<F>, "Capture this, a Ref or a number; hold anything else in a local");
    explicit Until(F test) : _test(test) {}
    void Begin(Steps& steps) const noexcept
    {
        WaitUntil(steps, &_test, [](const void* test) { return bool((*static_cast<const F*>(test))()); });
    }
    F _test;
};

}
