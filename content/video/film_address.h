#pragma once
#include "engine/core.h"

/// Where to fetch a film from a film service. The film's own address only tells the service which film is meant.
struct FilmAddress {
    std::string _address; // empty if the film can't be had
    std::string _failure; // why, for the log
    bool _mayComeLater = false;

    static FilmAddress Failure(std::string_view why) { return {"", std::string(why)}; }
    static FilmAddress NoAnswer() { return {"", "The service didn't answer", true}; }
};

using FilmLookUp = Answer<FilmAddress> (*)(std::string url);
