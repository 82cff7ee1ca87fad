#pragma once
#include "texture.h"

namespace engine {

struct Record;

/// How a flat shape is filled and edged. Lengths are in the graphic's own units.
struct Look {
    Colour _top{}, _bottom{}; // white
    float _radius = 0;        // of the corners; cut to half the shorter side
    Colour _edge{};
    float _border = 0;   // inside the outline
    float _dash = 0;     // length of a dash with its gap; 0: an unbroken border
    float _softness = 0; // > 0: a shadow that fades over this length on both sides of the outline
    bool _oval = false;  // else a rounded rectangle
    uint8_t _square = 0; // corners that stay square: 1 lower left, 2 lower right, 4 upper left, 8 upper right
    DESCRIBE_RECORD(Look, _top, _bottom, _radius, _edge, _border, _dash, _softness, _oval, _square)
};

/// Takes down what a graphic looks like, in the graphic's own space: the object's pivot is (0, 0), x right, y up.
/// The result is kept, so place, tint and opacity may change in every frame without drawing again.
/// Colours given here are multiplied by the graphic's tint.
class Painter {
public:
    struct Result;
    Painter(Result& result, float pixels) : _result(result), _pixels(pixels) {} // by the renderer

    void Shape(const Rectangle& area, const Look& look);
    /// The same at any angle: the middle and the ways from there to the right and upper edge.
    void Shape(Point3 middle, Point3 right, Point3 up, const Look& look);
    /// `part` of the texture, as fractions from its lower left corner. A negative width or height mirrors.
    void Picture(const Rectangle& area, const Texture& texture, Colour colour = {}, Rectangle part = {0, 0, 1, 1});
    void Picture(Point3 middle, Point3 right, Point3 up, const Texture& texture, Colour colour = {},
                 Rectangle part = {0, 0, 1, 1});
    /// The same picture side by side, moved by parts of a picture.
    void Tiles(const Rectangle& area, const Texture& texture, Point repeat, Point offset, Colour colour = {});
    /// Edges and corners of `border` texels keep their size, the middle is stretched. `unit`: own units for a texel.
    void Frame(const Rectangle& area, const Texture& texture, float border, float unit, Colour colour = {});
    /// A picture made at the real size (a line of text): starts on a whole pixel while it stands upright and unscaled.
    /// With `ownColour`, the graphic's tint only gives its opacity: coloured words.
    void Sharp(const Rectangle& area, const Texture& texture, Colour colour = {}, bool ownColour = false);
    /// A picture between any four corners: lower left, lower right, upper left, upper right. `parts` are points of the
    /// texture, as fractions from its lower left corner.
    void Corners(const Point3 (&corners)[4], const Point (&parts)[4], const Texture& texture, Colour colour = {});
    /// A part of a picture as a clock's hand uncovers it. Degrees: 0 to the right, 90 up; a negative angle is
    /// clockwise.
    void Sector(const Rectangle& area, const Texture& texture, float from, float degrees, Colour colour = {});

    struct Stop {
        Point3 _at;
        float _width = 1;
        Colour _colour;
    };
    /// A line with round corners and ends. It always faces the camera. A closed one ends where it began.
    void Line(const Stop* stops, size_t count, bool isClosed = false);
    /// Everything between a line and the height `base`: hills, waves. Colours change from the line to the base.
    void Hill(const Point* line, size_t count, float base, Colour top, Colour bottom);

    /// What follows turns to the camera, whatever the object's own turn: sparks, labels among solids.
    void FaceCamera(bool face) { _facing = face; }

    /// Real pixels for one own unit. A graphic that asks is drawn again when this has changed noticeably.
    float Pixels()
    {
        _asked = true;
        return _pixels;
    }
    bool AskedPixels() const { return _asked; }

private:
    Record& Add(uint32_t kind);
    void SetTexture(Record& record, const Texture& texture, const Rectangle& part);
    Result& _result;
    float _pixels;
    bool _asked = false;
    bool _facing = false;
};

}
