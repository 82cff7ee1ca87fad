#pragma once
#include "describe.h"

namespace engine {

/// A Ref that data files must set. Use it for a component's member if nobody can play without the object that it refers
/// to. A data file that leaves the member out has a mistake, and a bundle (downloaded content) with mistakes isn't
/// played. A list of Needed must have at least one entry.
template <class T>
class Needed : public Ref<T> {
public:
    using Ref<T>::Ref;
    Needed() = default;
    Needed(const Ref<T>& other) : Ref<T>(other) {}
};

/// Makes a copy of the Kind of `Other`, for a type that data files write in the same way. For example, a Needed is
/// written like a Ref. In the copy, `_element` points to the Kind of `Other`. This tells MistakesIn() that data files
/// must set the reference.
template <class Other>
struct MarkedKind {
    static constexpr Kind Make()
    {
        Kind kind = KindOf<Other>;
        kind._element = &KindOf<Other>;
        return kind;
    }
};

template <class T>
struct KindMaker<Needed<T>> : MarkedKind<Ref<T>> {};

}
