#include "activities/jigsaw/cutting/pixels.h"
#include <algorithm>

namespace jigsaw {

PixelBox ClearPicture(int width, int height)
{
    return {width, height, std::vector<uint8_t>(size_t(width) * height * 4)};
}

PixelBox Greyed(PixelBox picture)
{
    for (size_t i = 0; i < picture._rgba.size(); i += 4) {
        uint8_t* pixel = &picture._rgba[i];
        std::fill_n(pixel, 3, uint8_t((299 * pixel[0] + 587 * pixel[1] + 114 * pixel[2] + 500) / 1000));
    }
    return picture;
}

PixelBox QuarterTurned(const PixelBox& picture)
{
    PixelBox turned = ClearPicture(picture._height, picture._width);
    for (int y = 0; y < turned._height; ++y)
        for (int x = 0; x < turned._width; ++x)
            std::copy_n(At(picture, y, picture._height - 1 - x), 4, At(turned, x, y));
    return turned;
}

Pixel SizeOfBlackPatch(const PixelBox& picture)
{
    PixelBox unvisited = picture;
    std::vector<Pixel> open;
    const auto visit = [&](int x, int y) {
        constexpr uint8_t Black[] = {0, 0, 0, 255};
        if (!IsInside(picture, x, y) || !std::equal(Black, Black + 4, At(unvisited, x, y)))
            return;
        At(unvisited, x, y)[3] = 0;
        open.push_back({x, y});
    };
    for (int i = 0; i < picture._width * picture._height && open.empty(); ++i)
        visit(i % picture._width, i / picture._width);
    if (open.empty())
        return {};

    Pixel low = open.front(), high = low;
    while (!open.empty()) {
        const auto [x, y] = open.back();
        open.pop_back();
        low = {std::min(low._x, x), std::min(low._y, y)};
        high = {std::max(high._x, x), std::max(high._y, y)};
        visit(x + 1, y), visit(x - 1, y), visit(x, y + 1), visit(x, y - 1);
    }
    return {high._x - low._x, high._y - low._y};
}

}
