#pragma once
#include "engine/draw/pictures/picture_files.h"
#include "engine/scene/web/browser.h"

namespace engine {

/// From the FilmPictures of film.js. No: there is no new one.
inline bool TakeFilmPicture(const Js& pictures, PixelBox& picture)
{
    const Js taken = pictures.call<Js>("take");
    if (taken.isNull())
        return false;
    picture = {taken["width"].as<int>(), taken["height"].as<int>(), CopyOf<std::vector<uint8_t>>(taken["data"])};
    return true;
}

}
