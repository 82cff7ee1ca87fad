#pragma once
#include "engine/scene/values.h"

namespace engine {

struct TextureBody;

/// A picture ready to be drawn. A small counted handle: copies share the picture, the last one frees it. Works without
/// a window, too; the graphics card gets the picture when it is first drawn. Each pixel has four bytes (red, green,
/// blue, alpha), and the lowest row comes first.
class Texture {
public:
    Texture() = default;
    static Texture Of(Picture packed); // loaded once for everybody; empty if there is no such file
    // These two may run on a helper thread, which then hands the texture over.
    static Texture FromFile(const std::string& path);
    static Texture FromMemory(std::string_view pngOrJpeg);
    static Texture FromPixels(int width, int height, const uint8_t* rgba);
    static Texture FromCoverage(int width, int height, const uint8_t* alpha); // white, for letters; one byte a pixel

    explicit operator bool() const { return _body; } // false: there is none, or it couldn't be decoded
    int Width() const;
    int Height() const;

    std::vector<uint8_t> Pixels() const;
    /// Changes a part. The first change gives the texture a place of its own on the graphics card, so that many
    /// changes (paint, video) are quick.
    void Change(int x, int y, int width, int height, const uint8_t* rgba);

    std::string Png() const;
    std::string Jpeg(int quality = 85) const; // clear parts become white
    bool Save(const std::string& path) const; // as PNG or JPEG, by the path's ending

    /// Frees pictures from the app's own files that nobody holds. Costs nothing while memory is plentiful.
    static void DropUnused();

    bool operator==(const Texture& other) const { return _body == other._body; }
    Texture(const Texture& other);
    Texture(Texture&& other) noexcept : _body(other._body) { other._body = nullptr; }
    Texture& operator=(Texture other) noexcept;
    ~Texture();
    TextureBody* Body() const { return _body; } // for the renderer

private:
    explicit Texture(TextureBody* body) : _body(body) {}
    TextureBody* _body = nullptr;
};

}
