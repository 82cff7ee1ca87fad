#include "upright.h"
#include <cstring>

namespace engine {

CameraPose CameraPose::ByNumber(int number)
{
    static constexpr CameraPose All[] = {{false, false, false}, {false, true, false}, {false, true, true},
                                         {false, false, true},  {true, false, false}, {true, true, false},
                                         {true, true, true},    {true, false, true}};
    return number < 1 || number > 8 ? CameraPose() : All[number - 1];
}

/// A number of two or four bytes; 0 beyond the end.
static uint32_t NumberAt(std::string_view bytes, size_t at, size_t size, bool highestFirst)
{
    uint32_t number = 0;
    for (size_t i = 0; i < size && at + size <= bytes.size(); ++i)
        number |= uint32_t(uint8_t(bytes[at + i])) << 8 * (highestFirst ? size - 1 - i : i);
    return number;
}

/// The orientation from the notes that cameras add to a photo, which are laid out like a TIFF file.
static int NumberInNotes(std::string_view tiff)
{
    constexpr size_t Entry = 12, Orientation = 0x112;
    const bool highestFirst = tiff.starts_with("MM");
    const size_t list = NumberAt(tiff, 4, 4, highestFirst), count = NumberAt(tiff, list, 2, highestFirst);
    for (size_t i = 0; i < count; ++i)
        if (const size_t entry = list + 2 + i * Entry; NumberAt(tiff, entry, 2, highestFirst) == Orientation)
            return int(NumberAt(tiff, entry + 8, 2, highestFirst));
    return 1;
}

CameraPose CameraPose::InJpeg(std::string_view bytes)
{
    constexpr std::string_view Notes("Exif\0\0", 6);
    constexpr char NotesMark = '\xE1', PixelsMark = '\xDA';
    bytes.remove_prefix(std::min<size_t>(bytes.size(), 2));
    while (bytes.size() > 4 && bytes[0] == '\xFF' && bytes[1] != PixelsMark) {
        const std::string_view part = bytes.substr(4, NumberAt(bytes, 2, 2, true));
        if (bytes[1] == NotesMark && part.starts_with(Notes))
            return ByNumber(NumberInNotes(part.substr(Notes.size())));
        bytes.remove_prefix(std::min<size_t>(bytes.size(), 2 + NumberAt(bytes, 2, 2, true)));
    }
    return {};
}

PixelBox Upright(const uint8_t* top, ptrdiff_t row, int width, int height, CameraPose pose)
{
    PixelBox made{pose._onItsSide ? height : width, pose._onItsSide ? width : height, {}};
    made._rgba.resize(size_t(width) * size_t(height) * 4);
    ptrdiff_t right = pose._onItsSide ? row : 4, up = pose._onItsSide ? -4 : -row;
    // The next lines move `from` to the pixel that belongs at the lower left of the upright picture.
    const uint8_t* from = top;
    if (pose._mirrorsAcross) {
        from += right * (made._width - 1);
        right = -right;
    }
    if (pose._mirrorsUpDown)
        up = -up;
    else
        from -= up * (made._height - 1);
    uint8_t* to = made._rgba.data();
    for (int y = 0; y < made._height; ++y, from += up) {
        if (right == 4)
            std::memcpy(to, from, size_t(made._width) * 4);
        else
            for (int x = 0; x < made._width; ++x)
                std::memcpy(to + x * 4, from + right * x, 4);
        to += made._width * 4;
    }
    return made;
}

}
