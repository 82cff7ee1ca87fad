#pragma once
#include "engine/scene/object.h"

namespace engine {

/// Fetches files of assets/ before they are needed. They can always be read at once, but a web page starts without
/// those of games and activities, and freezes for a moment whenever it opens one that it hasn't fetched before.
class PackedFiles {
public:
    /// Fetches these packed objects (prefabs in JSON) and files, all that they name, and the rest of their game's or
    /// activity's folder, with a progress bar. The listener is told whether everything has come, unless the owner is
    /// gone by then. If everything is there already, it is called at once.
    static void Fetch(const Component& owner, const std::vector<std::string>& names, Function<void(bool)> listener);

    /// How many files have come too late. If a web page needs a file while the network is silent, the page goes on
    /// without the file, and fetches it later.
    static int LateComers();
};

}
