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

/// Makes the Kind of a Needed. A Kind (describe.h) tells how data files set the members of one type. Data files set a
/// Needed like a Ref, so its Kind is a copy of the Ref's. Only `_element` differs: here it isn't null, and this tells
/// MistakesIn() that data files must set the member. NeededOrOwn gets its Kind in the same way, from that of Needed.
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
