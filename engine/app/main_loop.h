#pragma once

namespace engine {

/// The app as a whole. The driver uses the same steps with a clock of its own.
class MainLoop {
public:
    static inline const char* Title = ""; // of the window, on a desktop

    /// No and a clear line if a window was wanted and there is none.
    static bool Open(int pixelWidth, int pixelHeight, bool visible);
    /// Until the app quits; at most 60 frames a second. On a web page it returns at once, and the browser calls them.
    static void Run();
    static void SetPaused(bool paused);        // another app comes to the front
    static inline bool PausesMinimised = true; // on a desktop; tools finish long work meanwhile
    static void Close();
};

}
