#pragma once
#include "life.h"
#include <cstddef>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace engine {

// The macros DESCRIBE, DESCRIBE_RECORD and DESCRIBE_ENUM list the members of a class, a record or an enumeration in a
// table. With these tables, the engine reads data files and JSON, copies objects, and calls the functions that data
// files bind to events. A table has one row (a Member) for each member. All members of the same type share one Kind.

class Routine;
struct Member;

struct Members {
    const Member* _first;
    const Member* _last;
    const Member* begin() const { return _first; }
    const Member* end() const { return _last; }
};

enum class Sort : uint8_t { Bool, Int, Float, Text, TextView, Enum, Record, List, Optional, Ref, File, Event, Own };

/// Describes how members of one type are read, written and copied. All members of that type share one Kind. A comment
/// such as "Enum: value names" says what the field holds if `_sort` is Enum.
struct Kind {
    Sort _sort;
    bool _plain; // a value can be copied byte by byte
    uint32_t _size;
    std::string_view _name{};                  // Ref, Record: class name; Enum: value names; File: endings
    const Kind* _element = nullptr;            // List, Optional: type of an entry; Event: type of its value
    void* (*_resize)(void*, size_t) = nullptr; // List, Optional: sets the length, returns the first element
    size_t (*_count)(const void*) = nullptr;   // List, Optional: returns the length
    Members (*_members)() = nullptr;           // Record: returns its members
    const int64_t* _values = nullptr;          // Enum: the numbers of its values
    /// Calls the type's FromText(), which reads a text such as "#FFC93C". Null if the type has no FromText().
    bool (*_fromText)(void*, std::string_view) = nullptr;
    /// Copies a value that isn't `_plain`. Only set for File and for Own, the Sort of all types that fit no other Sort.
    void (*_copy)(void*, const void*) = nullptr;
    void (*_toText)(const void*, std::string& to) = nullptr; // the reverse of _fromText
};

/// Returns the name of a type, such as "happy_stack::GameManager". The type needs no definition, only a declaration.
template <class T>
constexpr std::string_view NameOf()
{
    constexpr std::string_view full = __PRETTY_FUNCTION__;
    constexpr size_t from = full.find("T = ") + 4;
    constexpr std::string_view name = full.substr(from, full.rfind(']') - from);
    constexpr std::string_view own = "engine::"; // the engine's types are named without their namespace
    return name.starts_with(own) ? name.substr(own.size()) : name;
}

template <class T>
struct KindMaker {
    static constexpr bool Missing = true;
    static constexpr Kind Make()
    {
        static_assert(!std::is_pointer_v<T>, "Members that point to objects or components are Refs");
        static_assert(std::is_pointer_v<T>, "Data files can't hold a member of this type: leave it out of DESCRIBE, or "
                                            "give its type a DESCRIBE_RECORD or DESCRIBE_ENUM");
        return {};
    }
};

template <class T>
concept Describable = !requires { KindMaker<T>::Missing; };

template <class T>
inline constexpr Kind KindOf = KindMaker<T>::Make();

