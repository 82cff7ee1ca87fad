#include "view.h"
#include <cmath>

namespace engine {

/// Each row of the matrix gives one coordinate of the projected point (x, y, depth, distance): how far the point is
/// along `axis`, plus `constant`.
static void SetRow(View& view, int row, Point3 axis, float constant)
{
    view._matrix[row] = axis._x;
    view._matrix[row + 4] = axis._y;
    view._matrix[row + 8] = axis._z;
    view._matrix[row + 12] = constant;
}

View View::OfScreen(Point pixels, float height)
{
    const float width = height * pixels._x / pixels._y;
    View view;
    view._pixels = pixels;
    SetRow(view, 0, {2 / width, 0, 0}, -1);
    SetRow(view, 1, {0, 2 / height, 0}, -1);
    SetRow(view, 3, {}, 1);
    view._pixelsInAUnit = pixels._y / height;
    return view;
}

static View Standing(const Matrix& place, Point pixels)
{
    View view;
    view._pixels = pixels;
    // The scale of a camera's object doesn't matter.
    view._forward = Direction(place._z);
    view._up = Direction(place._y);
    view._right = Direction(place._x);
    view._eye = place._at;
    return view;
}

View View::OfCamera(const Matrix& place, Point pixels, float height, float near, float far)
{
    View view = Standing(place, pixels);
    const float y = 2 / height, x = y * pixels._y / pixels._x, z = 2 / (far - near);
    SetRow(view, 0, view._right * x, -Dot(view._right, view._eye) * x);
    SetRow(view, 1, view._up * y, -Dot(view._up, view._eye) * y);
    SetRow(view, 2, view._forward * z, -(Dot(view._forward, view._eye) + near) * z - 1);
    SetRow(view, 3, {}, 1);
    view._pixelsInAUnit = pixels._y / height;
    return view;
}

View View::Perspective(const Matrix& place, Point pixels, float degrees, float near, float far)
{
    View view = Standing(place, pixels);
    const float y = 1 / std::tan(degrees * 0.5f * 0.01745329252f), x = y * pixels._y / pixels._x;
    const float distance = -Dot(view._forward, view._eye), z = (far + near) / (far - near);
    SetRow(view, 0, view._right * x, -Dot(view._right, view._eye) * x);
    SetRow(view, 1, view._up * y, -Dot(view._up, view._eye) * y);
    SetRow(view, 2, view._forward * z, distance * z - 2 * far * near / (far - near));
    SetRow(view, 3, view._forward, distance);
    view._pixelsInAUnit = pixels._y * 0.5f * y;
    view._hasPerspective = true;
    return view;
}

}
