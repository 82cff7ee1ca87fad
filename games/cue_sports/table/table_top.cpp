#include "table_top.h"
#include "engine/draw/solid.h"
#include <cmath>

namespace CueSports {

COMPONENT(TableTop);

static float Degrees(float sine) { return std::asin(sine) * 57.29578f; }

/// Only the points around the holes are calculated. Between two holes, the edge is a straight line.
std::vector<Point> TableTop::EdgeAlong(Side of) const
{
    std::vector<Point> edge;
    const auto goAround = [&](Point hole, float radius, float from, float to) {
        constexpr int Steps = 20;
        if (of == Side::Near)
            from += 360;
        for (int i = 0; i <= Steps; ++i)
            edge.push_back(hole + DirectionOf(Lerp(from, to, float(i) / Steps)) * radius);
    };
    // Where the straight edges meet the holes
    const float corner = Degrees((_half._x - _cornerHole._x) / _cornerRadius);
    const float side = Degrees((_half._y - _sideHole._y) / _sideRadius);
    for (const float turn : {0.0f, 180.0f}) {
        const float way = turn == 0 ? 1 : -1;
        goAround(_cornerHole * way, _cornerRadius, turn - 90 + corner, turn + 180 - corner);
        goAround(_sideHole * way, _sideRadius, turn + side, turn + 180 - side);
        goAround(_cornerHole * Point{-way, way}, _cornerRadius, turn + corner, turn + 270 - corner);
    }
    return edge;
}

/// Returns the point of the frame's outer edge that is straight across from a point of its inner edge. The outer
/// corners are round, with the holes as their centres.
Point TableTop::OuterOf(Point inner) const
{
    const Point hole{std::copysign(_cornerHole._x, inner._x), std::copysign(_cornerHole._y, inner._y)};
    const bool isBeyondX = std::abs(inner._x) > _cornerHole._x, isBeyondZ = std::abs(inner._y) > _cornerHole._y;
    if (isBeyondX && isBeyondZ)
        return hole + Direction(inner - hole) * (_outerHalf._x - _cornerHole._x);
    return isBeyondZ ? Point{inner._x, std::copysign(_outerHalf._y, inner._y)}
                     : Point{std::copysign(_outerHalf._x, inner._x), inner._y};
}

void TableTop::OnCreate()
{
    _cloth->SetMesh(Cloth());
    _frame->SetMesh(Frame());
}

Mesh TableTop::Cloth() const
{
    Mesh::Corners corners{{{0, _clothHeight, 0}, {0, 1, 0}, {}}};
    Mesh::Triangles triangles;
    const std::vector<Point> cloth = EdgeAlong(Side::Near);
    for (uint32_t i = 0; i < cloth.size(); ++i) {
        corners.push_back({{cloth[i]._x, _clothHeight, cloth[i]._y}, {0, 1, 0}, {}});
        triangles.insert(triangles.end(), {0, uint32_t((i + 1) % cloth.size()) + 1, i + 1});
    }
    return Mesh(std::move(corners), std::move(triangles));
}

Mesh TableTop::Frame() const
{
    // The frame's cross-section, from the inner edge over the top to the outer edge. _outwards is 0 at the inner edge
    // and 1 at the outer edge.
    const struct {
        float _outwards, _height;
    } profile[] = {{0, -0.15f},           {0, _frameHeight - 0.008f}, {0.12f, _frameHeight},
                   {0.85f, _frameHeight}, {1, _frameHeight - 0.012f}, {1, -0.15f}};
    Mesh::Corners corners;
    Mesh::Triangles triangles;
    const std::vector<Point> inner = EdgeAlong(Side::Far);
    const uint32_t count = inner.size();
    for (const auto& [outwards, height] : profile)
        for (const Point from : inner) {
            const Point at = Lerp(from, OuterOf(from), outwards);
            corners.push_back({{at._x, height, at._y}, {}, {}});
        }
    for (uint32_t a = 0; a < corners.size() - count; ++a) {
        const uint32_t b = a % count + 1 < count ? a + 1 : a + 1 - count;
        triangles.insert(triangles.end(), {a, b, a + count, b, b + count, a + count});
    }
    Mesh::FindNormals(corners, triangles);
    return Mesh(std::move(corners), std::move(triangles));
}

}
