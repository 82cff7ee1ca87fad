#pragma once

namespace engine {

/// Knows whether the app is paused, has the focus or is quitting. When one of these changes, or when memory runs low,
/// the engine calls OnPause, OnResume, OnFocus, OnQuit or OnLowMemory of the components whose objects are shown. On
/// phones OnPause may be the last call that the app gets, so save there what must be kept.
class App {
public:
    static void Quit(); // after this frame
    static bool IsQuitting();
    static bool IsPaused();
    static bool HasFocus();

    // The window calls these functions when the operating system reports a change.
    static void SetPaused(bool paused);
    static void SetFocus(bool focus);
    static void TellLowMemory();
    static void End(); // calls OnQuit, then destroys all objects
};

}
