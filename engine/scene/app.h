#pragma once

namespace engine {

/// Whether the app is paused, has the focus or is quitting. The window reports changes here, and components are told in
/// OnPause, OnResume, OnFocus, OnQuit and OnLowMemory. On phones OnPause may be the last of them, so save there what
/// must be kept.
class App {
public:
    static void Quit(); // after this frame
    static bool IsQuitting();
    static bool IsPaused();
    static bool HasFocus();

    // The window calls these when the device tells it something.
    static void SetPaused(bool paused);
    static void SetFocus(bool focus);
    static void TellLowMemory();
    static void End(); // calls OnQuit of all components, then destroys everything
};

}
