#pragma once
#include "content/video/film_address.h"

/// Finds the adaptive stream of a film.
struct VimeoAdapter {
    static Answer<FilmAddress> RequestVideo(std::string url);
    static std::string IdOf(std::string_view url); // empty if the address names no film
};
