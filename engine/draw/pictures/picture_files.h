#pragma once
#include <algorithm>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A picture's pixels as the engine keeps them: four bytes each, the lowest row first, colours not multiplied by alpha.
struct PixelBox {
    int _width = 0, _height = 0;
    std::vector<uint8_t> _rgba;
};

// These functions read and write PNG and JPEG. If the bytes are something else or broken, the functions that read
// return false and leave the result unchanged.
bool ReadPictureSize(std::string_view bytes, int& width, int& height);
bool ReadPicture(std::string_view bytes, PixelBox& result);
// The next two functions leave photos as they are stored, while those above turn them upright (upright.h).
bool ReadStoredSize(std::string_view bytes, int& width, int& height);
bool ReadStoredPicture(std::string_view bytes, PixelBox& result);
std::string WritePng(int width, int height, const uint8_t* rgba);
std::string WriteJpeg(int width, int height, const uint8_t* rgba, int quality); // transparent parts become white

/// Returns false if a picture has too many pixels to be decoded, or far too many for the size of its file. In the
/// second case, the file must be broken or hostile: even the scan of a blank page has more bytes for each pixel.
inline bool IsSanePicture(int64_t width, int64_t height, std::string_view file)
{
    constexpr int64_t AlwaysAllowed = 5 << 20, PixelsForAByte = 400, MostPixels = 64 << 20;
    const int64_t allowed = std::min(MostPixels, AlwaysAllowed + PixelsForAByte * int64_t(file.size()));
    return width > 0 && height > 0 && width * height <= allowed;
}

}
