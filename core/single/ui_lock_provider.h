#pragma once
#include "core/single/scene_singleton.h"

/// Lends a lock to a component that wants to put something on screen. No other component can get the lock meanwhile. To
/// give the lock back, the component passes it to this provider.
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
