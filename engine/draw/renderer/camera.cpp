#include "engine/draw/camera.h"
#include "engine/scene/game_settings.h"
#include "engine/scene/screen.h"
#include "stage.h"
#include "texture_body.h"

namespace engine {

COMPONENT(Camera);

/// Some games change these settings of the app's main camera. The engine restores them after the game.
static const Restorable looks{[]() -> Action {
    const Ref<Camera> main = Camera::Main();
    if (!main)
        return [] {};
    return [main, size = main->_size, aspect = main->_aspect, background = main->_background] {
        if (!main)
            return;
        main->_size = size;
        main->_aspect = aspect;
        main->_background = background;
    };
}};

Camera::Camera() = default;
Camera::~Camera() = default;

Maybe<Camera> Camera::Main()
{
    static const Name tag("MainCamera");
    for (Camera& camera : All<Camera>())
        if (camera.IsOn() && camera.Owner().Tag() == tag)
            return Maybe(&camera);
    return nullptr;
}

static Rectangle Fitted(Rectangle area, float aspect)
{
    if (aspect <= 0)
        return area;
    const float width = std::min(area._width, area._height * aspect), height = width / aspect;
    return {area._x + (area._width - width) / 2, area._y + (area._height - height) / 2, width, height};
}

Rectangle Camera::Area() const
{
    const Point all = _target ? Point{float(_target.Width()), float(_target.Height())} : Screen::Size();
    return Fitted({_part._x * all._x, _part._y * all._y, _part._width * all._x, _part._height * all._y}, _aspect);
}
float Camera::Aspect() const
{
    const Rectangle area = Area();
    return area._height > 0 ? area._width / area._height : 1;
}

View Camera::ViewOn(Point pixels) const
{
    const Matrix& place = Owner().WorldMatrix();
    return _hasPerspective ? View::Perspective(place, pixels, _angle, _near, _far)
                           : View::OfCamera(place, pixels, _size * 2, _near, _far);
}
View Camera::ScreenView() const
{
    const Rectangle area = Area();
    return ViewOn({area._width, area._height}); // in units, not pixels: only proportions matter here
}

Point3 Camera::ToPart(Point3 world) const
{
    const View view = ScreenView();
    const float depth = view.Depth(world);
    const Point3 seen = world - view._eye;
    const float scale = view._pixelsInAUnit / (view._hasPerspective ? depth : 1);
    const Point at{Dot(seen, view._right) * scale, Dot(seen, view._up) * scale};
    return {0.5f + at._x / view._pixels._x, 0.5f + at._y / view._pixels._y, depth};
}
Point3 Camera::FromPart(Point3 part) const
{
    const View view = ScreenView();
    const float unit = (view._hasPerspective ? part._z : 1) / view._pixelsInAUnit;
    return view._eye + view._forward * part._z + view._right * ((part._x - 0.5f) * view._pixels._x * unit) +
           view._up * ((part._y - 0.5f) * view._pixels._y * unit);
}

Point3 Camera::ToScreen(Point3 world) const
{
    const Rectangle area = Area();
    const Point3 part = ToPart(world);
    return {area._x + part._x * area._width, area._y + part._y * area._height, part._z};
}
Point3 Camera::ToWorld(Point3 screen) const
{
    const Rectangle area = Area();
    return FromPart({(screen._x - area._x) / area._width, (screen._y - area._y) / area._height, screen._z});
}

Ray Camera::Through(Point screen) const
{
    const Point3 from = ToWorld({screen._x, screen._y, _near}), to = ToWorld({screen._x, screen._y, _near + 1});
    return {from, Direction(to - from)};
}

Texture Camera::Picture(int width, int height) { return Stage::Picture(*this, width, height); }
void Camera::SetTarget(const Texture& texture)
{
    _target = texture;
    if (texture)
        texture.Body()->Become(PictureSource::Kind::Drawn);
    Stage::Redraw();
}

}
