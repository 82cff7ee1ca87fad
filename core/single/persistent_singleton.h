#pragma once
#include "engine/core.h"

/// Base of a component that exists once, for as long as the app runs, such as
/// `class UIManager : public PersistentSingleton<UIManager>`.
/// The first of its type survives scene changes; any later one destroys its own object. In a derived class, OnCreate()
/// must first call PersistentSingleton::OnCreate().
template <class T>
class PersistentSingleton : public Component {
public:
    /// Returns null if the component hasn't been created yet or has been destroyed.
    static Maybe<T> instance() { return Maybe(static_cast<T*>(_registeredInstance.Get())); }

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
