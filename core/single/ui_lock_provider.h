#pragma once
#include "core/single/scene_singleton.h"

/// Holds the lock that a component needs to put something on screen, so that only one component does so at a time. To
/// give the lock back, the component passes it to this provider. So if the provider has the lock, the lock is free.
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
