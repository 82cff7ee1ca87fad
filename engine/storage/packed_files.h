#pragma once
#include "engine/scene/object.h"

namespace engine {

/// Downloads files of assets/ before they are needed. Only the web page needs this, as it starts without the files of
/// games and activities. If the app opens a file that hasn't been downloaded yet, the page freezes until the file
/// arrives.
class PackedFiles {
public:
    /// Downloads the packed objects (prefabs in JSON) and files with these names, and shows a progress bar meanwhile.
    /// Also downloads all files that are named in them, and the other files of the same game or activity.
    /// At the end, the listener is called: with true if all files have arrived. If nothing had to be downloaded, this
    /// happens before Fetch() returns. If the owner has been destroyed, the listener isn't called.
    static void Fetch(const Component& owner, const std::vector<std::string>& names, Function<void(bool)> listener);

    /// Returns how many files have arrived after the app had to go on without them. Usually, the page freezes until a
    /// missing file arrives. But while the network doesn't respond, the app goes on without missing pictures and
    /// sounds, and downloads them later.
    static int LateComers();
};

}
