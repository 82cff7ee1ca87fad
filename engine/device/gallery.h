#pragma once
#include "engine/scene/event.h"

namespace engine {

/// The device's photo gallery. On a desktop it is the user's folder of pictures, or "Gallery" in the data folder if
/// there is no screen.
class Gallery {
public:
    /// Saves a picture in an album, which is a folder of the gallery. `picture` is the content of a picture file,
    /// `ending` its format, such as "jpg". If the name is taken, a number is added to it. The listener gets the path of
    /// the saved picture, or an empty path if saving has failed.
    static void Save(std::string_view picture, std::string_view name, std::string_view album, std::string_view ending,
                     Function<void(std::string_view)> listener = nullptr);
    static inline Event<std::string_view> Saved;
    /// Returns the folder in which a desktop keeps the user's pictures. Its name depends on the user's language, so it
    /// is looked up in `list`, the content of the desktop's file user-dirs.dirs. `home` is the user's home folder.
    static std::string FolderIn(std::string_view list, const std::string& home);
};

}
