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

    /// From the moment it begins to close until it is gone. It no longer counts as showing, so nobody speaks through a
    /// popup that is on its way out.
    bool _isLeaving = false;

protected:
    void OnDestroy() override; // derived ones call this too

    Ref<Object> _crossButton;
    Ref<Object> _skipBtn;

    DESCRIBE(ScreenBase, Component, _crossButton, _skipBtn, DestroyGameObject, FadeInGameObject, FadeOutGameObject,
             OnBackButton, OnClickSettings)
};
