#pragma once
#include "core/single/scene_singleton.h"

/// Decides which component may put something on screen, one at a time. The lock is free while the provider holds it
/// itself.
class UILockProvider final : public SceneSingleton<UILockProvider> {
public:
    bool _isLockFree() const { return !_lock || _lock.Get() == this; }
    bool _isLockAcquired(const Component& requestor) const { return _lock.Get() == &requestor; }
    bool AcquireLock(Component& requestor);                   // true also if it has the lock already
    void PassLock(const Component& requestor, Component& to); // passing it to the provider frees it
    std::string_view GetLockHolder() const;                   // the name of its class

private:
    Ref<Component> _lock;

    DESCRIBE(UILockProvider, SceneSingleton<UILockProvider>)
};
