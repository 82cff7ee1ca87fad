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

/// Copies the Kind (describe.h) of the type `Other`, and marks the copy by setting `_element`, which a Ref doesn't use.
/// MistakesIn() looks for this mark: data files must set all members whose Kind has it.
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
