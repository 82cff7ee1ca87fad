#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/space.h"
#include "texture_body.h"

namespace engine {

// The inside of the renderer. Components never include this.

/// What the graphics card needs to draw one thing: a shape, a picture or a part of it, or a piece of a line or hill.
struct Record {
    enum Kind : uint32_t { Box, Oval, Line, Hill, Corners };
    enum Flag : uint32_t {
        Picture = 8,       // a picture: it has no border, round corners or soft edge
        Sharp = 16,        // starts on a whole pixel
        OwnColour = 32,    // a tint only changes its opacity
        Facing = 64,       // turns towards the camera
        Plain = 128,       // takes only the opacity from the picture, for a silhouette in one colour
        Whole = 1 << 20,   // a whole picture, whose edges are smooth when it is turned
        Upright = 1 << 21, // isn't rotated within its graphic, so the quick PutUprightInWorld() can place it
        Opaque = 1 << 22,  // this part of a picture hides what is behind it
        // To leave out transparent areas, a picture is split into parts, each with a record of its own. This flag marks
        // all parts except the first. While the picture is rotated, these parts aren't drawn, and the first record
        // shows the whole picture: otherwise, there would be seams between the parts.
        Further = 1 << 23
    };

    // What _a, _b, _c and _d hold depends on the kind:
    // Box, Oval: _a is the middle. _b leads from there to the right edge, and _c to the upper edge.
    // Line: _a is the start of this piece, and _b its end. _c is the line's point before _a, and _d the one after _b.
    // Hill: _a is the start of this piece, and _b its end. _c and _d are the points of the base below _a and _b.
    // Corners: _a is the lower left corner, _b the lower right, _c the upper left, and _d the upper right.
    Point3 _a, _b, _c;
    union {
        Point3 _d;
        struct {
            float _halfWidth, _halfHeight; // in units of the graphic
            uint32_t _edge;
        };
    };
    // Colours at the bottom and the top (Line: at its start and end), with red in the lowest byte.
    uint32_t _low = ~0u, _high = ~0u;
    union {
        uint16_t _cornerTexels[8]; // Corners: x and y of each
        struct {
            uint16_t _texels[4]; // left, low, right, high
            // _radiusBorder and _dashSoft hold two 16-bit floats each (see Halves()):
            //                             _radiusBorder                     _dashSoft
            // Box, Oval:                  corner radius, border width       dash length, softness (see Look)
            // Box with the flag Picture:  left edge, right edge             lower edge, upper edge
            // Line:                       half the width at start and end   not used
            // A picture's record may fill only a part of its box (see Further). The four edges in the table are the
            // edges of this part. They are measured from the middle of the box, whose own edges are at -1 and 1.
            uint32_t _radiusBorder;
            uint32_t _dashSoft;
        };
    };
    /// Bits 0 to 2: the Kind. Bits 3 to 7 and 20 to 23: Flags. Bits 8 to 15: the layer of the texture. Bits 16 to 19:
    /// the corners that aren't rounded, as in Look::_square.
    uint32_t _what = 0;
    uint32_t _mask = 0;

    Record() : _d{}, _cornerTexels{} {}
};
static_assert(sizeof(Record) == 80);

uint32_t BytesOf(const Colour& colour);
uint32_t Halves(float a, float b);
float LowHalf(uint32_t halves);
float HighHalf(uint32_t halves);

struct Painter::Result {
    // What the painter is told:
    bool _canWait = false; // pictures that aren't ready may be shown some frames later
    bool _isFar = false;   // the graphic is far outside the view, and needs no pictures
    /// How many pixels one unit takes in a graphic that isn't scaled. Large pictures are decoded at least for this
    /// scale, even if the graphic is scaled down, because the graphic may still be growing to its full size.
    float _pixelsInAUnit = 1;
    const std::vector<ShownTexture>* _before = nullptr; // the textures that the graphic has shown until now

    // What the painter reports:
    std::vector<Record> _records;
    std::vector<ShownTexture> _textures; // these stay loaded while they are on the screen
    struct Own {
        uint32_t _record, _texture;
    };
    std::vector<Own> _ownTextures; // records whose picture isn't in the atlas
    /// _isWaiting: the graphic can't be shown yet, because some of its pictures are still being decoded.
    /// _isWaitingForLarge: at least one of these pictures is large.
    bool _isWaiting = false, _isWaitingForLarge = false;
    bool _lacksPictures = false; // pictures were left out because the graphic is far away
    bool _isStretched = false;   // a picture grows, and is stretched until the larger one is decoded
};

/// Returns true for a shape that is opaque except for its rim, and for a picture that is opaque everywhere.
inline bool IsOpaque(const Record& record)
{
    static const uint32_t all = Halves(-1, 1);
    if ((record._what & 7) > Record::Oval || (record._low & record._high) >> 24 != 255)
        return false;
    return !(record._what & Record::Picture) ||
           (record._what & Record::Opaque && record._radiusBorder == all && record._dashSoft == all);
}

/// The next three functions calculate where a record lies in the world, and write that to `result`. `own` is the record
/// in its graphic's own coordinates. PutInWorld() works for every record. It calls PutUprightInWorld() for records with
/// the flag Upright, and PutOthersInWorld() for all others.
void PutOthersInWorld(const Record& own, const Matrix& place, Record& result);
inline void PutUprightInWorld(const Record& own, const Matrix& place, Record& result)
{
    result._a = place._x * own._a._x + place._y * own._a._y + place._at;
    result._b = place._x * own._b._x;
    result._c = place._y * own._c._y;
}
inline void PutInWorld(const Record& own, const Matrix& place, Record& result)
{
    if (own._what & Record::Upright)
        return PutUprightInWorld(own, place, result);
    PutOthersInWorld(own, place, result);
}
/// Copies everything except the place from `own` to `result`, and multiplies the colours by `tint`. Call PutInWorld()
/// afterwards to set the place. `mask` is an index in FlatList::Masks().
void Tint(const Record& own, const Colour& tint, uint32_t mask, Record& result);

}
