#include "polygon.h"
#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(Polygon);
COMPONENT(RingSector);

// ---- what both share ----

bool FilledArea::ColoursPixelsOnce() const
{
    return std::min(_colour._a, _border > 0 ? _edge._a : 1) * _tint._a < 0.99f;
}

void FilledArea::SetColour(Colour colour)
{
    _colour = colour;
    Redraw();
}
void FilledArea::SetBorder(Colour colour, float width)
{
    _edge = colour;
    _border = width;
    Redraw();
}

static void DrawAround(Painter& painter, const std::vector<Point>& outline, float width, Colour colour)
{
    std::vector<Painter::Stop> stops;
    for (size_t i = 0; i <= outline.size(); ++i)
        stops.push_back({outline[i % outline.size()], width, colour});
    painter.Line(stops.data(), stops.size(), true);
}

void FilledArea::Fill(Painter& painter, const std::vector<Point>& triangles, const std::vector<Outline>& outlines) const
{
    static constexpr uint8_t Pixel[] = {255, 255, 255, 255};
    static const Texture& white = *new Texture(Texture::FromPixels(1, 1, Pixel));
    // Triangles have hard edges: a line of a pixel and a half smooths them.
    const float hair = 1.5f / std::max(painter.Pixels(), 1e-3f);
    const auto drawRim = [&] {
        for (const Outline& outline : outlines)
            DrawAround(painter, outline, std::max(_border, hair), _border > 0 ? _edge : _colour);
    };
    const bool firstWins = ColoursPixelsOnce();
    if (firstWins)
        drawRim();
    for (size_t i = 0; i + 2 < triangles.size(); i += 3)
        painter.Corners({triangles[i], triangles[i + 1], triangles[i + 2], triangles[i + 2]}, {}, white, _colour);
    if (!firstWins)
        drawRim();
}

// ---- polygons ----

void Polygon::SetPoints(std::vector<Point> points)
{
    _points = std::move(points);
    Redraw();
}

bool Polygon::Contains(Point place) const
{
    bool isInside = false;
    for (size_t i = 0; i < _points.size(); ++i) {
        const Point a = _points[i], b = _points[(i + 1) % _points.size()];
        if ((a._y > place._y) != (b._y > place._y))
            isInside ^= place._x < Lerp(a._x, b._x, (place._y - a._y) / (b._y - a._y));
    }
    return isInside;
}

static std::vector<Point> CounterClockwise(std::vector<Point> outline)
{
    float area = 0;
    for (size_t i = 0; i < outline.size(); ++i)
        area += Cross(outline[i], outline[(i + 1) % outline.size()]);
    if (area < 0)
        std::reverse(outline.begin(), outline.end());
    return outline;
}

/// Returns true if the corner b, between a and c, can be cut off from the outline. TrianglesOf() splits a polygon into
/// triangles by cutting off one corner after the other.
static bool IsEar(const std::vector<Point>& outline, Point a, Point b, Point c)
{
    const auto isInTheWay = [&](Point p) {
        return !(p == a || p == b || p == c) && Cross(b - a, p - a) >= 0 && Cross(c - b, p - b) >= 0 &&
               Cross(a - c, p - c) >= 0;
    };
    const float bend = Cross(b - a, c - b);
    return bend == 0 || (bend > 0 && std::none_of(outline.begin(), outline.end(), isInTheWay));
}

static std::vector<Point> TrianglesOf(std::vector<Point> outline)
{
    std::vector<Point> triangles;
    for (size_t i = 0, refused = 0; outline.size() > 2 && refused < outline.size();) {
        const size_t count = outline.size();
        i %= count;
        const Point a = outline[(i + count - 1) % count], b = outline[i], c = outline[(i + 1) % count];
        if (!IsEar(outline, a, b, c)) {
            ++i, ++refused;
            continue;
        }
        triangles.insert(triangles.end(), {a, b, c});
        outline.erase(outline.begin() + std::ptrdiff_t(i));
        refused = 0;
    }
    return triangles;
}

void Polygon::Draw(Painter& painter)
{
    if (_points.size() < 3)
        return;
    const Outline outline = CounterClockwise(_points);
    Fill(painter, TrianglesOf(outline), {outline});
}

// ---- sectors ----

void RingSector::SetAngles(float from, float degrees)
{
    _from = from;
    _degrees = degrees;
    Redraw();
}
void RingSector::SetHole(float part)
{
    _hole = part;
    Redraw();
}
void RingSector::SetFill(float part)
{
    _fill = std::isnan(part) ? 0 : Clamp(part, 0, 1);
    Redraw();
}

void RingSector::Draw(Painter& painter)
{
    const Rectangle area = Owner().LocalRect();
    const float radius = _radius > 0 ? _radius : std::min(area._width, area._height) / 2;
    const Point middle{area._x + area._width / 2, area._y + area._height / 2};
    const float turn = Clamp(_degrees * _fill, -360, 360), degrees = std::abs(turn), from = _from + std::min(turn, 0.f);
    if (degrees == 0 || radius <= 0)
        return;

    constexpr float DegreesAStep = 3;
    const int steps = int(std::ceil(degrees / DegreesAStep));
    Outline outer, inner;
    std::vector<Point> triangles;
    for (int i = 0; i <= steps; ++i) {
        const Point way = DirectionOf(from + degrees * float(i) / float(steps)) * radius;
        outer.push_back(middle + way);
        inner.push_back(middle + way * _hole);
        if (i > 0)
            triangles.insert(triangles.end(), {inner[i - 1], outer[i - 1], outer[i]});
        if (i > 0 && _hole > 0)
            triangles.insert(triangles.end(), {inner[i - 1], outer[i], inner[i]});
    }
    if (degrees < 360) {
        outer.insert(outer.end(), inner.rbegin(), inner.rend());
        return FilledArea::Fill(painter, triangles, {outer});
    }
    outer.pop_back();
    inner.pop_back();
    FilledArea::Fill(painter, triangles, _hole > 0 ? std::vector{outer, inner} : std::vector<Outline>{outer});
}

}
