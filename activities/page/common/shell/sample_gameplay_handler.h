#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

/// Creates objects for a scene, and runs its pause panel.
class SampleGameplayHandler final : public Component {
public:
    static inline Ref<SampleGameplayHandler> Handler; // the handler made last

    /// Makes a copy at this position in the world, without rotation.
    static Object& CreateObject(const Object& original, float x, float y, Object* parent);
    Object& CreateObj(const Object& original, float x, float y, Object* parent); // like CreateObject, with scale 1
    Ref<Object> tmpObj;                                                          // what CreateObj made last

    void OpenPausePanel(); // stops game time once the window has grown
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
