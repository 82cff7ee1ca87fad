#pragma once
#include <cstdint>
#include <string_view>
#include <type_traits>

namespace engine {

/// Identifies an object or component by its place in a table (Lives). When an object is destroyed, a new one may get
/// its place. `_use` counts how often this has happened, so that an old id never finds the new object.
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

/// The table in which each Ref looks up its target.
struct Lives {
    struct Place {
        Living* _target;
        uint32_t _use;
    };
    static Place* _places; // place 0 stands for "none", and is never given to an object

    static Living* Find(LifeId id)
    {
        const Place& place = _places[id._place];
        return place._use == id._use ? place._target : nullptr;
    }
    static LifeId Take(Living* target);
    static void End(LifeId id); // frees the place: from now on, every Ref to its target is empty
    static uint32_t Count();
    static uint32_t PlaceCount(); // number of places in the table, free ones too
};

/// Throws the exception for an empty Ref or Maybe. `signature` is the __PRETTY_FUNCTION__ of the calling function: the
/// error text takes the target's type from it.
[[noreturn]] void ThrowNone(std::string_view signature);

// A Ref can also point to an interface of a component. Interfaces don't derive from Living, so the Ref needs these two
// functions to get from the component to its interface and back. object.h defines them.
template <class T>
T* InterfaceOf(Living* living);
template <class T>
LifeId IdOfInterface(const T* target);

/// The result of a search: a pointer to what was found, or nothing. Using an empty Maybe or Ref throws an exception.
/// The engine catches it and ends only the present call, such as one call of a component's OnFrame. The app goes on,
/// even if a data file lacks something.
///
/// To keep an object or component longer than the present call, store it as a Ref. A search can also find a record,
/// which is a plain struct. You can keep a Maybe of a record for as long as the record exists.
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

/// Points to an object, a component or an interface of a component, and becomes empty when its target is destroyed.
/// Always use a Ref to keep one of these longer than the present call.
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
