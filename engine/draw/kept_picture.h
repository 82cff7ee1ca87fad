#pragma once
#include "texture.h"

namespace engine {

/// A picture that the app has put into a file: loaded once for all who show it, and only decoded when it is first
/// drawn. None if the file is no picture or cut short.
Texture KeptPicture(const std::string& path);

}
