#pragma once
#include "engine/core.h"

/// Where the data of an adaptive film lies. Its own address only names the film at the service.
struct VimeoAnswer {
    std::string _address; // empty: it can't be had
    bool _isOffline = false;
};

struct VimeoAdapter {
    static Answer<VimeoAnswer> RequestVideo(std::string url);
    static std::string IdOf(std::string_view url); // empty if it names no film
};
