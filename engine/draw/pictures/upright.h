#pragma once
#include "picture_files.h"
#include <cstddef>

namespace engine {

/// How a camera was held. Phones store what the chip saw, and beside it how to turn that.
struct Held {
    bool _onItsSide = false; // rows become columns, and then
    bool _mirrorsAcross = false;
    bool _mirrorsUpDown = false;

    /// The numbers 1 to 8 that photos have for it.
    static Held ByNumber(int number);
    static Held InJpeg(std::string_view bytes);
    bool IsUpright() const { return !_onItsSide && !_mirrorsAcross && !_mirrorsUpDown; }
};

/// `top` is the first pixel of the highest row, `row` the bytes from there to the next lower one.
PixelBox Upright(const uint8_t* top, ptrdiff_t row, int width, int height, Held held);

}
