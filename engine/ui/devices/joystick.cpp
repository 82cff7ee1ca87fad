#include "engine/ui/devices/joystick.h"
#include "engine/scene/space.h"
#include "engine/ui/finger_way.h"

namespace engine {

COMPONENT(Joystick);

void Joystick::HearDown(const PointerEvent& event)
{
    KeepFinger();
    Follow(event);
}
void Joystick::HearHeld(const PointerEvent& event) { Follow(event); }
void Joystick::HearUp(const PointerEvent&) { Steer({}); }

void Joystick::Follow(const PointerEvent& event)
{
    const Rectangle area = Background().LocalRect();
    const Point radius{area._width / 2, area._height / 2};
    if (radius._x <= 0 || radius._y <= 0)
        return;
    const Point way = event.PlaceOn(Background()) - Point{area._x, area._y} - radius;
    const Point pull{way._x / radius._x, _acrossOnly ? 0 : way._y / radius._y};
    TakePull(Length(pull), engine::Direction(pull), radius);
}

void Joystick::TakePull(float pull, Point direction, Point)
{
    Steer(pull > _deadZone ? direction * Clamp(pull, 0, 1) : Point{});
}

void Joystick::Steer(Point direction)
{
    _direction = direction;
    if (!_handle)
        return;
    const Rectangle area = Background().LocalRect();
    const Point middle{area._x + area._width / 2, area._y + area._height / 2};
    const Point way = direction * Point{area._width, area._height} * (_handleRange / 2);
    _handle->SetWorldPosition(Background().ToWorld(middle + way));
}

}
