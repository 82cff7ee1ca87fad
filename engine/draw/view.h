#pragma once
#include "engine/scene/space.h"

namespace engine {

/// How a camera, or the screen itself, projects the world. The result is left-handed like the world: w = +z, near
/// becomes -1, far 1.
struct View {
    float _matrix[16]{}; // column by column
    Point _pixels;       // size of the window or picture that is drawn to
    Point3 _right{1, 0, 0}, _up{0, 1, 0}, _forward{0, 0, 1}, _eye{};
    float _pixelsInAUnit = 1; // with perspective: at distance 1
    bool _hasPerspective = false;

    static View OfScreen(Point pixels, float height); // units from the lower left corner, z is ignored
    static View OfCamera(const Matrix& place, Point pixels, float height, float near, float far);     // orthographic
    static View Perspective(const Matrix& place, Point pixels, float degrees, float near, float far); // vertical angle

    float Depth(Point3 world) const { return Dot(world - _eye, _forward); }
    float PixelsAt(Point3 world) const
    {
        return _hasPerspective ? _pixelsInAUnit / (Depth(world) > 1e-3f ? Depth(world) : 1e-3f) : _pixelsInAUnit;
    }
    bool operator==(const View& other) const
    {
        return _pixels == other._pixels && !__builtin_memcmp(_matrix, other._matrix, sizeof _matrix);
    }
};

}
