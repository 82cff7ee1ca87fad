#pragma once
#include "engine/draw/pictures/atlas.h"
#include "engine/draw/pictures/picture_files.h"
#include "engine/draw/texture.h"
#include <atomic>
#include <utility>

namespace engine {

// The inside of the renderer. Components never include this. engine/README.md describes a picture's way to the graphics
// card and back.

/// Where a picture's pixels come from.
struct PictureSource {
    enum class Kind : uint8_t {
        File,     // decoded whenever it is needed
        Bytes,    // like File, but the file's content is kept in memory
        Pixels,   // made by code
        Coverage, // like Pixels, but with one byte for each pixel: its opacity. For letters
        Painted,  // made or decoded, and then changed part by part
        Drawn     // drawn by a camera or a film: only the graphics card knows what it shows
    };
    Kind _kind = Kind::Pixels;
    std::string _encoded = {}; // File: its path; Bytes: the content of the file
    /// The pixels, lowest row first. Empty for File and Bytes. For Drawn, these are the pixels from before the first
    /// drawing, if there were any.
    std::vector<uint8_t> _pixels = {};

    bool IsEncoded() const { return _kind == Kind::File || _kind == Kind::Bytes; }
    bool IsChanging() const { return _kind == Kind::Painted || _kind == Kind::Drawn; }
    PixelBox Decoded(int width, int height) const; // may be called on any thread
};

/// Decoded pixels that wait to be sent to the card.
class WaitingPixels {
public:
    WaitingPixels() = default;
    WaitingPixels(const WaitingPixels&) = delete;
    ~WaitingPixels() { HandOver(); }
    /// Returns true if there is room for `bytes` more. If not, the caller must drop the new pixels: they are decoded
    /// again when the picture is drawn. Without this limit, a page with many pictures could fill a tablet's memory.
    static bool HaveRoomFor(size_t bytes) { return _all + bytes <= Room; }
    void Keep(std::vector<uint8_t> pixels);
    std::vector<uint8_t> HandOver();

private:
    static constexpr size_t Room = 128 << 20;   // in bytes, for all WaitingPixels together
    static inline std::atomic<size_t> _all = 0; // helper threads load pictures, too
    std::vector<uint8_t> _pixels;
};

/// Where a picture lies on the card: in the atlas, or, if it is large or often changed, in a texture of its own.
struct CardPlace {
    Spot _spot;        // the picture's rectangle in the atlas or in its own texture
    uint32_t _own = 0; // the OpenGL name of its own texture; 0: there is none yet
    /// Rectangles that contain everything in the picture that isn't transparent. Only these need to be drawn. If
    /// they aren't known, the list is empty, and the whole picture is drawn.
    std::vector<PicturePart> _parts;

    // Only for a picture with a texture of its own:
    int _levels = 0;  // how many levels it has: the picture itself, and smaller and smaller copies of it
    int _leftOut = 0; // how many of the largest levels the card doesn't get
    /// How many levels are left out because the picture is small on the screen. _leftOut counts these and the levels
    /// that are too large for the card.
    int _unseen = 0;
    /// Transparent rows that the card doesn't get. Most layers of a landscape have some.
    int _emptyBelow = 0, _emptyAbove = 0;

    bool IsThere() const { return _spot._layer >= 0; }
    bool HasOwn() const { return _levels > 0; }
};

struct TextureBody {
    int _uses = 1;
    int _shown = 0; // how many ShownTexture objects there are for the picture
    int _width = 0, _height = 0;
    PictureSource _source;

    /// How far the picture is on its way to the graphics card. A picture that needn't be decoded goes there at once.
    enum class State : uint8_t {
        Away,     // only its source is known
        Decoding, // a helper thread is decoding it
        Decoded,  // it waits in memory
        OnCard
    };
    State _state = State::Away;
    WaitingPixels _waiting; // its pixels, while its state is Decoded
    /// Where it lies, while its state is OnCard. If the picture is needed in a larger size than the card has, it is
    /// decoded once more. Until then, the smaller one is shown.
    CardPlace _place;

    static Texture Of(int width, int height, PictureSource source);
    void Become(PictureSource::Kind kind); // from now on, its kind is Painted or Drawn
    void Keep(std::vector<uint8_t> forCard);

    /// Returns true if the card has the picture, and in a size that is large enough.
    bool IsOnCard(int unseen) const { return _place.IsThere() && unseen >= _place._unseen; }
    int RowsOnCard() const { return _height - _place._emptyBelow - _place._emptyAbove; }
    bool IsLarge() const { return _width * _height > Atlas::Width * Atlas::Height / 4; } // true for pages and backdrops
};

/// As long as a ShownTexture exists for a picture, the picture stays on the graphics card. Other pictures may be
/// removed from it.
class ShownTexture {
public:
    explicit ShownTexture(Texture texture) : _texture(std::move(texture)) { ++_texture.Body()->_shown; }
    ShownTexture(const ShownTexture& other) : ShownTexture(other._texture) {}
    ShownTexture(ShownTexture&& other) noexcept : _texture(std::move(other._texture)) {}
    ShownTexture& operator=(ShownTexture other) noexcept
    {
        std::swap(_texture, other._texture);
        return *this;
    }
    ~ShownTexture()
    {
        if (_texture)
            --_texture.Body()->_shown;
    }
    bool Is(const Texture& texture) const { return _texture == texture; }

private:
    Texture _texture;
};

std::string BytesOfFile(const std::string& path);

/// Texture::Of() and KeptPicture() keep the pictures that they have loaded, to return them again later. This function
/// frees the pictures that nobody else uses and for which `test` returns true.
void DropPackedPictures(const Function<bool(const TextureBody&)>& test);

}
