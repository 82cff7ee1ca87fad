#pragma once
#include "needed.h"

namespace engine {

/// Like Needed, but it may also refer to the component's own object. A plain Needed must refer to another object, as
/// the component fills, moves or hides that one separately.
template <class T>
class NeededOrOwn : public Needed<T> {
public:
    using Needed<T>::Needed;
};

template <class T>
struct KindMaker<NeededOrOwn<T>> : MarkedKind<Needed<T>> {};

}
