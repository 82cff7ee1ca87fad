#pragma once
#include "engine/core.h"

/// How the page that hosts the web build asks to close what is playing. None where no page hosts the app.
/// The page's player puts its event here while it lives.
struct HostPage {
    static Event<>* CloseRequests;
};

/// Base of what exists once in a scene and goes with it. A second one in the same scene removes its object.
/// Who needs an OnCreate of its own calls the base's first.
template <class T>
class SceneSingleton : public Component {
public:
    static Maybe<T> instance() { return Maybe(static_cast<T*>(_registeredInstance.Get())); }
    virtual void CloseContent() {} // the hosting page asks for it

protected:
    void OnCreate() override
    {
        if (_registeredInstance)
            return Destroy();
        _registeredInstance = this;
        if (HostPage::CloseRequests)
            HostPage::CloseRequests->Add(this, [this] { CloseContent(); }); // ends with this component
    }

private:
    static inline Ref<SceneSingleton> _registeredInstance;

    DESCRIBE(SceneSingleton, Component, CloseContent)
};
