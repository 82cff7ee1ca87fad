#pragma once
#include <cstdint>
#include <type_traits>

namespace engine {

[[noreturn]] void ThrowUnset();

/// Holds a function or a lambda, like std::function, but is only as large as a pointer. Copies share the lambda and its
/// captures. You can overwrite or clear a Function while it runs. Calling an empty one throws an exception.
template <class>
class Function;

struct ClosureBase {
    void (*_free)(ClosureBase*);
    uint32_t _uses = 1;
};

template <class R, class... A>
class Function<R(A...)> {
    struct Closure : ClosureBase {
        R (*_call)(Closure*, A...);
    };
    template <class F>
    struct Of : Closure {
        F _f;
        Of(F&& f) : _f(static_cast<F&&>(f))
        {
            this->_free = [](ClosureBase* self) { delete static_cast<Of*>(self); };
            this->_call = [](Closure* self, A... a) -> R { return static_cast<Of*>(self)->_f(static_cast<A&&>(a)...); };
        }
    };

public:
    Function() = default;
    Function(decltype(nullptr)) {}
    template <class F>
        requires(!std::is_same_v<F, Function> && requires(F f, A... a) { f(static_cast<A&&>(a)...); })
    Function(F f) : _closure(new Of<F>(static_cast<F&&>(f)))
    {}
    Function(const Function& other) : _closure(other._closure)
    {
        if (_closure)
            ++_closure->_uses;
    }
    Function(Function&& other) noexcept : _closure(other._closure) { other._closure = nullptr; }
    Function& operator=(Function other) noexcept
    {
        Closure* old = _closure;
        _closure = other._closure;
        other._closure = old;
        return *this;
    }
    ~Function() { Drop(_closure); }

    explicit operator bool() const { return _closure; }
    R operator()(A... a) const
    {
        if (!_closure) [[unlikely]]
            ThrowUnset();
        Function hold(*this); // the call may overwrite *this
        return hold._closure->_call(hold._closure, static_cast<A&&>(a)...);
    }

    static R Call(ClosureBase* closure, A... a)
    {
        auto* c = static_cast<Closure*>(closure);
        return c->_call(c, static_cast<A&&>(a)...);
    }

private:
    static void Drop(Closure* closure)
    {
        if (closure && --closure->_uses == 0)
            closure->_free(closure);
    }
    Closure* _closure = nullptr;
};

using Action = Function<void()>;

/// Writes an error line about the present exception to the log. Call it inside catch (...). For exceptions from hooks,
/// listeners, delays and routines, the engine does this itself.
void LogCaught() noexcept;

}
