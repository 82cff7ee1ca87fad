#pragma once
#include "needed.h"

namespace engine {

/// Like Needed, but it may also refer to the component's own object. A plain Needed must refer to another object, which
/// the component can fill, move or hide without changing its own.
template <class T>
class NeededOrOwn : public Needed<T> {
public:
    using Needed<T>::Needed;
};

template <class T>
struct KindMaker<NeededOrOwn<T>> : MarkedKind<Needed<T>> {};

}
