#pragma once
#include "engine/core.h"

/// Base of everything that the UI manager puts over a scene: loading pictures, headers, popups.
class ScreenBase : public Component {
public:
    Action _destroyListener;
    Action _backButtonListener;
    Action _settingsButtonListener;

    virtual void DestroyGameObject();
    virtual void FadeInGameObject() {}
    virtual void FadeOutGameObject() {}
    virtual void OnBackButton();
    void OnClickSettings();

    /// True as soon as this screen begins to close. From then on, UIManager doesn't find it any more. Otherwise, a new
    /// message could be put into a popup that is about to disappear.
    bool _isLeaving = false;

protected:
    void OnDestroy() override; // a derived class that has its own OnDestroy must call this, too

    Ref<Object> _crossButton;
    Ref<Object> _skipBtn;

    DESCRIBE(ScreenBase, Component, _crossButton, _skipBtn, DestroyGameObject, FadeInGameObject, FadeOutGameObject,
             OnBackButton, OnClickSettings)
};
