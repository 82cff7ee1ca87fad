#pragma once
#include "engine/scene/space.h"

namespace engine {

/// How a camera, or the screen itself, turns places in the world into places on the picture.
struct View {
    /// The matrix that shaders use, column by column. In a camera's view, the nearest things get the depth -1, and the
    /// farthest 1.
    float _matrix[16]{};
    Point _pixels; // size of the window or picture that is drawn to
    Point3 _right{1, 0, 0}, _up{0, 1, 0}, _forward{0, 0, 1}, _eye{};
    float _pixelsInAUnit = 1; // with perspective: for things at distance 1
    bool _hasPerspective = false;

    /// The view for canvases. Places are measured from the lower left corner of the screen, and z is ignored. `height`
    /// is the height of the screen in units.
    static View OfScreen(Point pixels, float height);
    static View OfCamera(const Matrix& place, Point pixels, float height, float near, float far); // orthographic
    /// `degrees`: the angle from the lower to the upper edge of the view.
    static View Perspective(const Matrix& place, Point pixels, float degrees, float near, float far);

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
