#pragma once
#include "engine/scene/event.h"

namespace engine {

/// The device's photo gallery. On a desktop it is the user's folder of pictures, or "Gallery" in the data folder if
/// there is no screen.
class Gallery {
public:
    /// Saves a picture, given as the content of its file, for example as "FreeDraw" in "My album" with the ending
    /// "jpg". A name that is taken gets a number. The listener gets the picture's path, or an empty one if it couldn't
    /// be saved.
    static void Save(std::string_view picture, std::string_view name, std::string_view album, std::string_view ending,
                     Function<void(std::string_view)> listener = nullptr);
    static inline Event<std::string_view> Saved;
    /// Returns the folder in which a desktop keeps pictures. Its name depends on the user's language. `list` is the
    /// content of the file in which the desktop lists such folders.
    static std::string FolderIn(std::string_view list, const std::string& home);
};

}
