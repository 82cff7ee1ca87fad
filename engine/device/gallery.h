#pragma once
#include "engine/scene/event.h"

namespace engine {

/// The device's photo gallery. On a desktop it is the user's folder of pictures, without a screen "Gallery" in the data
/// folder.
class Gallery {
public:
    /// "FreeDraw", "My album", "jpg". A name that is taken gets a number. The listener hears where the picture is, or
    /// nothing if it couldn't be saved.
    static void Save(std::string_view picture, std::string_view name, std::string_view album, std::string_view ending,
                     Function<void(std::string_view)> listener = nullptr);
    static inline Event<std::string_view> Saved;
    /// Where desktops keep pictures: they list their folders in a file, by names in the user's language.
    static std::string FolderIn(std::string_view list, const std::string& home);
};

}
