#pragma once
#include "engine/scene/space.h"
#include "graphic.h"

namespace engine {

/// An area of one colour with smooth edges and, if wanted, a border. It works on a canvas and in the world.
class FilledArea : public Graphic {
public:
    bool ColoursPixelsOnce() const override;
    Colour GetColour() const { return _colour; }
    void SetColour(Colour colour);
    void SetBorder(Colour colour, float width);

protected:
    using Outline = std::vector<Point>;
    FilledArea() { _takesTouches = false; }
    /// `triangles`: three corners each.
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
    bool Contains(Point place) const; // in its object's own space

private:
    std::vector<Point> _points; // in its object's own space, clockwise or not
    DESCRIBE(Polygon, FilledArea, _points)
};

/// A slice of a disc or ring: a field of a wheel, a clock that runs down.
class RingSector final : public FilledArea {
public:
    void Draw(Painter& painter) override;
    void SetAngles(float from, float degrees);
    void SetHole(float part);
    float Fill() const { return _fill; }
    void SetFill(float part); // cut to 0 ... 1

private:
    float _radius = 0;     // 0: as large as fits into the object's rectangle
    float _hole = 0;       // as a part of the radius
    float _from = 90;      // 0: right, 90: up
    float _degrees = -360; // negative: clockwise
    float _fill = 1;       // part of _degrees that is shown
    DESCRIBE(RingSector, FilledArea, _radius, _hole, _from, _degrees, _fill, SetFill)
};

}
