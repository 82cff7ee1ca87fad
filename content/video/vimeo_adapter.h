#pragma once
#include "content/video/film_address.h"

/// Asks Vimeo where the app can fetch a film.
struct VimeoAdapter {
    static Answer<FilmAddress> RequestVideo(std::string url);
    static std::string IdOf(std::string_view url); // the film's id; empty if the address contains none
};
