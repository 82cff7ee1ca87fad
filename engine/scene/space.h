#pragma once
#include "values.h"

namespace engine {

// Calculates with places, directions and rotations. x points right, y up, and z away from the viewer (a left-handed
// system). Angles are in degrees.

constexpr Point operator+(Point a, Point b) { return {a._x + b._x, a._y + b._y}; }
constexpr Point operator-(Point a, Point b) { return {a._x - b._x, a._y - b._y}; }
constexpr Point operator-(Point a) { return {-a._x, -a._y}; }
constexpr Point operator*(Point a, Point b) { return {a._x * b._x, a._y * b._y}; }
constexpr Point operator*(Point a, float n) { return {a._x * n, a._y * n}; }
constexpr Point operator*(float n, Point a) { return a * n; }
constexpr Point operator/(Point a, float n) { return {a._x / n, a._y / n}; }
constexpr Point& operator+=(Point& a, Point b) { return a = a + b; }
constexpr Point& operator-=(Point& a, Point b) { return a = a - b; }
constexpr Point& operator*=(Point& a, float n) { return a = a * n; }
constexpr bool operator==(Point a, Point b) { return a._x == b._x && a._y == b._y; }

constexpr Point3 operator+(Point3 a, Point3 b) { return {a._x + b._x, a._y + b._y, a._z + b._z}; }
constexpr Point3 operator-(Point3 a, Point3 b) { return {a._x - b._x, a._y - b._y, a._z - b._z}; }
constexpr Point3 operator-(Point3 a) { return {-a._x, -a._y, -a._z}; }
constexpr Point3 operator*(Point3 a, Point3 b) { return {a._x * b._x, a._y * b._y, a._z * b._z}; }
constexpr Point3 operator*(Point3 a, float n) { return {a._x * n, a._y * n, a._z * n}; }
constexpr Point3 operator*(float n, Point3 a) { return a * n; }
constexpr Point3 operator/(Point3 a, float n) { return {a._x / n, a._y / n, a._z / n}; }
constexpr Point3& operator+=(Point3& a, Point3 b) { return a = a + b; }
constexpr Point3& operator-=(Point3& a, Point3 b) { return a = a - b; }
constexpr Point3& operator*=(Point3& a, float n) { return a = a * n; }
constexpr bool operator==(Point3 a, Point3 b) { return a._x == b._x && a._y == b._y && a._z == b._z; }

constexpr float Dot(Point a, Point b) { return a._x * b._x + a._y * b._y; }
constexpr float Dot(Point3 a, Point3 b) { return a._x * b._x + a._y * b._y + a._z * b._z; }
constexpr float Cross(Point a, Point b) { return a._x * b._y - a._y * b._x; }
constexpr Point3 Cross(Point3 a, Point3 b)
{
    return {a._y * b._z - a._z * b._y, a._z * b._x - a._x * b._z, a._x * b._y - a._y * b._x};
}
template <class P>
float Length(P a)
{
    return __builtin_sqrtf(Dot(a, a));
}
template <class P>
float Distance(P a, P b)
{
    return Length(a - b);
}
/// Returns `a` with its length changed to 1. If `a` is too short to have a direction, the result has length 0.
template <class P>
P Direction(P a)
{
    const float length = Length(a);
    return length > 1e-5f ? a / length : P{};
}

constexpr float Clamp(float value, float least, float most)
{
    return value < least ? least : value > most ? most : value;
}
constexpr float Lerp(float from, float to, float part) { return from + (to - from) * part; }
constexpr Point Lerp(Point from, Point to, float part) { return from + (to - from) * part; }
constexpr Point3 Lerp(Point3 from, Point3 to, float part) { return from + (to - from) * part; }
constexpr Colour Lerp(Colour from, Colour to, float part)
{
    return {Lerp(from._r, to._r, part), Lerp(from._g, to._g, part), Lerp(from._b, to._b, part),
            Lerp(from._a, to._a, part)};
}
/// Returns `from`, moved towards `to` by at most `most`, and never beyond `to`.
float Towards(float from, float to, float most);
Point Towards(Point from, Point to, float most);
Point3 Towards(Point3 from, Point3 to, float most);

float DegreesOf(Point direction);         // 0: right, 90: up
Point DirectionOf(float degrees);         // length 1
float AngleBetween(Point3 a, Point3 b);   // 0 to 180
float ShortestTurn(float from, float to); // -180 to 180
float LerpAngle(float from, float to, float part);

/// The result turns by b first, then by a.
constexpr Turn operator*(Turn a, Turn b)
{
    return {
        a._w * b._x + a._x * b._w + a._y * b._z - a._z * b._y, a._w * b._y + a._y * b._w + a._z * b._x - a._x * b._z,
        a._w * b._z + a._z * b._w + a._x * b._y - a._y * b._x, a._w * b._w - a._x * b._x - a._y * b._y - a._z * b._z};
}
constexpr Turn Back(Turn a) { return {-a._x, -a._y, -a._z, a._w}; }
constexpr Point3 operator*(Turn turn, Point3 p)
{
    const Point3 axis{turn._x, turn._y, turn._z};
    const Point3 twice = Cross(axis, p) * 2;
    return p + twice * turn._w + Cross(axis, twice);
}
constexpr bool operator==(Turn a, Turn b) { return a._x == b._x && a._y == b._y && a._z == b._z && a._w == b._w; }
Turn TurnAround(Point3 axis, float degrees);
Turn TurnTo(Point3 forward, Point3 up = {0, 1, 0}); // turns the z axis to `forward`
Turn Lerp(Turn from, Turn to, float part);          // turns the short way round
Turn Towards(Turn from, Turn to, float degrees);
float AngleBetween(Turn a, Turn b);

/// Converts places from an inner coordinate system to an outer one, such as from an object's own to the world's. The
/// members are the three axes and the origin (`_at`) of the inner system, as seen in the outer system.
struct Matrix {
    Point3 _x{1, 0, 0}, _y{0, 1, 0}, _z{0, 0, 1};
    Point3 _at;

    constexpr Point3 Turned(Point3 p) const { return _x * p._x + _y * p._y + _z * p._z; } // converts a direction
    constexpr Point3 operator*(Point3 p) const { return Turned(p) + _at; }                // converts a place
    constexpr Matrix operator*(const Matrix& inner) const
    {
        return {Turned(inner._x), Turned(inner._y), Turned(inner._z), *this * inner._at};
    }
    static Matrix Of(Point3 at, Turn turn, Point3 scale);
};

constexpr bool Contains(const Rectangle& area, Point p)
{
    return p._x >= area._x && p._y >= area._y && p._x <= area._x + area._width && p._y <= area._y + area._height;
}

}
