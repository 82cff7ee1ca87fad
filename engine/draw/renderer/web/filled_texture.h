#pragma once
#include "engine/draw/texture.h"

namespace engine {

/// Prepares a texture that the browser fills on the graphics card, so that the program never has its pixels. Returns
/// the GL name that the browser has to fill now.
uint32_t NameToFill(Texture& texture, int width, int height);
/// False if nobody has filled it yet, or the graphics card has lost it.
bool IsFilled(const Texture& texture);

}
