#include "engine/draw/pictures/picture_files.h"
#include <cstring>
#include <stb_image.h>
#include <stb_image_write.h>

namespace engine {

static const uint8_t* Start(std::string_view bytes) { return reinterpret_cast<const uint8_t*>(bytes.data()); }

bool ReadStoredSize(std::string_view bytes, int& width, int& height)
{
    int wide = 0, high = 0;
    if (!stbi_info_from_memory(Start(bytes), int(bytes.size()), &wide, &high, nullptr) ||
        !IsSanePicture(wide, high, bytes))
        return false;
    width = wide;
    height = high;
    return true;
}

bool ReadStoredPicture(std::string_view bytes, PixelBox& result)
{
    int width = 0, height = 0;
    if (!ReadStoredSize(bytes, width, height))
        return false;
    stbi_set_flip_vertically_on_load(true);
    uint8_t* pixels = stbi_load_from_memory(Start(bytes), int(bytes.size()), &width, &height, nullptr, 4);
    if (!pixels)
        return false;
    result = {width, height, {pixels, pixels + size_t(width) * height * 4}};
    stbi_image_free(pixels);
    return true;
}

static void Append(void* file, void* bytes, int count)
{
    static_cast<std::string*>(file)->append(static_cast<char*>(bytes), size_t(count));
}

std::string WritePng(int width, int height, const uint8_t* rgba)
{
    std::string file;
    stbi_flip_vertically_on_write(true);
    return stbi_write_png_to_func(&Append, &file, width, height, 4, rgba, width * 4) ? file : "";
}

std::string WriteJpeg(int width, int height, const uint8_t* rgba, int quality)
{
    std::vector<uint8_t> onWhite(size_t(width) * height * 3);
    for (uint8_t* to = onWhite.data(); to != onWhite.data() + onWhite.size(); rgba += 4)
        for (int c = 0; c < 3; ++c)
            *to++ = 255 + (int(rgba[c]) - 255) * rgba[3] / 255;
    std::string file;
    stbi_flip_vertically_on_write(true);
    return stbi_write_jpg_to_func(&Append, &file, width, height, 3, onWhite.data(), quality) ? file : "";
}

}
