#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/space.h"
#include "texture_body.h"

namespace engine {

// The inside of the renderer. Components never include this.

/// One instance for the graphics card.
struct Record {
    enum Kind : uint32_t { Box, Oval, Line, Hill, Corners };
    // Without an outline of its own; starts on a whole pixel; takes only the opacity of a tint; turns to the
    // camera; takes one colour for all of a picture; a whole picture, whose edges are smooth when it is turned; lies
    // upright in its graphic's own plane, so that it is quickly put in the world; hides what lies behind this part of a
    // picture; one of its further parts: turned, the first one shows all of it, as there would be seams between them.
    enum Flag : uint32_t {
        Hard = 8,
        Sharp = 16,
        OwnColour = 32,
        Facing = 64,
        Plain = 128,
        Whole = 1 << 20,
        Upright = 1 << 21,
        Opaque = 1 << 22,
        Further = 1 << 23
    };

    // Box, Oval: middle, half axes to the right and up. Line: from, to, the points before and after.
    // Hill: from, to, and the points below them. Corners: lower left, lower right, upper left, upper right.
    Point3 _a, _b, _c;
    union {
        Point3 _d;
        struct {
            float _halfWidth, _halfHeight; // in own units
            uint32_t _edge;
        };
    };
    uint32_t _low = ~0u, _high = ~0u; // colours, red in the lowest byte. Line: at its start and end
    union {
        uint16_t _cornerTexels[8]; // Corners: x and y of each
        struct {
            uint16_t _texels[4];    // left, low, right, high
            uint32_t _radiusBorder; // pairs of halves. Line: half its width at both ends
            uint32_t _dashSoft;     // Hard: instead of all these left, right, low and high end of this part, -1 to 1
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
    bool _canWait = false;                              // pictures that aren't ready may come some frames later
    bool _isFar = false;                                // it lies far outside the view, and needs no pictures
    float _pixelsInAUnit = 1;                           // what has just begun to grow will probably reach that
    const std::vector<ShownTexture>* _before = nullptr; // what the graphic has shown until now

    // What it tells:
    std::vector<Record> _records;
    std::vector<ShownTexture> _textures; // stay loaded while they are on the screen
    struct Own {
        uint32_t _record, _texture;
    };
    std::vector<Own> _ownTextures;                       // records whose picture doesn't lie in the atlas
    bool _isWaiting = false, _isWaitingForLarge = false; // pictures are still being decoded: it can't be shown yet
    bool _lacksPictures = false;                         // as it is far
    bool _isStretched = false; // one of these grows, and the rest of it is still being decoded
};

/// A shape, but for its rim, or a whole picture.
inline bool IsOpaque(const Record& record)
{
    static const uint32_t all = Halves(-1, 1);
    if ((record._what & 7) > Record::Oval || (record._low & record._high) >> 24 != 255)
        return false;
    return !(record._what & Record::Hard) ||
           (record._what & Record::Opaque && record._radiusBorder == all && record._dashSoft == all);
}

/// Writes an own record as it lies in the world.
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
/// The same for everything else of it.
void Tint(const Record& own, const Colour& tint, uint32_t mask, Record& result);

}
