#pragma once
#include "engine/scene/space.h"
#include "graphic.h"

namespace engine {

/// A drawn line through any number of points, with round corners and ends. A single point makes a dot.
///
/// Points and lengths are in world coordinates or, if `_inWorld` is false, in the object's own coordinates. On a canvas
/// that lies directly on the screen, world coordinates are places on the screen (see engine/scene/screen.h).
class Line : public Graphic {
public:
    Line() { _takesTouches = false; }
    void Draw(Painter& painter) override;
    bool ColoursPixelsOnce() const override;
    bool IsInWorld() const override { return _inWorld; }

    size_t Count() const { return _points.size(); }
    Point3 At(size_t index) const { return _points[index]; }
    const std::vector<Point3>& Points() const { return _points; }
    void SetPoints(std::vector<Point3> points);
    void Add(Point3 point);
    /// Adds the point, unless it is nearer than `step` to the last point. Use it for a line that follows a finger.
    /// Returns true if the point was added.
    bool Extend(Point3 point, float step);
    void SetPoint(size_t index, Point3 point);
    void Clear() { SetPoints({}); }
    float LengthOfAll() const;

    void SetClosed(bool closed);
    void SetWidth(float start, float end);
    void SetWidth(float width) { SetWidth(width, width); }
    float StartWidth() const { return _width; }
    float EndWidth() const { return _endWidth < 0 ? _width : _endWidth; }
    void SetColours(Colour start, Colour end);
    void SetColour(Colour colour) { SetColours(colour, colour); }
    Colour StartColour() const { return _colour; }

protected:
    std::vector<Point3> _points;
    bool _inWorld = true; // if so, the points stay where they are when the object moves
    bool _isClosed = false;
    float _width = 0.1f;
    float _endWidth = -1; // negative: the same as _width
    Colour _colour;
    Colour _endColour{-1, 0, 0, 0}; // negative red: the same as _colour
    float _dash = 0;                // length of a dash; 0: dots, if there is a _gap
    float _gap = 0;                 // distance between dashes or dots; 0: an unbroken line
    Picture _picture;               // repeated along the line

private:
    void DrawBroken(Painter& painter, const std::vector<Painter::Stop>& stops) const;
    void DrawPictures(Painter& painter, const std::vector<Painter::Stop>& stops, const Texture& texture) const;
    DESCRIBE(Line, Graphic, _points, _inWorld, _isClosed, _width, _endWidth, _colour, _endColour, _dash, _gap, _picture,
             Clear, SetColour)
};

}
