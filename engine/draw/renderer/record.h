#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/space.h"
#include "texture_body.h"

namespace engine {

// The inside of the renderer. Components never include this.

/// One instance for the graphics card: a shape, a picture or a part of it, or a piece of a line or hill.
struct Record {
    enum Kind : uint32_t { Box, Oval, Line, Hill, Corners };
    enum Flag : uint32_t {
        Picture = 8,       // a picture: no border, round corners or soft edge
        Sharp = 16,        // starts on a whole pixel
        OwnColour = 32,    // only the opacity of a tint changes it
        Facing = 64,       // turns towards the camera
        Plain = 128,       // one colour for all of a picture
        Whole = 1 << 20,   // a whole picture, whose edges are smooth when it is turned
        Upright = 1 << 21, // upright in its graphic's own plane, so that it is quickly put in the world
        Opaque = 1 << 22,  // this part of a picture hides what is behind
        // Not the first part of a picture. When the picture is turned, its first part shows all of it, to avoid seams.
        Further = 1 << 23
    };

    // Box, Oval: middle, half axes to the right and up. Line: from, to, the points before and after.
    // Hill: from, to, and the points below them. Corners: lower left, lower right, upper left, upper right.
    Point3 _a, _b, _c;
    union {
        Point3 _d;
        struct {
            float _halfWidth, _halfHeight; // in units of the graphic
            uint32_t _edge;
        };
    };
    uint32_t _low = ~0u, _high = ~0u; // colours, red in the lowest byte. Line: at its start and end
    union {
        uint16_t _cornerTexels[8]; // Corners: x and y of each
        struct {
            uint16_t _texels[4];    // left, low, right, high
            uint32_t _radiusBorder; // pairs of half floats. Line: half its width at both ends
            uint32_t _dashSoft;     // Picture: these two hold the left, right, low and high end of the part, -1 to 1
        };
    };
    uint32_t _what = 0; // kind, flags, layer << 8, square corners << 16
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
    bool _canWait = false;    // pictures that aren't ready may come some frames later
    bool _isFar = false;      // it lies far outside the view, and needs no pictures
    float _pixelsInAUnit = 1; // of the view: a graphic that has just begun to grow will probably reach this size
    const std::vector<ShownTexture>* _before = nullptr; // textures that the graphic has shown until now

    // What the painter reports:
    std::vector<Record> _records;
    std::vector<ShownTexture> _textures; // stay loaded while they are on the screen
    struct Own {
        uint32_t _record, _texture;
    };
    std::vector<Own> _ownTextures;                       // records whose picture doesn't lie in the atlas
    bool _isWaiting = false, _isWaitingForLarge = false; // pictures are still being decoded: it can't be shown yet
    bool _lacksPictures = false;                         // pictures were left out because the graphic is far away
    bool _isStretched = false; // a picture grows, and is stretched until the larger one is decoded
};

/// True for a shape that is opaque except for its rim, and for a picture that is opaque everywhere.
inline bool IsOpaque(const Record& record)
{
    static const uint32_t all = Halves(-1, 1);
    if ((record._what & 7) > Record::Oval || (record._low & record._high) >> 24 != 255)
        return false;
    return !(record._what & Record::Picture) ||
           (record._what & Record::Opaque && record._radiusBorder == all && record._dashSoft == all);
}

/// Takes `own`, a record in its graphic's own space, and writes to `result` where it lies in the world. Only for
/// records that aren't Upright; PutInWorld() takes all.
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
/// Writes the rest of the record, with its tint and mask.
void Tint(const Record& own, const Colour& tint, uint32_t mask, Record& result);

}
