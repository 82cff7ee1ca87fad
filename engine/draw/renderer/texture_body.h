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
        Coverage, // like Pixels, but one byte a pixel: letters
        Painted,  // made or decoded, and then changed part by part
        Drawn     // by a camera or a film: only the card knows what it shows
    };
    Kind _kind = Kind::Pixels;
    std::string _encoded = {};         // File: its path; Bytes: the content of the file
    std::vector<uint8_t> _pixels = {}; // for all others, lowest row first; Drawn: what it began with, or nothing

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
    /// False if these pixels should rather be decoded again later: a page may bring more pictures than a tablet can
    /// hold, and draw few of them.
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
    std::vector<PicturePart> _parts; // its visible parts, if nobody paints on it; none: not known

    // Of its own texture:
    int _levels = 0;  // of detail: the picture and ever smaller copies; 0: it has no texture of its own
    int _leftOut = 0; // how many of the largest levels the card doesn't get
    int _unseen = 0;  // how many of the largest levels aren't needed for its size on the screen
    int _emptyBelow = 0, _emptyAbove = 0; // clear rows that the card doesn't get; most layers of a landscape have some

    bool IsThere() const { return _spot._layer >= 0; }
    bool HasOwn() const { return _levels > 0; }
};

struct TextureBody {
    int _uses = 1;
    int _shown = 0; // how many of these uses are by something that draws it
    int _width = 0, _height = 0;
    PictureSource _source;

    /// How far the picture is on its way to the card. One that needn't be decoded goes there at once.
    enum class State : uint8_t {
        Away,     // only its source is there
        Decoding, // a helper thread is decoding it
        Decoded,  // it waits in memory
        OnCard
    };
    State _state = State::Away;
    WaitingPixels _waiting; // while it is Decoded
    /// Valid while it is OnCard. A picture that is needed larger than it was sent is decoded once more, and meanwhile
    /// shown from here.
    CardPlace _place;

    static Texture Of(int width, int height, PictureSource source);
    void Become(PictureSource::Kind kind); // from now on it is Painted, or Drawn
    void Keep(std::vector<uint8_t> forCard);

    bool IsOnCard(int unseen) const { return _place.IsThere() && unseen >= _place._unseen; } // and large enough there
    int RowsOnCard() const { return _height - _place._emptyBelow - _place._emptyAbove; }
    bool IsLarge() const { return _width * _height > Atlas::Width * Atlas::Height / 4; } // a page, a backdrop
};

/// Marks a picture as being drawn, so that it stays on the graphics card. Pictures without this may be removed from it.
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

/// Frees those pictures from the app's own files that nobody holds, if they pass the test.
void DropPackedPictures(const Function<bool(const TextureBody&)>& test);

}
