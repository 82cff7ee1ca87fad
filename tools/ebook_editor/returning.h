#pragma once
#include "engine/core.h"
#include <memory>

namespace ebook_editor {

/// Base class of lines and markers. If an author deletes one and then undoes this, a new object is created. The handle
/// of the old object then refers to the new one, so earlier commands for the old object can still be undone.
template <class T>
class Returning {
public:
    using Handle = std::shared_ptr<Ref<T>>;

    const Handle& GetHandle()
    {
        if (!_handle)
            _handle = std::make_shared<Ref<T>>(static_cast<T*>(this));
        return _handle;
    }
    void TakePlaceOf(Handle gone)
    {
        _handle = std::move(gone);
        *_handle = static_cast<T*>(this);
    }

private:
    Handle _handle;
};

}
