#pragma once
#include "engine/core.h"
#include "engine/draw/pictures/picture_files.h"
#include "engine/draw/texture.h"
#include <memory>

namespace scan_photo {

inline constexpr size_t MAX_PICS = 3;

/// A photo that the child has taken. It is kept in memory; only while it is sent, there is also a file.
struct Photo {
    std::shared_ptr<const PixelBox> _pixels; // a worker thread may read them
    Texture _picture;
};
using Photos = std::vector<Photo>;

}
