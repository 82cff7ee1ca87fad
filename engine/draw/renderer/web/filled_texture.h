#pragma once
#include "engine/draw/texture.h"

namespace engine {

/// Prepares a texture that the browser fills on the graphics card, so that the program itself never has the pixels.
/// Returns the OpenGL name of the texture, which the browser must fill now.
uint32_t NameToFill(Texture& texture, int width, int height);
/// Returns false if nobody has filled the texture yet, or if the graphics card has lost it.
bool IsFilled(const Texture& texture);

}
