#include "space.h"
#include <algorithm>
#include <cmath>

namespace engine {

constexpr float Degrees = 57.29578f;

float Towards(float from, float to, float most)
{
    return std::abs(to - from) <= most ? to : from + std::copysign(most, to - from);
}
template <class P>
static P MoveTowards(P from, P to, float most)
{
    const float distance = Distance(from, to);
    return distance <= most || distance == 0 ? to : from + (to - from) * (most / distance);
}
Point Towards(Point from, Point to, float most) { return MoveTowards(from, to, most); }
Point3 Towards(Point3 from, Point3 to, float most) { return MoveTowards(from, to, most); }

// ---- angles ----

float DegreesOf(Point direction) { return std::atan2(direction._y, direction._x) * Degrees; }
Point DirectionOf(float degrees) { return {std::cos(degrees / Degrees), std::sin(degrees / Degrees)}; }
float AngleBetween(Point3 a, Point3 b)
{
    return std::acos(std::clamp(Dot(Direction(a), Direction(b)), -1.f, 1.f)) * Degrees;
}
float ShortestTurn(float from, float to)
{
    const float turn = std::fmod(to - from, 360.f);
    return turn > 180 ? turn - 360 : turn < -180 ? turn + 360 : turn;
}
float LerpAngle(float from, float to, float part) { return from + ShortestTurn(from, to) * part; }

// ---- turns ----

/// Calculates the sine and cosine of half the angle together. This must be fast, because thousands of sprites need it
/// in every frame. The results are as exact as a float allows.
static Turn TurnAboutZ(float degrees)
{
    if (!(std::abs(degrees) < 1e6f))
        degrees = std::isfinite(degrees) ? std::fmod(degrees, 720.0f) : 0;
    const int quarters = int(degrees * (1 / 180.0f) + std::copysign(0.5f, degrees));
    const float x = (degrees - float(quarters) * 180) * (0.5f / Degrees), xx = x * x; // x: from -pi/4 to pi/4
    const float sine = x + x * xx * (-0.16666655f + xx * (0.0083321608f - xx * 0.00019515296f));
    const float cosine = 1 + xx * (-0.5f + xx * (0.041666646f + xx * (-0.0013887316f + xx * 0.000024433157f)));
    const float sign = quarters & 2 ? -1 : 1;
    return quarters & 1 ? Turn{0, 0, sign * cosine, -sign * sine} : Turn{0, 0, sign * sine, sign * cosine};
}

Turn Turn::ByAngles(Point3 degrees)
{
    if (degrees._x == 0 && degrees._y == 0) // nearly always
        return TurnAboutZ(degrees._z);
    const Point3 half = degrees / (2 * Degrees);
    const float sx = std::sin(half._x), cx = std::cos(half._x);
    const float sy = std::sin(half._y), cy = std::cos(half._y);
    const float sz = std::sin(half._z), cz = std::cos(half._z);
    return {cy * sx * cz + sy * cx * sz, sy * cx * cz - cy * sx * sz, cy * cx * sz - sy * sx * cz,
            cy * cx * cz + sy * sx * sz};
}

Point3 Turn::Angles() const
{
    const auto positive = [](float radians) {
        const float degrees = radians * Degrees;
        return degrees < -1e-4f ? degrees + 360 : std::max(degrees, 0.f);
    };
    const float sine = 2 * (_w * _x - _y * _z);
    if (std::abs(sine) > 0.99999f) // looks straight up or down: y and z turn about the same axis
        return {positive(std::copysign(1.5707963f, sine)), positive(2 * std::atan2(_y, _w)), 0};
    return {positive(std::asin(sine)), positive(std::atan2(2 * (_w * _y + _x * _z), 1 - 2 * (_x * _x + _y * _y))),
            positive(std::atan2(2 * (_w * _z + _x * _y), 1 - 2 * (_x * _x + _z * _z)))};
}

Turn TurnAround(Point3 axis, float degrees)
{
    const Point3 part = Direction(axis) * std::sin(degrees / (2 * Degrees));
    return {part._x, part._y, part._z, std::cos(degrees / (2 * Degrees))};
}

Turn TurnTo(Point3 forward, Point3 up)
{
    const Point3 z = Direction(forward);
    Point3 x = Direction(Cross(up, z));
    if (x == Point3{}) // looks along `up`
        x = Direction(Cross(std::abs(z._y) > 0.9f ? Point3{0, 0, 1} : Point3{0, 1, 0}, z));
    if (x == Point3{})
        return {};
    const Point3 y = Cross(z, x);
    const float w = std::sqrt(std::max(0.f, 1 + x._x + y._y + z._z)) / 2;
    const auto part = [](float square, float sign) {
        return std::copysign(std::sqrt(std::max(0.f, square)) / 2, sign);
    };
    return {part(1 + x._x - y._y - z._z, y._z - z._y), part(1 - x._x + y._y - z._z, z._x - x._z),
            part(1 - x._x - y._y + z._z, x._y - y._x), w};
}

static float DotOf(Turn a, Turn b) { return a._x * b._x + a._y * b._y + a._z * b._z + a._w * b._w; }
float AngleBetween(Turn a, Turn b) { return 2 * std::acos(std::min(std::abs(DotOf(a, b)), 1.f)) * Degrees; }

Turn Lerp(Turn from, Turn to, float part)
{
    const float dot = DotOf(from, to), side = dot < 0 ? -1.f : 1.f;
    const float angle = std::acos(std::min(std::abs(dot), 1.f));
    const float sine = std::sin(angle);
    const float a = sine > 1e-4f ? std::sin((1 - part) * angle) / sine : 1 - part;
    const float b = (sine > 1e-4f ? std::sin(part * angle) / sine : part) * side;
    const Turn mixed{from._x * a + to._x * b, from._y * a + to._y * b, from._z * a + to._z * b,
                     from._w * a + to._w * b};
    const float length = std::sqrt(DotOf(mixed, mixed));
    return {mixed._x / length, mixed._y / length, mixed._z / length, mixed._w / length};
}
Turn Towards(Turn from, Turn to, float degrees)
{
    const float angle = AngleBetween(from, to);
    return angle <= degrees ? to : Lerp(from, to, degrees / angle);
}

Matrix Matrix::Of(Point3 at, Turn turn, Point3 scale)
{
    if (turn._x != 0 || turn._y != 0)
        return {turn * Point3{scale._x, 0, 0}, turn * Point3{0, scale._y, 0}, turn * Point3{0, 0, scale._z}, at};
    // Nearly all objects are rotated about z only. For them, this is faster.
    const float cosine = 1 - 2 * turn._z * turn._z, sine = 2 * turn._z * turn._w;
    return {{scale._x * cosine, scale._x * sine, 0}, {-scale._y * sine, scale._y * cosine, 0}, {0, 0, scale._z}, at};
}

}
