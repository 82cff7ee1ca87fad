#pragma once
#include "engine/draw/texture.h"
#include "engine/scene/routine.h"

/// The levels' thumbnails: pictures of play, made smaller by helper threads that share their rows.
namespace draw_to_feed::ScreenShotCapture {

Answer<Texture> ScalePoint(Texture picture, int width, int height);
Answer<Texture> ScaleBilinear(Texture picture, int width, int height);

Routine zipAndSave(int level, Texture picture); // as the level's thumbnail

}
