#pragma once
#include "engine/scene/describe.h"
#include <utility>

namespace engine {

/// The name that a record's "$type" gives: its own `JsonType`, or its class name without namespace.
template <class T>
constexpr std::string_view JsonTypeOf()
{
    if constexpr (requires { T::JsonType; })
        return T::JsonType;
    else {
        constexpr std::string_view name = NameOf<T>();
        return name.substr(name.rfind(':') + 1);
    }
}

/// Holds a record of one of several types, or nothing. For example, OneOf<Goal, ReachScore, CollectBlocks> holds a
/// ReachScore or a CollectBlocks. Goal is their base class. In JSON, the member "$type" names the record's type.
template <class Base, class... Kinds>
class OneOf {
public:
    OneOf() = default;
    template <class T>
        requires(std::is_same_v<T, Kinds> || ...)
    OneOf(T value) : _which(PlaceOf<T>()), _value(new T(std::move(value)))
    {}
    OneOf(const OneOf& other) : _which(other._which)
    {
        if (other._value)
            _value = Row()._copy(other._value);
    }
    OneOf(OneOf&& other) noexcept : _which(other._which), _value(std::exchange(other._value, nullptr)) {}
    OneOf& operator=(OneOf other) noexcept
    {
        std::swap(_which, other._which);
        std::swap(_value, other._value);
        return *this;
    }
    ~OneOf() { Clear(); }

    explicit operator bool() const { return _value; }
    Base* Get() const { return _value ? Row()._base(_value) : nullptr; }
    Base* operator->() const { return Get(); }
    Base& operator*() const { return *Get(); }
    template <class T>
    T* As() const // none if it is of another kind
    {
        return _value && _which == PlaceOf<T>() ? static_cast<T*>(_value) : nullptr;
    }
    void Clear()
    {
        if (_value)
            Row()._free(std::exchange(_value, nullptr));
    }

private:
    friend KindMaker<OneOf>;
    struct Operations {
        void* (*_make)();
        void* (*_copy)(const void*);
        void (*_free)(void*);
        Base* (*_base)(void*);
    };
    template <class T>
    static constexpr Operations For{[]() -> void* { return new T; },
                                    [](const void* from) -> void* { return new T(*static_cast<const T*>(from)); },
                                    [](void* value) { delete static_cast<T*>(value); },
                                    [](void* value) -> Base* { return static_cast<T*>(value); }};
    static constexpr Operations Rows[] = {For<Kinds>...};
    const Operations& Row() const { return Rows[_which]; }

    template <class T>
    static constexpr uint32_t PlaceOf()
    {
        uint32_t place = 0;
        (void)((std::is_same_v<T, Kinds> || (++place, false)) || ...);
        return place;
    }

    uint32_t _which = 0;
    void* _value = nullptr;
};

template <class Base, class... Kinds>
struct KindMaker<OneOf<Base, Kinds...>> {
    using Holder = OneOf<Base, Kinds...>;
    template <class T>
    static constexpr Kind Named()
    {
        Kind kind = KindMaker<T>::Make();
        kind._name = JsonTypeOf<T>();
        return kind;
    }
    static constexpr Kind Records[] = {Named<Kinds>()..., Kind{}};

    /// Makes sure that the holder has a record of the given type, and returns the record. `kind` is 1 for the first
    /// type in `Kinds`, and 0 for no record. The name Resize comes from Kind::_resize, which also sets the length of
    /// lists.
    static void* Resize(void* holder, size_t kind)
    {
        auto& self = *static_cast<Holder*>(holder);
        if (kind != Count(holder)) {
            self.Clear();
            self._which = uint32_t(kind ? kind - 1 : 0);
            self._value = kind ? self.Row()._make() : nullptr;
        }
        return self._value;
    }
    static size_t Count(const void* holder)
    {
        const auto& self = *static_cast<const Holder*>(holder);
        return self._value ? self._which + 1 : 0;
    }
    static constexpr Kind Make()
    {
        Kind kind{Sort::Own, false, sizeof(Holder), "", Records, &Resize, &Count};
        kind._copy = CopyOf<Holder>();
        return kind;
    }
};

}
