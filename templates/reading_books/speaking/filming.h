#pragma once
#include "engine/core.h"
#include "engine/draw/pictures/picture_files.h"
#include <memory>

namespace speaking {

/// A film that is being recorded. On the desktop, the film is made from what AddPicture() and AddSound() receive. On a
/// web page, these two functions do nothing: the browser itself records the microphone and the screen, where the
/// camera's picture is shown. An unfinished film leaves no file behind.
class Filming {
public:
    static constexpr int Width = 640, Height = 480; // size of the camera's pictures
    static std::string Ending();                    // returns the extension of the film's file

    static std::unique_ptr<Filming> Begin(const std::string& path);
    virtual ~Filming() = default;

    virtual void AddPicture(PixelBox, double /*seconds*/) {}
    virtual void AddSound(std::vector<int16_t>) {}
    virtual Answer<bool> Finish() = 0; // returns true if the file was written
};

}
