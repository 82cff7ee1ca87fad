#pragma once
#include <string>

/// Where a play came from. Travels with every request to play.
struct ContentPlayInfo {
    std::string source; // screen or list
    std::string type;   // kind of play
    std::string contentId;
};
