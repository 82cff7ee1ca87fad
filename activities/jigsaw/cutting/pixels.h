#pragma once
#include "engine/core.h"
#include "engine/draw/pictures/picture_files.h"

namespace jigsaw {

struct Pixel {
    int _x = 0, _y = 0;
};

/// The four bytes of a pixel: red, green, blue and alpha.
inline uint8_t* At(PixelBox& picture, int x, int y) { return &picture._rgba[(size_t(y) * picture._width + x) * 4]; }
inline const uint8_t* At(const PixelBox& picture, int x, int y)
{
    return &picture._rgba[(size_t(y) * picture._width + x) * 4];
}
inline bool IsInside(const PixelBox& picture, int x, int y)
{
    return x >= 0 && y >= 0 && x < picture._width && y < picture._height;
}

PixelBox ClearPicture(int width, int height);
PixelBox Greyed(PixelBox picture);
PixelBox QuarterTurned(const PixelBox& picture); // what pointed left now points down
/// The distance between the outermost pixels of a black patch, so a single pixel has size 0. If there are several
/// patches, it measures the lowest one.
Pixel SizeOfBlackPatch(const PixelBox& picture);

}
