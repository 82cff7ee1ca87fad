#pragma once
#include "picture_files.h"
#include <cstddef>

namespace engine {

/// How a camera was held. Phones store a photo as the camera's chip saw it, and note in the file how to turn it
/// upright.
struct Held {
    bool _onItsSide = false; // rows become columns, before the picture is mirrored
    bool _mirrorsAcross = false;
    bool _mirrorsUpDown = false;

    /// From the orientation that photos store as a number from 1 to 8.
    static Held ByNumber(int number);
    static Held InJpeg(std::string_view bytes);
    bool IsUpright() const { return !_onItsSide && !_mirrorsAcross && !_mirrorsUpDown; }
};

/// `top` is the first pixel of the highest row, `row` the bytes from there to the next lower one.
PixelBox Upright(const uint8_t* top, ptrdiff_t row, int width, int height, Held held);

}
