#pragma once
#include <cstdint>
#include <string_view>
#include <type_traits>

namespace engine {

/// Identifies an object or component by its place in a table. Places are used again: `_use` is another number each
/// time.
struct LifeId {
    uint32_t _place = 0;
    uint32_t _use = 0;
    bool operator==(const LifeId&) const = default;
};

/// Base of everything that a Ref can point to.
class Living {
public:
    LifeId Id() const { return _id; }
    Living(const Living&) = delete;
    Living& operator=(const Living&) = delete;

protected:
    Living();
    ~Living();

private:
    LifeId _id;
};

/// The table behind every Ref.
struct Lives {
    struct Place {
        Living* _target;
        uint32_t _use;
    };
    static Place* _places; // place 0 is "none" and never used

    static Living* Find(LifeId id)
    {
        const Place& place = _places[id._place];
        return place._use == id._use ? place._target : nullptr;
    }
    static LifeId Take(Living* target);
    static void End(LifeId id); // from now on every Ref to it is empty
    static uint32_t Count();
    static uint32_t PlaceCount(); // highest place so far + 1
};

[[noreturn]] void ThrowNone(std::string_view signature); // __PRETTY_FUNCTION__ of a function of Ref or Maybe

// Interfaces know nothing of Living; object.h finds the component behind them.
template <class T>
T* InterfaceOf(Living* living);
template <class T>
LifeId IdOfInterface(const T* target);

/// What a search found, or nothing. Using an empty Maybe throws, as with a Ref: if something is missing in a data file,
/// only the present call ends, never the app. To keep an object or component longer than the present call, store it as
/// a Ref. Anything else that was found may be kept as a pointer, for as long as it exists.
template <class T>
class Maybe {
public:
    Maybe(decltype(nullptr) = nullptr) {}
    explicit Maybe(T* target) : _target(target) {}
    Maybe& operator=(T* target)
    {
        _target = target;
        return *this;
    }
    operator T*() const { return _target; }
    T* operator->() const { return &**this; }
    T& operator*() const
    {
        if (!_target) [[unlikely]]
            ThrowNone(__PRETTY_FUNCTION__);
        return *_target;
    }

private:
    T* _target = nullptr;
};

/// The only way to keep an object, a component or its interface beyond a call. A Ref is empty once its target is
/// destroyed.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(decltype(nullptr)) {}
    template <class U>
        requires std::is_convertible_v<const U*, const T*>
    Ref(U* target) : _id(target ? IdOf(target) : LifeId{})
    {}
    template <class U>
        requires std::is_convertible_v<const U*, const T*>
    Ref(Maybe<U> target) : Ref(static_cast<U*>(target))
    {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(const Ref<U>& other) : _id(other.Id())
    {}

    T* Get() const
    {
        Living* living = Lives::Find(_id);
        if constexpr (requires { static_cast<T*>(living); })
            return static_cast<T*>(living);
        else
            return InterfaceOf<T>(living);
    }
    explicit operator bool() const { return Lives::Find(_id) != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const
    {
        T* target = Get();
        if (!target) [[unlikely]]
            ThrowNone(__PRETTY_FUNCTION__);
        return *target;
    }
    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    LifeId Id() const { return _id; }

private:
    template <class U>
    static LifeId IdOf(const U* target)
    {
        if constexpr (requires { static_cast<const Living*>(target); })
            return static_cast<const Living*>(target)->Id();
        else
            return IdOfInterface(target);
    }
    LifeId _id;
};

}
