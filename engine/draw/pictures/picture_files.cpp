#include "picture_files.h"
#include "upright.h"
#include <utility>

namespace engine {

bool ReadPictureSize(std::string_view bytes, int& width, int& height)
{
    if (!ReadStoredSize(bytes, width, height))
        return false;
    if (CameraPose::InJpeg(bytes)._onItsSide)
        std::swap(width, height);
    return true;
}

bool ReadPicture(std::string_view bytes, PixelBox& result)
{
    if (!ReadStoredPicture(bytes, result))
        return false;
    const ptrdiff_t row = ptrdiff_t(result._width) * 4;
    if (const CameraPose pose = CameraPose::InJpeg(bytes); !pose.IsUpright())
        result = Upright(result._rgba.data() + row * (result._height - 1), -row, result._width, result._height, pose);
    return true;
}

}
