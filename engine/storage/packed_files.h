#pragma once
#include "engine/scene/object.h"

namespace engine {

/// The files of assets/ can always be read at once. But a web page starts without those of games and activities, and
/// stands still for each one that it hasn't fetched before.
class PackedFiles {
public:
    /// Fetches these packed objects and files, all that they name, and the rest of their game's or activity's folder;
    /// a bar shows how far it is. The listener hears whether all came, if the owner still lives. Where all is there, it
    /// is called at once.
    static void Fetch(const Component& owner, const std::vector<std::string>& names, Function<void(bool)> listener);

    /// How many have come that couldn't be read when they were wanted: a page leaves them out as long as the line is
    /// silent.
    static int LateComers();
};

}
