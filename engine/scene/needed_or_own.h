#pragma once
#include "needed.h"

namespace engine {

/// As Needed, for what is often the component's own object. Any other Needed object can't be: it is filled, moved or
/// hidden apart from it.
template <class T>
class NeededOrOwn : public Needed<T> {
public:
    using Needed<T>::Needed;
};

template <class T>
struct KindMaker<NeededOrOwn<T>> : MarkedKind<Needed<T>> {};

}
