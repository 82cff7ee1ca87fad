#pragma once
#include "engine/draw/texture.h"
#include "engine/scene/routine.h"

/// Makes the levels' thumbnails: helper threads scale down pictures of play, each of them some of the rows.
namespace draw_to_feed::ScreenShotCapture {

Answer<Texture> ScalePoint(Texture picture, int width, int height);
Answer<Texture> ScaleBilinear(Texture picture, int width, int height);

Routine zipAndSave(int level, Texture picture); // as the level's thumbnail

}
