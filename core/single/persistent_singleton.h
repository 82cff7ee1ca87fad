#pragma once
#include "engine/core.h"

/// Base of what exists once and lives for the whole run: class UIManager : public PersistentSingleton<UIManager>.
/// The first of its type wins and survives scene changes; the object of a later one goes at the end of its frame.
/// Who needs an OnCreate of its own calls the base's first.
template <class T>
class PersistentSingleton : public Component {
public:
    static Maybe<T> instance()
    {
        return Maybe(static_cast<T*>(_registeredInstance.Get()));
    } // none before the first, or once it is gone

protected:
    void OnCreate() override
    {
        if (_registeredInstance)
            return Destroy();
        _registeredInstance = this;
        Owner().SurviveScenes();
    }

private:
    static inline Ref<PersistentSingleton> _registeredInstance;

    DESCRIBE(PersistentSingleton, Component)
};
