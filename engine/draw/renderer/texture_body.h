#pragma once
#include "engine/draw/pictures/atlas.h"
#include "engine/draw/pictures/picture_files.h"
#include "engine/draw/texture.h"
#include <atomic>
#include <utility>

namespace engine {

// The inside of the renderer. Components never include this.

/// What a worker has decoded and the card hasn't got yet. A page may bring more pictures than a tablet can hold, and
/// draw few of them: those that find no room are decoded when they are drawn.
class WaitingPixels {
public:
    ~WaitingPixels() { Take(); }
    void Keep(std::vector<uint8_t> pixels); // it is drawn, and goes to the card at once
    void KeepIfThereIsRoom(std::vector<uint8_t> pixels);
    std::vector<uint8_t> Take();
    bool IsEmpty() const { return _pixels.empty(); }

private:
    static constexpr size_t Room = 128 << 20;   // bytes, for all of them
    static inline std::atomic<size_t> _all = 0; // helper threads load pictures, too
    std::vector<uint8_t> _pixels;
};

struct TextureBody {
    int _uses = 1;
    int _shown = 0; // of these, by those who draw it
    int _width = 0, _height = 0;
    std::string _file;            // decoded when needed
    std::string _encoded;         // the same for one that came as bytes
    std::vector<uint8_t> _pixels; // lowest row first; with one of those two, only until the card has them
    WaitingPixels _forCard;
    bool _isUnderWay = false; // a worker is at it
    bool _isCoverage = false; // one byte a pixel
    bool _isAlone = false;    // has a texture of its own: too large for the atlas, or often changed
    bool _isDrawn = false;    // by a camera: only the card knows what it shows
    uint32_t _own = 0;        // its GL name
    int _levels = 1;          // of its own texture: itself and ever smaller copies
    int _leftOut = 0;         // of these, the largest, which the card doesn't get
    int _unseen = 0;          // of these, those for which its place on the screen was too small
    // What a picture shows on which nobody paints; none: not known. The card doesn't get the empty rows of a large one,
    // as of most layers of a landscape.
    std::vector<PicturePart> _parts;
    int _emptyBelow = 0, _emptyAbove = 0;
    Spot _spot; // its place in the atlas

    static Texture Of(int width, int height, std::vector<uint8_t> pixels); // takes them over; none: drawn or read later
    PixelBox Decoded() const;
    int RowsOnCard() const { return _height - _emptyBelow - _emptyAbove; }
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

/// All pictures on the graphics card. Only while a window is open.
struct TexturesOnCard {
    static Atlas _atlas;
    /// No: a worker decodes it now, and some frames later it can be used without holding one up.
    static bool IsReady(const Texture& texture, int unseen = 0);
    static inline bool _canWait = false;    // what is drawn now may come some frames later
    static inline bool _isFar = false;      // it lies far outside the view, and needs no pictures
    static inline float _pixelsInAUnit = 1; // what has just begun to grow will probably reach that
    /// The picture's texels; `texture` becomes the GL name of its own texture, 0 in the atlas. That may do without its
    /// `unseen` largest levels.
    static Spot Use(TextureBody& body, uint32_t& texture, int unseen = 0);
    /// What a program multiplies a picture's texels with, after it has taken the third one from their height.
    static Point3 TexelOf(uint32_t texture);                                        // 0: the atlas
    static std::vector<uint8_t> Prepared(const TextureBody& body, PixelBox pixels); // also on a worker
    static void SendPart(const TextureBody& body, int left, int low, int right, int high);
    static bool Take(TextureBody& body); // from it; no: it wasn't there
    static void CardIsGone();            // with the GL context: all are sent again when used
    static size_t Bytes();               // that it holds
    static size_t TakeMostBytes();       // since the last call: for a moment it holds the old atlas, too
    static uint32_t _moved;              // raised when a picture on the card got another place
    static uint32_t _changes;            // raised when pixels changed that may be on the screen
    static inline uint64_t _listed = 0;  // the frame in which it was last seen what is drawn, and so held
};

}
