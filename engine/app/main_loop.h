#pragma once

namespace engine {

/// Opens and closes the app, and runs its frames. The test driver (tests/driver/) runs the frames by a clock of its
/// own.
class MainLoop {
public:
    static inline const char* Title = ""; // of the window, on a desktop

    /// Returns false if a visible window was wanted and can't be shown.
    static bool Open(int pixelWidth, int pixelHeight, bool visible);
    /// Runs frames until the app quits, at most 60 a second. On a web page it returns at once, and the browser runs the
    /// frames.
    static void Run();
    static void SetPaused(bool paused); // call with true when another app comes to the front
    /// On a desktop: whether the app pauses while its window is minimised. The content makers' tools set this to false,
    /// so that they can go on working.
    static inline bool PausesMinimised = true;
    static void Close();
};

}
