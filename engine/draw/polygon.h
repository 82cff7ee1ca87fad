#pragma once
#include "engine/scene/space.h"
#include "graphic.h"

namespace engine {

/// Base class of flat areas that are filled with one colour. They have smooth edges, and can have a border. They can be
/// on a canvas or in the world.
class FilledArea : public Graphic {
public:
    bool ColoursPixelsOnce() const override;
    Colour GetColour() const { return _colour; }
    void SetColour(Colour colour);
    void SetBorder(Colour colour, float width);

protected:
    using Outline = std::vector<Point>;
    FilledArea() { _takesTouches = false; }
    /// `triangles` has three points for each triangle.
    void Fill(Painter& painter, const std::vector<Point>& triangles, const std::vector<Outline>& outlines) const;

private:
    Colour _colour;
    Colour _edge;
    float _border = 0; // its width; it is centred on the outline
    DESCRIBE(FilledArea, Graphic, _colour, _edge, _border, SetColour)
};

/// The area inside any outline that doesn't cross itself: a star, an arrow, a piece of a puzzle.
class Polygon final : public FilledArea {
public:
    void Draw(Painter& painter) override;
    const std::vector<Point>& Points() const { return _points; }
    void SetPoints(std::vector<Point> points);
    bool Contains(Point place) const; // `place` is in the object's own coordinates

private:
    std::vector<Point> _points; // in the object's own coordinates, clockwise or not
    DESCRIBE(Polygon, FilledArea, _points)
};

/// A slice of a disc or ring, such as a coloured field of a wheel of fortune. With SetFill(), it can also show
/// progress, or the time that is left.
class RingSector final : public FilledArea {
public:
    void Draw(Painter& painter) override;
    void SetAngles(float from, float degrees);
    void SetHole(float part);
    float Fill() const { return _fill; }
    void SetFill(float part); // limited to 0 ... 1

private:
    float _radius = 0;     // 0: as large as fits into the object's rectangle
    float _hole = 0;       // radius of the hole, as a part of _radius
    float _from = 90;      // the angle at which the slice starts; 0: right, 90: up
    float _degrees = -360; // the angle of the slice; negative: clockwise
    float _fill = 1;       // the part of _degrees that is shown
    DESCRIBE(RingSector, FilledArea, _radius, _hole, _from, _degrees, _fill, SetFill)
};

}
