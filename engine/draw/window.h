#pragma once
#include "texture.h"

namespace engine {

/// The app's only window. An invisible one draws nothing until somebody asks for a picture of it.
class Window {
public:
    enum class Visible { Yes, No };
    static bool Open(int pixelWidth, int pixelHeight, Visible visible); // false, with an error in the log, on failure
    static void Close();
    static bool IsOpen();
    static bool IsVisible();
    static bool MakeReady();                             // called by the renderer before it uses the graphics card
    static void Resize(int pixelWidth, int pixelHeight); // for tests; users resize a visible one by hand

    static void Draw();   // called in every frame; does nothing while nothing has changed
    static void Redraw(); // call it if the shown picture is lost, as after another window covered it
    static bool Picture(const std::string& path); // of the whole screen, as it is now
    static Texture Picture();

    // For a test that compares what a visible window shows, drawn from frame to frame, with a picture made from
    // scratch.
    static Texture Shown();        // empty while it waits for pictures
    static void DrawFromScratch(); // forgets all that it has drawn, and makes the next picture from scratch
};

/// Keep a HeldPicture while the next screen is being built: as long as one exists, the window shows its last picture.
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
