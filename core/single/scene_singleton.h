#pragma once
#include "engine/core.h"

/// A web page can embed the app to play single exercises or books (see WebGLPlayer). When the page asks the app to
/// close what is playing, the event `CloseRequests` is raised. In an app that isn't embedded, `CloseRequests` is null.
struct HostPage {
    static Event<>* CloseRequests;
};

/// Base of a component that exists once in a scene and ends with it. A second one in the same scene destroys its own
/// object. In a derived class, OnCreate() must first call SceneSingleton::OnCreate().
template <class T>
class SceneSingleton : public Component {
public:
    static Maybe<T> instance() { return Maybe(static_cast<T*>(_registeredInstance.Get())); }
    virtual void CloseContent() {} // called when the web page around the app asks for it

protected:
    void OnCreate() override
    {
        if (_registeredInstance)
            return Destroy();
        _registeredInstance = this;
        if (HostPage::CloseRequests)
            HostPage::CloseRequests->Add(this, [this] { CloseContent(); }); // until this component is destroyed
    }

private:
    static inline Ref<SceneSingleton> _registeredInstance;

    DESCRIBE(SceneSingleton, Component, CloseContent)
};
