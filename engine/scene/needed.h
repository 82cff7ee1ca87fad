#pragma once
#include "describe.h"

namespace engine {

/// The type of a component's member that refers to something without which no child can play. A data file that leaves
/// this member out has a mistake, and a bundle (downloaded content) with mistakes isn't played. A list of Needed must
/// have at least one entry.
template <class T>
class Needed : public Ref<T> {
public:
    using Ref<T>::Ref;
    Needed() = default;
    Needed(const Ref<T>& other) : Ref<T>(other) {}
};

/// Describes a member type that data files write in the same way as `Other`. The check for mistakes can still tell the
/// two types apart.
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
