#pragma once
#include "engine/draw/texture.h"
#include "picture_files.h"

namespace engine {

// These functions make a picture larger or smaller, smoothly and without dark rims around transparent parts. They need
// no window.

PixelBox Resized(const PixelBox& picture, int width, int height);
Texture Resized(const Texture& picture, int width, int height); // an empty texture stays empty
/// Shrinks a picture until it fits into this size, and keeps its proportions. A picture that fits already is returned
/// as it is.
Texture ShrunkToFit(const Texture& picture, int width, int height);

}
