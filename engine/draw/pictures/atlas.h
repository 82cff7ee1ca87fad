#pragma once
#include "picture_parts.h"
#include <cstdint>
#include <vector>

namespace engine {

/// Finds room for small boxes in a large one, row by row. Room that is given back is used again.
class Shelves {
public:
    Shelves(int width, int height) : _width(width), _height(height) {}
    bool Take(int width, int height, int& x, int& y);
    void GiveBack(int x, int y, int width, int height);
    bool IsEmpty() const { return _shelves.empty(); }
    float Free() const;    // which part of the area is free, 0 to 1
    void Widen(int width); // everything stays where it is

private:
    struct Gap {
        int _x, _width;
    };
    struct Shelf {
        int _y, _height;
        std::vector<Gap> _gaps; // from left to right, never touching
        bool IsEmpty(int size) const { return _gaps.size() == 1 && _gaps[0]._width == size; }
        void Take(int x, int width);
        void GiveBack(int x, int width);
        Gap WidestWithin(Gap room) const;
    };
    int Top() const { return _shelves.empty() ? 0 : _shelves.back()._y + _shelves.back()._height; }
    bool TakeFromOne(int width, int height, int& x, int& y);
    bool TakeFromSeveral(int width, int height, int& x, int& y);
    void CutEmpty(size_t shelf, int height); // splits an empty shelf at that height, if much would remain
    void JoinEmpty(size_t shelf);
    std::vector<Shelf> _shelves; // from low to high
    int _width, _height;
};

/// Makes a picture half as wide and half as high. `to` may be the same memory as `from`.
void Halve(const uint8_t* from, int width, int height, uint8_t* to);

/// Where a picture lies in the shared texture.
struct Spot {
    uint16_t _left = 0, _low = 0, _right = 0, _high = 0;
    int16_t _layer = -1; // none yet
};

/// One texture of many layers that holds all pictures and texts, so that a whole screen is one draw call.
class Atlas {
public:
    static constexpr int Width = 2048, Height = 1024; // of a layer
    static constexpr int Levels = 4;
    static bool Fits(int width, int height) { return width <= Width - 8 && height <= Height - 8; }

    /// Returns the pixels of a picture, with a rim that repeats the outermost ones, and after them ever smaller copies.
    /// May be called on any thread.
    static std::vector<uint8_t> Cell(int width, int height, const uint8_t* premultiplied); // lowest row first
    /// The visible parts of the picture in such a cell.
    static std::vector<PicturePart> PartsOf(int width, int height, const std::vector<uint8_t>& cell);
    Spot Put(int width, int height, const std::vector<uint8_t>& cell); // the spot has no layer if the atlas is full
    void Grow();
    void GiveBack(Spot spot);
    uint32_t Texture(); // the GL name; changes when it grows
    Spot White();       // some white pixels, for shapes that show no picture
    int LayerCount() const { return _layers.size(); }
    /// Is there room, or can the atlas still be widened to its full size?
    bool HasRoom(int width, int height) const;
    float Filled() const; // which part of it is taken, 0 to 1
    /// Closes all gaps, if `mostLayers` are enough for that. `pictures` must be all that the atlas holds.
    bool Pack(std::vector<Spot*> pictures, int mostLayers);
    int WidthNow() const { return _width; }
    size_t Bytes() const;
    size_t _oldBytes = 0; // size of the largest texture that was replaced since somebody last asked
    void CardIsGone();    // forgets all, as the GL context is gone

private:
    struct Move {
        Spot _from, _to;
    };
    void Begin(); // makes the texture, with the white pixels
    void Resize(int layers, int side, const std::vector<Move>& moves);
    void Upload(const Spot& spot, const uint8_t* cell);
    std::vector<Shelves> _layers;
    uint32_t _texture = 0;
    int _made = 0;  // layers of the texture
    int _width = 0; // of its layers: at first half of Width, which is enough for signing in
    Spot _white;
};

}
