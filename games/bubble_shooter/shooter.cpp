#include "games/bubble_shooter/shooter.h"
#include "engine/draw/shape.h"
#include <cmath>
#include <utility>

namespace bubble_shooter {

COMPONENT(Shooter);

void Shooter::SetUp(float wall, Colour colour)
{
    _wall = wall;
    for (Shape* dot : _dots->GetAllBelow<Shape>(Hidden::Too))
        if (dot->_colour.ToText() != colour.ToText())
            dot->SetColour(colour);
}

void Shooter::ApplySuperAim(bool isOn)
{
    while (_dots->ChildCount())
        _dots->Child(0).Destroy();
    for (int i = 0; i < (isOn ? SuperAimMaxDots : DefaultMaxDots); ++i)
        Copy(*DotPrefab, _dots.Get()).Get<Shape>()->SetOpacity(std::min(1.f, 0.2f * float(i)));
    ShowDots();
}

void Shooter::HearDown(const PointerEvent& event)
{
    _finger = event._id;
    HearHeld(event);
}

void Shooter::HearHeld(const PointerEvent& event)
{
    if (_finger != event._id)
        return;
    const Point towards = event.PlaceOn(*_dots);
    if (towards._y <= 0)
        _finger.reset();
    const bool isAllowed = _finger && std::abs(DegreesOf(towards) - 90) < 90 - MaxAngle;
    _direction = isAllowed ? std::optional(Direction(towards)) : std::nullopt;
    ShowDots();
}

void Shooter::HearUp(const PointerEvent& event)
{
    if (_finger != event._id)
        return;
    _finger.reset();
    const std::optional<Point> direction = std::exchange(_direction, std::nullopt);
    ShowDots();
    if (direction && !event._cancelled)
        _released.Raise(*direction);
}

void Shooter::ShowDots()
{
    _dots->SetShown(_direction.has_value());
    for (size_t i = 0; _direction && i < _dots->ChildCount(); ++i) {
        Point place = *_direction * (DotGap * float(i + 1));
        while (_wall > 0 && std::abs(place._x) > _wall)
            place._x = std::copysign(2 * _wall, place._x) - place._x;
        _dots->Child(i).SetPosition(place);
    }
}

}
