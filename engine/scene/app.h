#pragma once

namespace engine {

/// The app as the device sees it. The window reports here; components hear of it in OnPause, OnResume, OnFocus, OnQuit
/// and OnLowMemory. On phones the pause may be the last thing they hear: what must be kept is saved there.
class App {
public:
    static void Quit(); // after this frame
    static bool IsQuitting();
    static bool IsPaused();
    static bool HasFocus();

    // what the device tells
    static void SetPaused(bool paused);
    static void SetFocus(bool focus);
    static void TellLowMemory();
    static void End(); // OnQuit for all, then everything is destroyed
};

}
