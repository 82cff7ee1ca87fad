#pragma once
#include "texture.h"

namespace engine {

/// The app's only window. If it is invisible, nothing is drawn until somebody asks for a picture of it.
class Window {
public:
    enum class Visible { Yes, No };
    static bool Open(int pixelWidth, int pixelHeight, Visible visible); // false, with an error in the log, on failure
    static void Close();
    static bool IsOpen();
    static bool IsVisible();
    /// Prepares the graphics card for drawing, unless it is ready already. Returns false if that is impossible, for
    /// example because no window is open. The renderer calls this before it uses the card.
    static bool MakeReady();
    /// Changes the size of the window, as a user can do by hand. Only tests call this.
    static void Resize(int pixelWidth, int pixelHeight);

    static void Draw();   // called in every frame; does nothing while nothing has changed
    static void Redraw(); // call this if the window has lost its picture, for example because another window covered it
    static bool Picture(const std::string& path); // saves a picture of the whole screen, as it is now
    static Texture Picture();

    // The next two functions are for a test (build/drive --watch). The test finds out whether a visible window shows
    // something out of date: it compares Shown() with a picture that is drawn from scratch.
    static Texture Shown();        // what the window shows; empty while pictures are still being decoded
    static void DrawFromScratch(); // forgets all that it has drawn, and makes the next picture from scratch
};

/// As long as a HeldPicture exists, the window goes on showing its last picture. Keep one while the next screen is
/// being built.
class HeldPicture {
public:
    HeldPicture() { ++_count; }
    ~HeldPicture() { --_count; }
    HeldPicture(const HeldPicture&) = delete;

private:
    friend class Window;
    inline static int _count = 0;
};

}
