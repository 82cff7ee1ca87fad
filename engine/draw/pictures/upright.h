#pragma once
#include "picture_files.h"
#include <cstddef>

namespace engine {

/// How the camera was held when a photo was taken. Phones store the photo as the camera's chip saw it, and note in the
/// file how to turn it upright.
struct CameraPose {
    bool _onItsSide = false; // the photo lies on its side: exchange rows and columns before any mirroring
    bool _mirrorsAcross = false;
    bool _mirrorsUpDown = false;

    /// `number` is the orientation that a photo's file stores, from 1 to 8.
    static CameraPose ByNumber(int number);
    static CameraPose InJpeg(std::string_view bytes);
    bool IsUpright() const { return !_onItsSide && !_mirrorsAcross && !_mirrorsUpDown; }
};

/// Returns the picture, turned upright. `top` points to the first pixel of the highest row. `row` is the number of
/// bytes from there to the next lower row.
PixelBox Upright(const uint8_t* top, ptrdiff_t row, int width, int height, CameraPose pose);

}
