#pragma once
#include "engine/draw/texture.h"
#include "picture_files.h"

namespace engine {

// Makes a picture larger or smaller, smoothly. Clear pixels leave no dark rim. Needs no window.

PixelBox Resized(const PixelBox& picture, int width, int height);
Texture Resized(const Texture& picture, int width, int height); // an empty one stays empty
/// Shrinks a picture in its proportions until it fits. One that fits already is returned as it is.
Texture ShrunkToFit(const Texture& picture, int width, int height);

}
