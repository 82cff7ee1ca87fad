#pragma once
#include "engine/core.h"
#include <memory>

namespace ebook_editor {

/// Base class of lines and markers, which can return after they were deleted. Undoing a deletion creates a new object,
/// and the old one's handle then leads to the new one. So earlier commands for the old object can still be undone.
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
