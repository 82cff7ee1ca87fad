#pragma once
#include "engine/draw/texture.h"
#include "engine/scene/routine.h"

/// Makes the levels' thumbnails by scaling down pictures of the game. Several threads share the work, each with some
/// rows of the picture.
namespace draw_to_feed::ScreenShotCapture {

Answer<Texture> ScalePoint(Texture picture, int width, int height);
Answer<Texture> ScaleBilinear(Texture picture, int width, int height);

Routine zipAndSave(int level, Texture picture); // saves a smaller copy as the level's thumbnail

}
