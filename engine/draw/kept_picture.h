#pragma once
#include "texture.h"

namespace engine {

/// Returns a picture from a file that the app has written. The file is loaded only once, even if several graphics show
/// it, and decoded when it is first drawn. The texture is empty if the file is no picture or was cut short.
Texture KeptPicture(const std::string& path);

}