/// Returns a function that calls T::FromText(), or null if T has no such function. Types with a FromText() have a short
/// form in data files, such as "#FFC93C" for a colour.
template <class T>
constexpr auto FromTextOf() -> bool (*)(void*, std::string_view)
{
    if constexpr (requires(T t) { t.FromText(std::string_view()); })
        return [](void* to, std::string_view text) { return static_cast<T*>(to)->FromText(text); };
    else
        return nullptr;
}
template <class T>
constexpr auto ToTextOf() -> void (*)(const void*, std::string&)
{
    if constexpr (requires(const T t) { std::string_view(t.ToText()); })
        return [](const void* from, std::string& to) { to += static_cast<const T*>(from)->ToText(); };
    else
        return nullptr;
}
template <class T>
constexpr auto CopyOf() -> void (*)(void*, const void*)
{
    if constexpr (!std::is_trivially_copyable_v<T>)
        return [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    else
        return nullptr;
}

template <>
struct KindMaker<bool> {
    static constexpr Kind Make() { return {Sort::Bool, true, 1}; }
};
template <class T>
    requires std::is_integral_v<T>
struct KindMaker<T> {
    static constexpr Kind Make() { return {Sort::Int, true, sizeof(T), std::is_signed_v<T> ? "signed" : ""}; }
};
template <class T>
    requires std::is_floating_point_v<T>
struct KindMaker<T> {
    static constexpr Kind Make() { return {Sort::Float, true, sizeof(T)}; }
};
template <>
struct KindMaker<std::string> {
    static constexpr Kind Make() { return {Sort::Text, false, sizeof(std::string)}; }
};
template <>
struct KindMaker<std::string_view> { // only for arguments of functions that data files call, not for members
    static constexpr Kind Make() { return {Sort::TextView, false, sizeof(std::string_view)}; }
};
template <class T>
struct KindMaker<Ref<T>> {
    static constexpr Kind Make() { return {Sort::Ref, false, sizeof(Ref<T>), NameOf<T>()}; }
};

template <class T>
struct KindMaker<std::vector<T>> {
    static_assert(!std::is_same_v<T, bool>, "A list of yes and no: use std::vector<char> or an enumeration");
    static void* Resize(void* list, size_t count)
    {
        auto& items = *static_cast<std::vector<T>*>(list);
        items.resize(count);
        return items.data();
    }
    static size_t Count(const void* list) { return static_cast<const std::vector<T>*>(list)->size(); }
    static constexpr Kind Make()
    {
        return {Sort::List, false, sizeof(std::vector<T>), {}, &KindOf<T>, &Resize, &Count};
    }
};

// For std::optional. The type isn't named here, so that this header needn't include <optional>.
template <class T>
    requires requires(T t) { t.emplace(), t.reset(), t.has_value(); }
struct KindMaker<T> {
    static void* Resize(void* optional, size_t count)
    {
        auto& value = *static_cast<T*>(optional);
        if (!count)
            return value.reset(), nullptr;
        return value ? &*value : &value.emplace();
    }
    static size_t Count(const void* optional) { return static_cast<const T*>(optional)->has_value(); }
    static constexpr Kind Make()
    {
        return {Sort::Optional, false, sizeof(T), {}, &KindOf<typename T::value_type>, &Resize, &Count};
    }
};

template <class T>
    requires std::is_enum_v<T>
struct KindMaker<T> {
    static constexpr Kind Make()
    {
        Kind kind{Sort::Enum, true, sizeof(T), EnumNames(T{})};
        kind._values = EnumValues(T{});
        return kind;
    }
};

template <class T>
Members MembersOf(); // the members of a record and of its base classes

template <class T>
    requires requires { typename T::DescribedRecord; }
struct KindMaker<T> {
    static constexpr Kind Make()
    {
        Kind kind{Sort::Record, false, sizeof(T), NameOf<T>()};
        if constexpr (requires { T::JsonType; }) // the name that JSON files use for this record
            kind._name = T::JsonType;
        kind._members = &MembersOf<T>;
        kind._fromText = FromTextOf<T>();
        kind._toText = ToTextOf<T>();
        return kind;
    }
};

/// For types that stand for a file, such as a picture or a sound. Data files write the file's name. `Endings` lists the
/// endings that the file may have.
template <class T>
    requires requires(T t) { T::Endings, t.FromText(std::string_view()); }
struct KindMaker<T> {
    static constexpr Kind Make()
    {
        Kind kind{Sort::File, std::is_trivially_copyable_v<T>, sizeof(T), T::Endings};
        kind._fromText = FromTextOf<T>();
        kind._toText = ToTextOf<T>();
        kind._copy = CopyOf<T>();
        return kind;
    }
};

/// For all other types with a FromText() function.
template <class T>
    requires(
        requires(T t) { t.FromText(std::string_view()); } && !requires { T::Endings; } &&
        !requires { typename T::DescribedRecord; })
struct KindMaker<T> {
    static constexpr Kind Make()
    {
        Kind kind{Sort::Own, std::is_trivially_copyable_v<T>, sizeof(T)};
        kind._fromText = FromTextOf<T>();
        kind._toText = ToTextOf<T>();
        kind._copy = CopyOf<T>();
        return kind;
    }
};

// ---- operations: functions that data files can call ----

/// The value that is passed to an operation.
struct Argument {
    const Kind* _kind = nullptr;
    const void* _data = nullptr;
};

#pragma GCC diagnostic push
// Safe here: an operation's pointer gets its real type back before the call.
#pragma GCC diagnostic ignored "-Wcast-function-type"
struct Signature {
    const Kind* _argument; // null if the operation takes no argument
    void (*_call)(Living* self, void (Living::*operation)(), const void* argument);
};

void StartBound(Living* owner, Routine routine); // starts a coroutine that a data file has bound to an event

template <class R, class... A>
struct SignatureMaker {
    static_assert(sizeof...(A) <= 1, "An operation that data files call takes one argument at most");
    static void Call(Living* self, void (Living::*operation)(), [[maybe_unused]] const void* argument)
    {
        auto real = reinterpret_cast<R (Living::*)(A...)>(operation);
        if constexpr (requires { typename R::promise_type; })
            StartBound(self, (self->*real)(*static_cast<const std::remove_cvref_t<A>*>(argument)...));
        else
            (self->*real)(*static_cast<const std::remove_cvref_t<A>*>(argument)...);
    }
    static constexpr const Kind* ArgumentKind()
    {
        if constexpr (sizeof...(A) == 1)
            return (&KindOf<std::remove_cvref_t<A>>, ...);
        else
            return nullptr;
    }
    static constexpr Signature _signature{ArgumentKind(), &Call};
};

// ---- rows ----

/// One row of a table: a data member or an operation.
struct Member {
    const char* _name = nullptr;
    const Kind* _kind = nullptr;
    ptrdiff_t _offset = 0; // in bytes, from the start of the Component or of the record
    const Signature* _signature = nullptr;
    void (Living::*_operation)() = nullptr;
};

class Component;

/// Returns the offset in bytes of the base class Component within S. This is 0, unless S lists another base class, such
/// as an interface, before Component.
template <class S>
ptrdiff_t ComponentIn()
{
    if constexpr (std::is_base_of_v<Component, S>) {
        auto* probe = reinterpret_cast<S*>(uintptr_t(4096));
        return reinterpret_cast<char*>(static_cast<Component*>(probe)) - reinterpret_cast<char*>(probe);
    } else
        return 0;
}

template <class S, class C, class M>
    requires(!std::is_function_v<M>)
Member Describe(const char* name, M C::* member)
{
    if constexpr (requires { typename C::DescribedSelf; })
        static_assert(std::is_same_v<S, C>, "This member belongs to a base class that has a DESCRIBE: it goes there");
    M S::* own = member; // converted, because the offset is needed from the start of S, not of its base class C
    ptrdiff_t offset;    // the Itanium ABI stores a pointer to a data member as the member's offset
    static_assert(sizeof own == sizeof offset);
    __builtin_memcpy(&offset, &own, sizeof offset);
    return {name, &KindOf<M>, offset - ComponentIn<S>()};
}

template <class S, class C, class R, class... A>
Member Describe(const char* name, R (C::*operation)(A...))
{
    return {
        name, nullptr, 0, &SignatureMaker<R, A...>::_signature,
        reinterpret_cast<void (Living::*)()>(static_cast<R (Living::*)(A...)>(static_cast<R (S::*)(A...)>(operation)))};
}

template <class S, class C, class R, class... A>
Member Describe(const char* name, R (C::*operation)(A...) const)
{
    return Describe<S>(name, reinterpret_cast<R (C::*)(A...)>(operation));
}
#pragma GCC diagnostic pop

// These macros make one row for each member. A macro can't call itself, so D_PASS makes the compiler read the list
// again and again. Each time, sixteen members become rows: with one at a time, compiling would take longer.
// clang-format off
#define D_ROW(S, ...) __VA_OPT__(::engine::Describe<S>(#__VA_ARGS__, &S::__VA_ARGS__), )
#define D_SIXTEEN(S, a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, ...)                                              \
    D_ROW(S, a) D_ROW(S, b) D_ROW(S, c) D_ROW(S, d) D_ROW(S, e) D_ROW(S, f) D_ROW(S, g) D_ROW(S, h)                     \
    D_ROW(S, i) D_ROW(S, j) D_ROW(S, k) D_ROW(S, l) D_ROW(S, m) D_ROW(S, n) D_ROW(S, o) D_ROW(S, p)                     \
    D_MORE(S, __VA_ARGS__)
#define D_MORE(S, next, ...) D_JOIN(D_MORE_, D_ANY(next))(S, next, __VA_ARGS__)
#define D_ANY(...) __VA_OPT__(1)
#define D_JOIN(a, b) D_JOIN2(a, b)
#define D_JOIN2(a, b) a##b
#define D_MORE_(...)
#define D_MORE_1 D_AGAIN D_PARENS
#define D_AGAIN() D_SIXTEEN
#define D_PARENS ()
#define D_PASS(...) D_PASS4(D_PASS4(D_PASS4(D_PASS4(__VA_ARGS__))))
#define D_PASS4(...) D_PASS1(D_PASS1(D_PASS1(D_PASS1(__VA_ARGS__))))
#define D_PASS1(...) __VA_ARGS__
#define D_EACH(S, ...) D_PASS(D_SIXTEEN(S, __VA_ARGS__, , , , , , , , , , , , , , , , , ))
// clang-format on

/// Makes the rows for the members of a class. The macro also declares DescribedAbove(), a function that is never
/// called: NearestDescribed (below) needs it to find the nearest base class that has rows.
#define DESCRIBE_MEMBERS(Self, ...)                                                                                    \
    template <class D>                                                                                                 \
        requires(!std::is_same_v<D, Self>)                                                                             \
    friend Self* DescribedAbove(const Self*, const D*)                                                                 \
    {                                                                                                                  \
        return nullptr;                                                                                                \
    }                                                                                                                  \
    template <class S>                                                                                                 \
    static ::engine::Members DescribeAs()                                                                              \
    {                                                                                                                  \
        static const ::engine::Member rows[] = {D_EACH(S, __VA_ARGS__)::engine::Member{}};                             \
        return {rows, rows + sizeof rows / sizeof rows[0] - 1};                                                        \
    }

void DescribedAbove(...); // the compiler chooses this one if no base class has a description
template <class S>
using NearestDescribed =
    std::remove_pointer_t<decltype(DescribedAbove(static_cast<const S*>(nullptr), static_cast<const S*>(nullptr)))>;

/// Put this into a record that data files and JSON can hold: DESCRIBE_RECORD(Round, _letter, _choices). If a base class
/// has a DESCRIBE_RECORD, too, its members come before those of the record itself.
#define DESCRIBE_RECORD(Self, ...)                                                                                     \
    using DescribedRecord = Self;                                                                                      \
    DESCRIBE_MEMBERS(Self, __VA_ARGS__)

std::vector<Member> Joined(Members base, ptrdiff_t baseAt, Members own);

template <class T>
Members MembersOf()
{
    static_assert(std::is_same_v<typename T::DescribedRecord, T>, "This record has no DESCRIBE_RECORD of its own");
    using Base = NearestDescribed<T>;
    if constexpr (std::is_void_v<Base>)
        return T::template DescribeAs<T>();
    else {
        auto* probe = reinterpret_cast<T*>(uintptr_t(4096));
        const ptrdiff_t baseAt = reinterpret_cast<char*>(static_cast<Base*>(probe)) - reinterpret_cast<char*>(probe);
        static const std::vector<Member> rows = Joined(MembersOf<Base>(), baseAt, T::template DescribeAs<T>());
        return {rows.data(), rows.data() + rows.size()};
    }
}

/// Put this after an enumeration, so that data files can name its values: DESCRIBE_ENUM(Fill, None, Bar, Circle)
#define DESCRIBE_ENUM(E, ...)                                                                                          \
    constexpr std::string_view EnumNames(E) { return #__VA_ARGS__; }                                                   \
    constexpr const int64_t* EnumValues(E)                                                                             \
    {                                                                                                                  \
        using enum E;                                                                                                  \
        return ::engine::EnumList<int64_t, __VA_ARGS__>::_values;                                                      \
    }
template <class I, auto... V>
struct EnumList {
    static constexpr I _values[] = {I(V)...};
};

}
