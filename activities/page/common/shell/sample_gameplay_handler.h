#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

/// Makes the objects of a scene, and has its pause panel.
class SampleGameplayHandler final : public Component {
public:
    static inline Ref<SampleGameplayHandler> Handler; // the one made last

    /// A copy at this place of the world, not turned.
    static Object& CreateObject(const Object& original, float x, float y, Object* parent);
    Object& CreateObj(const Object& original, float x, float y, Object* parent); // ... and not scaled
    Ref<Object> tmpObj;                                                          // the latest of CreateObj

    void OpenPausePanel(); // game time stops once the window has grown
    void PauseGame() { Time::Scale = 0; }
    void OnRetrunFromPause();
    void OnQuit() override; // closes the app
    void GoBack();          // to the app's first scene

private:
    void OnCreate() override { Handler = this; }

    Needed<Object> pausePanel, pauseWindow;
    Ref<Job> _pausing;

    DESCRIBE(SampleGameplayHandler, Component, pausePanel, pauseWindow, OpenPausePanel, PauseGame, OnRetrunFromPause,
             OnQuit, GoBack)
};
