#pragma once
#include "needed.h"

namespace engine {

/// Like Needed, but it may also refer to the object that the component itself belongs to. With a plain Needed, that is
/// a mistake in the data file.
template <class T>
class NeededOrOwn : public Needed<T> {
public:
    using Needed<T>::Needed;
};

template <class T>
struct KindMaker<NeededOrOwn<T>> : MarkedKind<Needed<T>> {};

}
