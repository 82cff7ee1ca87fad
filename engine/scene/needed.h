#pragma once
#include "describe.h"

namespace engine {

/// For members: a Ref without which no child can play. A data file that leaves it out has a mistake, and a bundle
/// (downloaded content) with mistakes isn't played. A list of these must have at least one.
template <class T>
class Needed : public Ref<T> {
public:
    using Ref<T>::Ref;
    Needed() = default;
    Needed(const Ref<T>& other) : Ref<T>(other) {}
};

/// Describes a member type that is written in data files like `Other`, while the check for mistakes can tell the two
/// apart.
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
