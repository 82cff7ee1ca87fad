#pragma once
#include "texture.h"

namespace engine {

struct Record;

/// The colours, corners and border of a flat shape. Lengths are in the graphic's own units.
struct Look {
    Colour _top{}, _bottom{}; // colours at the top and the bottom; white unless set
    float _radius = 0;        // of the corners; half the shorter side at most
    Colour _edge{};
    float _border = 0;   // width of the border, which lies inside the outline
    float _dash = 0;     // length of a dash with its gap; 0: an unbroken border
    float _softness = 0; // > 0: blurs the edge, as for a shadow, over this length on both sides of the outline
    bool _oval = false;  // if not, a rounded rectangle
    /// The corners that aren't rounded: the sum of 1 lower left, 2 lower right, 4 upper left, 8 upper right.
    uint8_t _square = 0;
    DESCRIBE_RECORD(Look, _top, _bottom, _radius, _edge, _border, _dash, _softness, _oval, _square)
};

/// Records what a graphic looks like, in the graphic's own coordinates: the object's pivot is (0, 0), x points right
/// and y up. The engine keeps the result, so place, tint and opacity can change in every frame without a new call of
/// Graphic::Draw(). Colours given here are multiplied by the graphic's tint.
class Painter {
public:
    struct Result;
    Painter(Result& result, float pixels) : _result(result), _pixels(pixels) {} // called by the renderer

    void Shape(const Rectangle& area, const Look& look);
    /// Draws the shape at any angle. `right` and `up` lead from the middle to the right and the upper edge.
    void Shape(Point3 middle, Point3 right, Point3 up, const Look& look);
    /// Draws `part` of the texture, given as fractions from the texture's lower left corner. If the width or height of
    /// `part` is negative, the picture is mirrored.
    void Picture(const Rectangle& area, const Texture& texture, Colour colour = {}, Rectangle part = {0, 0, 1, 1});
    void Picture(Point3 middle, Point3 right, Point3 up, const Texture& texture, Colour colour = {},
                 Rectangle part = {0, 0, 1, 1});
    /// Fills the area with copies of the picture: `repeat` tells how many lie side by side and above each other.
    /// `offset` moves them all; 1 is a whole picture.
    void Tiles(const Rectangle& area, const Texture& texture, Point repeat, Point offset, Colour colour = {});
    /// Stretches the picture to fill the area, but keeps the width of its border. `border` is this width in texels
    /// (pixels of the texture). `unit` is the size at which a texel of the border is drawn, in the graphic's units.
    void Frame(const Rectangle& area, const Texture& texture, float border, float unit, Colour colour = {});
    /// Draws a picture that was made for its exact size on the screen, such as a line of text. To keep the picture
    /// sharp, the engine moves it to whole pixels, unless it is turned or scaled. If `ownColour` is true, the graphic's
    /// tint changes only the opacity, so that coloured words keep their colours.
    void Sharp(const Rectangle& area, const Texture& texture, Colour colour = {}, bool ownColour = false);
    /// Draws a picture between any four corners, in this order: lower left, lower right, upper left, upper right.
    /// `parts` are the points of the texture that belong to them, as fractions from its lower left corner.
    void Corners(const Point3 (&corners)[4], const Point (&parts)[4], const Texture& texture, Colour colour = {});
    /// Draws the part of a picture that a clock's hand sweeps over. It starts at the angle `from` (0 is right, 90 up)
    /// and turns by `degrees`, clockwise if they are negative.
    void Sector(const Rectangle& area, const Texture& texture, float from, float degrees, Colour colour = {});

    struct Stop {
        Point3 _at;
        float _width = 1;
        Colour _colour;
    };
    /// Draws a line that always faces the camera. Its corners and ends are round. To close the line, repeat its first
    /// stop at the end and set `isClosed` to true.
    void Line(const Stop* stops, size_t count, bool isClosed = false);
    /// Fills everything between a line and the height `base`, for hills and waves. The colour changes gradually from
    /// `top` at the line to `bottom` at the base.
    void Hill(const Point* line, size_t count, float base, Colour top, Colour bottom);

    /// If `face` is true, everything drawn from now on faces the camera, however the object is turned. Use this for
    /// sparks, or for labels among solids.
    void FaceCamera(bool face) { _facing = face; }

    /// Returns how many pixels of the screen one unit of the graphic takes. When this number has changed noticeably, a
    /// graphic that asked for it is drawn again.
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
