#include "activities/coloring/drawable_texture_container.h"
#include "engine/core.h"
#include "engine/scene/random.h"
#include <algorithm>
#include <cmath>
#include <deque>
#include <utility>

namespace flood_fill {

static const uint8_t* Bytes(std::span<const Pixel> pixels) { return reinterpret_cast<const uint8_t*>(pixels.data()); }

Pixel Pixel::Of(Colour colour)
{
    const auto byte = [](float part) { return uint8_t(std::lround(std::clamp(part, 0.f, 1.f) * 255)); };
    return {byte(colour._r), byte(colour._g), byte(colour._b)};
}

DrawableTextureContainer::DrawableTextureContainer(const PixelBox& drawing)
    : width(drawing._width), height(drawing._height)
{
    const std::vector<uint8_t>& rgba = drawing._rgba;
    pixels.reserve(rgba.size() / 4);
    for (size_t at = 0; at < rgba.size(); at += 4)
        pixels.push_back(2 * (rgba[at] + rgba[at + 1] + rgba[at + 2]) > 765 ? WHITE : BLACK);
    texture = Texture::FromPixels(width, height, Bytes(pixels));
}

bool DrawableTextureContainer::IsPart(int x, int y) const
{
    return x >= 0 && y >= 0 && x < width && y < height && !getPixelColor(x, y).Matches(BLACK);
}

/// Fills run by run: paints a whole run of pixels, then queues one pixel of every run that touches it above or below.
bool DrawableTextureContainer::PaintBucketTool(int x, int y, Pixel colour)
{
    if (!IsPart(x, y))
        return false;
    const Pixel old = getPixelColor(x, y);
    if (old.Matches(colour))
        return false;

    const auto isOld = [old](Pixel pixel) { return pixel.Matches(old); };
    std::deque<std::pair<int, int>> waiting{{x, y}};
    for (int taken = 0; taken <= COLORING_FAILSAFE_LIMIT && !waiting.empty(); ++taken, waiting.pop_front()) {
        const auto [seed, line] = waiting.front();
        const std::span<Pixel> row = Row(line);
        if (!isOld(row[size_t(seed)]))
            continue;
        const auto first = std::find_if_not(row.rend() - seed, row.rend(), isOld).base();
        const auto last = std::find_if_not(row.begin() + seed, row.end(), isOld);
        std::fill(first, last, colour);
        const int left = int(first - row.begin()), length = int(last - first);
        addDirtyZone({left, line, length, 1});

        for (const int next : {line + 1, line - 1}) {
            if (next < 0 || next >= height)
                continue;
            const std::span<Pixel> beside = Row(next).subspan(size_t(left), size_t(length));
            for (auto at = beside.begin(); (at = std::find_if(at, beside.end(), isOld)) != beside.end();
                 at = std::find_if_not(at, beside.end(), isOld))
                waiting.emplace_back(left + int(at - beside.begin()), next);
        }
    }
    return true;
}

void DrawableTextureContainer::RandomPaintBucketTool()
{
    const auto part = [] { return uint8_t(Random::Whole(0, 255)); };
    PaintBucketTool(Random::Whole(0, width), Random::Whole(0, height), {part(), part(), part()});
}

void DrawableTextureContainer::addDirtyZone(TextureRegion zone)
{
    const TextureRegion old = dirtyArea.width > 0 ? dirtyArea : zone;
    const int left = std::clamp(std::min(zone.x, old.x), 0, width);
    const int bottom = std::clamp(std::min(zone.y, old.y), 0, height);
    const int right = std::clamp(std::max(zone.x + zone.width, old.x + old.width), left, width);
    const int top = std::clamp(std::max(zone.y + zone.height, old.y + old.height), bottom, height);
    dirtyArea = {left, bottom, right - left, top - bottom};
}

const Texture& DrawableTextureContainer::getTexture()
{
    const TextureRegion area = std::exchange(dirtyArea, {});
    if (area.width > 0 && area.height > 0) // whole rows, as those are in one piece in memory
        texture.Change(0, area.y, width, area.height, Bytes(Row(area.y)));
    return texture;
}

}
