#pragma once
#include "engine/draw/pictures/picture_files.h"
#include "engine/draw/texture.h"
#include "engine/scene/values.h"
#include <array>
#include <bit>
#include <span>

namespace flood_fill {

struct alignas(4) Pixel {
    uint8_t r = 0, g = 0, b = 0, a = 255;
    static Pixel Of(engine::Colour colour); // converts the colour; the result is always opaque
    bool Matches(Pixel other) const         // compares red, green and blue, but not the alpha
    {
        constexpr auto Colours = std::bit_cast<uint32_t>(std::array<uint8_t, 4>{255, 255, 255, 0});
        return ((std::bit_cast<uint32_t>(*this) ^ std::bit_cast<uint32_t>(other)) & Colours) == 0;
    }
};

struct TextureRegion {
    int x = 0, y = 0, width = 0, height = 0;
    bool operator==(const TextureRegion&) const = default;
};

/// The pixels of a line drawing that a child paints. In the beginning they are all pure black or pure white. Rows count
/// from the bottom.
class DrawableTextureContainer {
public:
    static constexpr Pixel BLACK{0, 0, 0}, WHITE{255, 255, 255};
    /// Limits how long a fill can take. After this many steps the fill stops, even if it isn't finished. Each step
    /// paints pixels in a single row.
    static constexpr int COLORING_FAILSAFE_LIMIT = 256000;

    explicit DrawableTextureContainer(const engine::PixelBox& drawing);

    bool IsPart(int x, int y) const; // true if the pixel can be painted: it is inside the drawing and not on a line
    /// Fills the area around this pixel, up to the lines. Returns false if the pixel can't be painted, or has that
    /// colour already.
    bool PaintBucketTool(int x, int y, Pixel colour);
    void RandomPaintBucketTool();
    const engine::Texture& getTexture(); // the drawing with everything that was painted

    int getWidth() const { return width; }
    int getHeight() const { return height; }
    Pixel getPixelColor(int x, int y) const { return pixels[size_t(y * width + x)]; }
    TextureRegion getDirtyArea() const { return dirtyArea; }
    void addDirtyZone(TextureRegion zone);

private:
    std::span<Pixel> Row(int y) { return std::span(pixels).subspan(size_t(y * width), size_t(width)); }

    int width, height;
    std::vector<Pixel> pixels;
    engine::Texture texture;
    TextureRegion dirtyArea; // the area that was painted, but isn't in the texture yet
};

}
