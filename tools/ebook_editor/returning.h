#pragma once
#include "engine/core.h"
#include <memory>

namespace ebook_editor {

/// Base class of lines and markers. When an author undoes a deletion, the editor creates a new object in place of the
/// deleted one. Earlier commands still have the deleted object's handle. TakePlaceOf() makes this handle refer to the
/// new object, so that the earlier commands can be undone, too.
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
