#pragma once
#include "engine/core.h"

struct ContentMetadata;
namespace school {
class School;
}

/// The short way to any content of the sample school.
struct SamplePlay {
    static bool CanBePlayed(const ContentMetadata& content);
    /// Id and kind of all that the app can play, one a line.
    static std::string Contents(const school::School& school);

    /// Opens it for the child who is signed in: assigned work as from the home, a game as from its path, all else as
    /// from the library. Returns when it has loaded; what doesn't work is thrown as std::runtime_error.
    static void Open(const std::string& contentId, Action onTap = [] {}); // the tap on its card
};
