#include "core/single/ui_lock_provider.h"

COMPONENT(UILockProvider);

bool UILockProvider::AcquireLock(Component& requestor)
{
    if (_isLockFree())
        _lock = &requestor;
    return _isLockAcquired(requestor);
}

void UILockProvider::PassLock(const Component& requestor, Component& to)
{
    if (_isLockFree() || _isLockAcquired(requestor))
        _lock = &to;
}

std::string_view UILockProvider::GetLockHolder() const
{
    return _isLockFree() ? "UILockProvider" : _lock->GetType()._name;
}
