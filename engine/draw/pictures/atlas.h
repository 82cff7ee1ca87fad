#pragma once
#include "picture_parts.h"
#include <cstdint>
#include <vector>

namespace engine {

/// Finds places for small rectangles in a large one, row by row. Places that are given back are used again.
class Shelves {
public:
    Shelves(int width, int height) : _width(width), _height(height) {}
    bool Take(int width, int height, int& x, int& y);
    void GiveBack(int x, int y, int width, int height);
    bool IsEmpty() const { return _shelves.empty(); }
    float Free() const;    // which part of the area is free, 0 to 1
    void Widen(int width); // what it holds stays where it is

private:
    struct Gap {
        int _x, _width;
    };
    struct Shelf {
        int _y, _height;
        std::vector<Gap> _gaps; // from left to right; two gaps never touch
        bool IsEmpty(int size) const { return _gaps.size() == 1 && _gaps[0]._width == size; }
        void Take(int x, int width);
        void GiveBack(int x, int width);
        Gap WidestWithin(Gap room) const;
    };
    int Top() const { return _shelves.empty() ? 0 : _shelves.back()._y + _shelves.back()._height; }
    bool TakeFromOne(int width, int height, int& x, int& y);
    bool TakeFromSeveral(int width, int height, int& x, int& y);
    /// If a shelf is empty and much higher than `height`, cuts it down to that height. The rest becomes another shelf.
    void CutEmpty(size_t shelf, int height);
    void JoinEmpty(size_t shelf);
    std::vector<Shelf> _shelves; // from low to high
    int _width, _height;
};

/// Makes a picture half as wide and half as high. `to` may be the same memory as `from`.
void Halve(const uint8_t* from, int width, int height, uint8_t* to);

/// Where a picture lies in the shared texture (Atlas), in texels.
struct Spot {
    uint16_t _left = 0, _low = 0, _right = 0, _high = 0;
    int16_t _layer = -1; // -1: the picture has no place yet
};

/// One texture of many layers, which holds the pictures and texts of a screen. So the graphics card can draw the whole
/// screen in one call.
class Atlas {
public:
    static constexpr int Width = 2048, Height = 1024; // of a layer
    static constexpr int Levels = 4;
    static bool Fits(int width, int height) { return width <= Width - 8 && height <= Height - 8; }

    /// Returns the bytes that the atlas keeps for a picture. First comes the picture with a rim around it, which
    /// repeats the picture's outermost pixels. Then come smaller and smaller copies of the picture and its rim. May be
    /// called on any thread.
    static std::vector<uint8_t> Cell(int width, int height, const uint8_t* premultiplied); // lowest row first
    /// Returns the visible parts of a picture. `cell` is what Cell() returned for it.
    static std::vector<PicturePart> PartsOf(int width, int height, const std::vector<uint8_t>& cell);
    Spot Put(int width, int height, const std::vector<uint8_t>& cell); // the spot has no layer if the atlas is full
    void Grow();
    void GiveBack(Spot spot);
    uint32_t Texture(); // the OpenGL name of the texture; changes when the atlas grows
    Spot White();       // some white pixels, for shapes that show no picture
    int LayerCount() const { return _layers.size(); }
    /// Returns true if there is room for a picture of this size, or if the atlas can still be widened to its full size.
    bool HasRoom(int width, int height) const;
    float Filled() const; // which part of the atlas is taken, 0 to 1
    /// Moves the pictures together to close the gaps between them. `pictures` has the spots of all pictures in the
    /// atlas, and gets the new ones. Returns false, and moves nothing, if they don't fit into `mostLayers` layers.
    bool Pack(std::vector<Spot*> pictures, int mostLayers);
    int WidthNow() const { return _width; }
    size_t Bytes() const;
    /// The size in bytes of the largest texture that the atlas has replaced by a new one since the last call of
    /// TexturesOnCard::MeasureAnew(). While the pictures are copied to the new texture, the card holds both textures.
    /// That is why TexturesOnCard::MostBytes() adds this size.
    size_t _oldBytes = 0;
    void CardIsGone(); // call this if the OpenGL context is lost: the atlas forgets all pictures

private:
    struct Move {
        Spot _from, _to;
    };
    void Begin(); // makes the texture, with the white pixels
    void Resize(int layers, int side, const std::vector<Move>& moves);
    void Upload(const Spot& spot, const uint8_t* cell);
    std::vector<Shelves> _layers;
    uint32_t _texture = 0;
    int _made = 0;  // how many layers the texture has
    int _width = 0; // width of each layer: Width / 2 at first, and Width once the pictures need more room
    Spot _white;
};

}
