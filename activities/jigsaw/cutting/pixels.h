#pragma once
#include "engine/core.h"
#include "engine/draw/pictures/picture_files.h"

namespace jigsaw {

struct Pixel {
    int _x = 0, _y = 0;
};

/// Returns the four bytes of a pixel: red, green, blue and alpha.
inline uint8_t* At(PixelBox& picture, int x, int y) { return &picture._rgba[(size_t(y) * picture._width + x) * 4]; }
inline const uint8_t* At(const PixelBox& picture, int x, int y)
{
    return &picture._rgba[(size_t(y) * picture._width + x) * 4];
}
inline bool IsInside(const PixelBox& picture, int x, int y)
{
    return x >= 0 && y >= 0 && x < picture._width && y < picture._height;
}

PixelBox ClearPicture(int width, int height); // returns a transparent picture
PixelBox Greyed(PixelBox picture);
PixelBox QuarterTurned(const PixelBox& picture); // turns the picture so that its left side becomes the lower side
/// Returns the width and height of the black patch in the picture, each minus 1. The patch is the tab of a puzzle
/// piece, and puzzle files store its size like this. If there are several patches, only the lowest patch is measured.
Pixel SizeOfBlackPatch(const PixelBox& picture);

}
