#pragma once
#include "engine/scene/values.h"

namespace engine {

struct TextureBody;

/// A picture that can be drawn. Copies of a Texture share the picture, and the last copy frees it. You can make a
/// Texture even if there is no window, because a picture is only sent to the graphics card when it is first drawn. Each
/// pixel has four bytes (red, green, blue, alpha), and the lowest row comes first.
class Texture {
public:
    Texture() = default;
    static Texture Of(Picture packed); // loads each file only once; empty if there is no such file
    // You may call FromFile() and FromMemory() on a helper thread, and then pass the texture to the main thread.
    static Texture FromFile(const std::string& path);
    static Texture FromMemory(std::string_view pngOrJpeg);
    static Texture FromPixels(int width, int height, const uint8_t* rgba);
    /// Makes a white picture. `alpha` has one byte for each pixel: its opacity. Texts make pictures of their letters
    /// this way.
    static Texture FromCoverage(int width, int height, const uint8_t* alpha);

    explicit operator bool() const { return _body; } // false if there is no picture, or if it couldn't be decoded
    int Width() const;
    int Height() const;

    std::vector<uint8_t> Pixels() const;
    /// Changes a part of the picture. The first change gives the texture a place of its own on the graphics card, so
    /// that many changes, as in painting and films, are quick.
    void Change(int x, int y, int width, int height, const uint8_t* rgba);

    std::string Png() const;
    std::string Jpeg(int quality = 85) const; // transparent parts become white
    bool Save(const std::string& path) const; // as PNG or JPEG, depending on the path's ending

    /// Call this when a screen ends. It frees pictures from the app's own files that nobody uses any more. Small ones
    /// stay while the graphics card has room.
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
