#pragma once
#include "engine/draw/texture.h"

namespace engine {

/// A texture that the browser fills on the graphics card; the program never has its pixels. Gives the GL name to fill
/// now.
uint32_t NameToFill(Texture& texture, int width, int height);
/// No: nobody has yet, or the graphics card has lost it.
bool IsFilled(const Texture& texture);

}
