#pragma once
#include "engine/core.h"
#include <memory>

namespace ebook_editor {

/// Undo makes a new line or marker where one was deleted. What was done to the old one can still be taken back, because
/// commands keep a handle, and that leads to the new one from then on.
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
