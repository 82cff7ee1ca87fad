#include "flat.h"
#include <algorithm>
#include <box2d/b2_distance.h>
#include <cmath>

namespace engine {

// Exact distances and casts. Box2D's own functions add a layer of a hundredth of a metre around polygons.

Rectangle BoundsOf(const FlatPiece& piece)
{
    Point min = piece._points[0], max = min;
    for (int i = 1; i < piece._count; ++i) {
        const Point p = piece._points[i];
        min = {std::min(min._x, p._x), std::min(min._y, p._y)};
        max = {std::max(max._x, p._x), std::max(max._y, p._y)};
    }
    const float r = piece._radius;
    return {min._x - r, min._y - r, max._x - min._x + 2 * r, max._y - min._y + 2 * r};
}

float DistanceOf(const Point* a, int aCount, const Point* b, int bCount, Point* way)
{
    static_assert(sizeof(Point) == sizeof(b2Vec2));
    b2DistanceInput input;
    input.proxyA.m_vertices = reinterpret_cast<const b2Vec2*>(a);
    input.proxyA.m_count = aCount;
    input.proxyB.m_vertices = reinterpret_cast<const b2Vec2*>(b);
    input.proxyB.m_count = bCount;
    input.transformA.SetIdentity();
    input.transformB.SetIdentity();
    input.useRadii = false;
    b2SimplexCache cache;
    cache.count = 0;
    b2DistanceOutput output;
    b2Distance(&output, &cache, &input);
    // If the shapes overlap, Box2D can return a tiny rounding error instead of 0.
    if (output.distance <= 4 * b2_epsilon * output.pointA.Length())
        return 0;
    if (way)
        *way = Direction(Point{output.pointB.x - output.pointA.x, output.pointB.y - output.pointA.y});
    return output.distance;
}
float DistanceOf(const FlatPiece& a, const FlatPiece& b, Point* way)
{
    const float distance = a._count == 1 && b._count == 1 && !way
                               ? Distance(a._points[0], b._points[0])
                               : DistanceOf(a._points, a._count, b._points, b._count, way);
    return std::max(0.0f, distance - a._radius - b._radius);
}

static float Area(const FlatPiece& piece)
{
    float area = 0;
    for (int i = 0; i < piece._count; ++i)
        area += Cross(piece._points[i], piece._points[(i + 1) % piece._count]);
    return area / 2;
}

float AreaOf(const FlatPiece& piece)
{
    const float r = piece._radius;
    const float along = piece._count == 2 ? Distance(piece._points[0], piece._points[1]) : 0;
    return piece._count > 2 ? std::fabs(Area(piece)) : b2_pi * r * r + 2 * r * along;
}

static float DistanceToSide(Point a, Point b, Point place)
{
    const Point side = b - a;
    const float square = Dot(side, side);
    return Distance(place, a + side * (square > 0 ? Clamp(Dot(place - a, side) / square, 0, 1) : 0));
}

static bool HoldsGrown(const FlatPiece& piece, Point place, float radius)
{
    if (piece._count == 1)
        return Distance(piece._points[0], place) <= radius;
    bool left = false, right = false;
    for (int i = 0; i < piece._count; ++i) {
        const Point a = piece._points[i], b = piece._points[(i + 1) % piece._count];
        if (radius > 0 && DistanceToSide(a, b, place) <= radius)
            return true;
        const float turn = Cross(b - a, place - a);
        left |= turn > 0;
        right |= turn < 0;
    }
    return piece._count > 2 && !(left && right);
}
bool Holds(const FlatPiece& piece, Point place) { return HoldsGrown(piece, place, piece._radius); }

// ---- rays ----

static void Nearer(FlatHit& hit, float distance, Point normal)
{
    if (distance >= 0 && distance < hit._distance)
        hit = {distance, normal};
}

static void CastOnCorner(Point corner, float radius, Point from, Point direction, FlatHit& hit)
{
    const Point way = from - corner;
    const float along = Dot(way, direction);
    const float root = along * along - Dot(way, way) + radius * radius;
    if (along > 0 || root < 0)
        return;
    const float distance = -along - std::sqrt(root);
    Nearer(hit, distance, Direction(way + direction * distance));
}

/// Casts onto one side of an outline, which can be met from its left or its right.
static void CastOnSide(Point a, Point b, float radius, Point from, Point direction, FlatHit& hit)
{
    const Point side = b - a;
    Point normal = Direction(Point{side._y, -side._x});
    if (Dot(normal, direction) > 0)
        normal = -normal;
    const float speed = Dot(normal, direction);
    if (speed == 0)
        return;
    const float distance = Dot(a + normal * radius - from, normal) / speed;
    const float part = Dot(from + direction * distance - a, side) / Dot(side, side);
    if (part >= 0 && part <= 1)
        Nearer(hit, distance, normal);
}

/// Casts a ray onto a filled form with sharp corners. Each side of the form cuts off the part of the ray that lies
/// beyond this side. What is left of the ray lies in the form.
static bool CastOnOutline(const FlatPiece& piece, Point from, Point direction, float length, FlatHit& hit)
{
    const float way = Area(piece) < 0 ? -1 : 1;
    float in = 0, out = length;
    Point normal = -direction;
    for (int i = 0; i < piece._count; ++i) {
        const Point a = piece._points[i], side = (piece._points[(i + 1) % piece._count] - a) * way;
        const Point outwards{side._y, -side._x};
        const float depth = Dot(outwards, a - from), speed = Dot(outwards, direction);
        if (speed > 0)
            out = std::min(out, depth / speed);
        else if (speed < 0 && depth / speed > in) {
            in = depth / speed;
            normal = outwards;
        }
        if (out < in || (speed == 0 && depth < 0))
            return false;
    }
    hit = {in, Direction(normal)};
    return true;
}

bool Cast(const FlatPiece& piece, Point from, Point direction, float radius, float length, FlatHit& hit)
{
    radius += piece._radius;
    if (radius == 0 && piece._count > 2)
        return CastOnOutline(piece, from, direction, length, hit);
    if (HoldsGrown(piece, from, radius)) {
        hit = {0, -direction};
        return true;
    }
    FlatHit nearest{INFINITY, {}};
    for (int i = 0; i < piece._count; ++i) {
        const Point a = piece._points[i], b = piece._points[(i + 1) % piece._count];
        if (radius > 0)
            CastOnCorner(a, radius, from, direction, nearest);
        if (i + 1 < piece._count || piece._count > 2)
            CastOnSide(a, b, radius, from, direction, nearest);
    }
    if (nearest._distance > length)
        return false;
    hit = nearest;
    return true;
}

/// Moves a piece on by the distance that is certainly free, again and again, until it touches the other piece.
bool Cast(const FlatPiece& piece, const FlatPiece& moving, Point direction, float length, FlatHit& hit)
{
    FlatPiece at = moving;
    Point normal = -direction;
    float way = 0;
    for (int i = 0; i < 32; ++i) {
        const float free = DistanceOf(piece, at, &normal);
        if (free < 1e-4f * (1 + length)) {
            hit = {way, way > 0 ? normal : -direction};
            return true;
        }
        way += free;
        if (way > length)
            return false;
        for (int k = 0; k < at._count; ++k)
            at._points[k] = moving._points[k] + direction * way;
    }
    return false; // passes by, closely
}

}
