#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

/// Makes copies of objects for a scene, and manages the scene's pause panel.
class SampleGameplayHandler final : public Component {
public:
    static inline Ref<SampleGameplayHandler> Handler; // the handler that was made last

    /// Makes a copy of `original` at this position in the world, without rotation.
    static Object& CreateObject(const Object& original, float x, float y, Object* parent);
    /// Like CreateObject, but the copy's scale is 1.
    Object& CreateObj(const Object& original, float x, float y, Object* parent);
    Ref<Object> tmpObj; // the object that CreateObj made last

    void OpenPausePanel(); // opens the panel, then stops game time
    void PauseGame() { Time::Scale = 0; }
    void OnRetrunFromPause();
    void OnQuit() override; // closes the app
    void GoBack();          // restarts the app at its first scene

private:
    void OnCreate() override { Handler = this; }

    Needed<Object> pausePanel, pauseWindow;
    Ref<Job> _pausing;

    DESCRIBE(SampleGameplayHandler, Component, pausePanel, pauseWindow, OpenPausePanel, PauseGame, OnRetrunFromPause,
             OnQuit, GoBack)
};
