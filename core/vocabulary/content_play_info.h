#pragma once
#include <string>

/// Tells the statistics where and how a child started a content item. It goes with every request to play one.
struct ContentPlayInfo {
    std::string source; // the screen or list, such as "Games Path"
    std::string type;   // the group in the statistics, such as "Game" or "Freeplay"
    std::string contentId;
};
