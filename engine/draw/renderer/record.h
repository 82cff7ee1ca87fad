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
        Plain = 128,       // shows all of a picture in one colour
        Whole = 1 << 20,   // a whole picture, whose edges are smooth when it is turned
        Upright = 1 << 21, // upright in the plane of its graphic, so that its place in the world is quickly calculated
        Opaque = 1 << 22,  // this part of a picture hides what is behind it
        // The second or a later part of a picture. It isn't drawn while the picture is turned: the first part then
        // shows the whole picture, so that there are no seams.
        Further = 1 << 23
    };

    // What _a, _b, _c and _d hold depends on the kind:
    // Box, Oval: the middle, and from there the ways to the right and the upper edge.
    // Line: its start and end, and the points of the line before and after these.
    // Hill: its start and end, and the points below these.
    // Corners: lower left, lower right, upper left, upper right.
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
            // Each of these two holds two 16-bit floats:
            // Shape: radius and border, then dash and softness.
            // Picture: the left and right end of the part to draw, then its low and high end. The whole picture goes
            // from -1 to 1.
            // Line: half its width at the start and at the end. The second isn't used.
            uint32_t _radiusBorder;
            uint32_t _dashSoft;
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
    bool _canWait = false; // pictures that aren't ready may be shown some frames later
    bool _isFar = false;   // the graphic is far outside the view, and needs no pictures
    /// How many pixels a unit of the world takes. Pictures are decoded for at least this scale, even if the graphic is
    /// smaller now: it has probably just begun to grow.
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

/// Calculates where a record lies in the world. `own` is the record in its graphic's own coordinates, and `result` gets
/// the place. This function is only for records that aren't Upright. PutInWorld() takes all.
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
/// Fills the rest of `result`: the colours of `own`, changed by the tint, and the mask.
void Tint(const Record& own, const Colour& tint, uint32_t mask, Record& result);

}
