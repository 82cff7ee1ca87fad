#pragma once
#include "engine/draw/pictures/atlas.h"
#include "engine/draw/pictures/picture_files.h"
#include "engine/draw/texture.h"
#include <atomic>
#include <utility>

namespace engine {

// The inside of the renderer. Components never include this. A picture's way to the graphics card and back stands in
// engine/README.md.

/// Where a picture's pixels come from.
struct PictureSource {
    enum class Kind : uint8_t {
        File,     // decoded when needed, as often as that is
        Bytes,    // the same, for a file that somebody had in memory
        Pixels,   // made by code
        Coverage, // the same, one byte a pixel: letters
        Painted,  // made or decoded, and then changed part by part
        Drawn     // by a camera or a film: only the card knows what it shows
    };
    Kind _kind = Kind::Pixels;
    std::string _encoded = {};         // File: its path; Bytes: these
    std::vector<uint8_t> _pixels = {}; // all others, lowest row first; Drawn: what it began with, or nothing

    bool IsEncoded() const { return _kind == Kind::File || _kind == Kind::Bytes; }
    bool IsChanging() const { return _kind == Kind::Painted || _kind == Kind::Drawn; }
    PixelBox Decoded(int width, int height) const; // any thread may do it
};

/// What has been decoded and the card hasn't got yet.
class WaitingPixels {
public:
    WaitingPixels() = default;
    WaitingPixels(const WaitingPixels&) = delete;
    ~WaitingPixels() { HandOver(); }
    /// A page may bring more pictures than a tablet can hold, and draw few of them.
    static bool HaveRoomFor(size_t bytes) { return _all + bytes <= Room; }
    void Keep(std::vector<uint8_t> pixels);
    std::vector<uint8_t> HandOver();

private:
    static constexpr size_t Room = 128 << 20;   // bytes, for all of them
    static inline std::atomic<size_t> _all = 0; // helper threads load pictures, too
    std::vector<uint8_t> _pixels;
};

/// Where a picture lies on the card: in the atlas, or, if it is large or often changed, in a texture of its own.
struct CardPlace {
    Spot _spot;                      // its texels
    uint32_t _own = 0;               // the GL name of its own texture; 0 also while there is no card
    std::vector<PicturePart> _parts; // what it shows, if nobody paints on it; none: not known

    // Of its own texture:
    int _levels = 0;                      // itself and ever smaller copies; 0: it has none
    int _leftOut = 0;                     // of these, the largest, which the card doesn't get
    int _unseen = 0;                      // of these, those for which its place on the screen was too small
    int _emptyBelow = 0, _emptyAbove = 0; // rows that the card doesn't get, as of most layers of a landscape

    bool IsThere() const { return _spot._layer >= 0; }
    bool HasOwn() const { return _levels > 0; }
};

struct TextureBody {
    int _uses = 1;
    int _shown = 0; // of these, by those who draw it
    int _width = 0, _height = 0;
    PictureSource _source;

    /// How far it is on its way to the card. What needn't be decoded goes there at once.
    enum class State : uint8_t {
        Away,     // only its source is there
        Decoding, // a helper thread is at it
        Decoded,  // and so it waits in memory
        OnCard
    };
    State _state = State::Away;
    WaitingPixels _waiting; // while it is Decoded
    /// While it is OnCard. If it is needed larger than it lies there, it goes its way once more, and is shown from here
    /// meanwhile.
    CardPlace _place;

    static Texture Of(int width, int height, PictureSource source);
    void Become(PictureSource::Kind kind); // from now on it is Painted, or Drawn
    void Keep(std::vector<uint8_t> forCard);

    bool IsOnCard(int unseen) const { return _place.IsThere() && unseen >= _place._unseen; } // and large enough
    int RowsOnCard() const { return _height - _place._emptyBelow - _place._emptyAbove; }
    bool IsLarge() const { return _width * _height > Atlas::Width * Atlas::Height / 4; } // a page, a backdrop
};

/// A picture that is drawn. Others may have to leave the card.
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

/// Those of the app's own files that nobody shows, if they pass the test.
void DropPackedPictures(const Function<bool(const TextureBody&)>& test);

}
