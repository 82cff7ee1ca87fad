#pragma once
#include "describe.h"

namespace engine {

/// As a member: a Ref without which no child can play. A data file that leaves it out has a mistake, and a bundle with
/// mistakes isn't begun. A list of these has at least one.
template <class T>
class Needed : public Ref<T> {
public:
    using Ref<T>::Ref;
    Needed() = default;
    Needed(const Ref<T>& other) : Ref<T>(other) {}
};

/// The kind of a member that is filled as an Other is, but that the check tells apart.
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
