#pragma once
#include "engine/core.h"

/// Where the data of a film lies whose own address only names it at a service.
struct FilmAddress {
    std::string _address; // empty: it can't be had
    std::string _failure; // why, for the log
    bool _mayComeLater = false;

    static FilmAddress Failure(std::string_view why) { return {"", std::string(why)}; }
    static FilmAddress NoAnswer() { return {"", "The service didn't answer", true}; }
};

using FilmLookUp = Answer<FilmAddress> (*)(std::string url);
