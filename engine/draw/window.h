#pragma once
#include "texture.h"

namespace engine {

/// The one place that things are drawn to. Without a visible window nothing is drawn until somebody wants to see it.
class Window {
public:
    enum class Visible { Yes, No };
    static bool Open(int pixelWidth, int pixelHeight, Visible visible); // no and an error line if there is none
    static void Close();
    static bool IsOpen();
    static bool IsVisible();
    static bool MakeReady();                             // by the renderer, before it needs the graphics card
    static void Resize(int pixelWidth, int pixelHeight); // of an invisible one; others follow the user

    static void Draw();                           // called in every frame; does nothing while nothing has changed
    static void Renew();                          // what it showed is gone, as after another window lay over it
    static bool Picture(const std::string& path); // of the whole screen, as it is now
    static Texture Picture();

    // For tests. A visible window is drawn from frame to frame; does it still show what there is?
    static Texture Shown(); // none while it waits for pictures
    static void DrawAnew(); // the next picture is made from nothing
};

/// While one lives, the window shows what it showed last: the next thing to see is still being built.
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
