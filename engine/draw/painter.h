#pragma once
#include "texture.h"

namespace engine {

struct Record;

/// How a flat shape is filled and edged. Lengths are in the graphic's own units.
struct Look {
    Colour _top{}, _bottom{}; // white, if not set
    float _radius = 0;        // of the corners; cut to half the shorter side
    Colour _edge{};
    float _border = 0;   // inside the outline
    float _dash = 0;     // length of a dash with its gap; 0: an unbroken border
    float _softness = 0; // > 0: a shadow that fades over this length on both sides of the outline
    bool _oval = false;  // if not, a rounded rectangle
    uint8_t _square = 0; // corners that stay square: 1 lower left, 2 lower right, 4 upper left, 8 upper right
    DESCRIBE_RECORD(Look, _top, _bottom, _radius, _edge, _border, _dash, _softness, _oval, _square)
};

/// Records what a graphic looks like, in the graphic's own space: the object's pivot is (0, 0), x right, y up. The
/// result is kept, so place, tint and opacity may change in every frame without drawing again. Colours given here are
/// multiplied by the graphic's tint.
class Painter {
public:
    struct Result;
    Painter(Result& result, float pixels) : _result(result), _pixels(pixels) {} // called by the renderer

    void Shape(const Rectangle& area, const Look& look);
    /// Draws the shape at any angle. `right` and `up` lead from the middle to the right and the upper edge.
    void Shape(Point3 middle, Point3 right, Point3 up, const Look& look);
    /// Shows `part` of the texture, in fractions from its lower left corner. A negative width or height mirrors it.
    void Picture(const Rectangle& area, const Texture& texture, Colour colour = {}, Rectangle part = {0, 0, 1, 1});
    void Picture(Point3 middle, Point3 right, Point3 up, const Texture& texture, Colour colour = {},
                 Rectangle part = {0, 0, 1, 1});
    /// Repeats the picture side by side and above itself, moved by `offset`, where 1 is a whole picture.
    void Tiles(const Rectangle& area, const Texture& texture, Point repeat, Point offset, Colour colour = {});
    /// Stretches the picture, except for `border` texels along its edges and corners. `unit`: size of a texel there, in
    /// units of the graphic.
    void Frame(const Rectangle& area, const Texture& texture, float border, float unit, Colour colour = {});
    /// Draws a picture that was made at its real size, such as a line of text. While it is upright and unscaled, it
    /// starts on a whole pixel, and so stays sharp. With `ownColour`, only the opacity of the graphic's tint counts:
    /// for coloured words.
    void Sharp(const Rectangle& area, const Texture& texture, Colour colour = {}, bool ownColour = false);
    /// A picture between any four corners: lower left, lower right, upper left, upper right. `parts` are points of the
    /// texture, as fractions from its lower left corner.
    void Corners(const Point3 (&corners)[4], const Point (&parts)[4], const Texture& texture, Colour colour = {});
    /// The part of a picture that a clock's hand sweeps over. Degrees: 0 is right, 90 up, negative is clockwise.
    void Sector(const Rectangle& area, const Texture& texture, float from, float degrees, Colour colour = {});

    struct Stop {
        Point3 _at;
        float _width = 1;
        Colour _colour;
    };
    /// A line with round corners and ends that always faces the camera. For a closed one, repeat the first stop at the
    /// end.
    void Line(const Stop* stops, size_t count, bool isClosed = false);
    /// Fills everything between a line and the height `base`: hills, waves. The colour fades from the line to the base.
    void Hill(const Point* line, size_t count, float base, Colour top, Colour bottom);

    /// Lets all that is drawn from now on face the camera, however the object is turned: sparks, labels among solids.
    void FaceCamera(bool face) { _facing = face; }

    /// Real pixels for one unit of the graphic. A graphic that asks for this is drawn again when it has changed
    /// noticeably.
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
