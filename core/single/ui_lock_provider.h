#pragma once
#include "core/single/scene_singleton.h"

/// Decides which component may put something on screen, one at a time. Free while the provider holds the lock itself.
class UILockProvider final : public SceneSingleton<UILockProvider> {
public:
    bool _isLockFree() const { return !_lock || _lock.Get() == this; }
    bool _isLockAcquired(const Component& requestor) const { return _lock.Get() == &requestor; }
    bool AcquireLock(Component& requestor);                   // yes also if it has the lock already
    void PassLock(const Component& requestor, Component& to); // to the provider: the lock is free again
    std::string_view GetLockHolder() const;                   // its class

private:
    Ref<Component> _lock;

    DESCRIBE(UILockProvider, SceneSingleton<UILockProvider>)
};
