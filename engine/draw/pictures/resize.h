#pragma once
#include "engine/draw/texture.h"
#include "picture_files.h"

namespace engine {

// Another number of pixels for the same picture. Smooth both ways; clear pixels leave no dark rim. Needs no window.

PixelBox Resized(const PixelBox& picture, int width, int height);
Texture Resized(const Texture& picture, int width, int height); // an empty one stays empty
/// Keeps its shape. One that fits already is given back as it is.
Texture ShrunkToFit(const Texture& picture, int width, int height);

}
