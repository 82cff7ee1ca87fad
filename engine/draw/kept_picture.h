#pragma once
#include "texture.h"

namespace engine {

/// A picture from a file that the app has written. It is loaded once for all that show it, and only decoded when it is
/// first drawn. Empty if the file is no picture or was cut short.
Texture KeptPicture(const std::string& path);

}
