#pragma once
#include "engine/core.h"

/// The answer of a film service such as Vimeo: the address from which the app can fetch a film.
struct FilmAddress {
    std::string _address;       // empty if the film isn't available
    std::string _failure;       // why the film isn't available; written to the log
    bool _mayComeLater = false; // true if another try may help

    static FilmAddress Failure(std::string_view why) { return {"", std::string(why)}; }
    static FilmAddress NoAnswer() { return {"", "The service didn't answer", true}; }
};

/// Asks a film service for the film with this web address.
using FilmLookUp = Answer<FilmAddress> (*)(std::string url);
