#pragma once
#include "engine/core.h"

/// Where the data of a film lies whose own address only names it at a service.
struct FilmAddress {
    std::string _address; // empty: it can't be had
    std::string _failure; // why, for the log

    static FilmAddress Failure(std::string_view why) { return {"", std::string(why)}; }
};

using FilmLookUp = Answer<FilmAddress> (*)(std::string url);
