#include "activities/discovery/space_motion.h"
#include "activities/discovery/solar_system.h"
#include "engine/motion/tween.h"
#include "engine/scene/random.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/input.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace solar_system {

COMPONENT(AstronautDrag);
COMPONENT(CameraHandler);
COMPONENT(MeteorFall);

static Point Within(Point place, Point bounds)
{
    return {std::clamp(place._x, -bounds._x, bounds._x), std::clamp(place._y, -bounds._y, bounds._y)};
}

/// Notes how far the middle of the astronaut is from the finger, so that HearHeld() can keep this distance. If the
/// middle jumped to the finger, the astronaut could bump into a planet at once.
void AstronautDrag::HearDown(const PointerEvent& event)
{
    _isAstronautClicked = _follows = true;
    _grip = Owner().Anchored() - event.PlaceOn(*Owner().Parent());
}

void AstronautDrag::HearHeld(const PointerEvent& event)
{
    if (!_follows || event._position == event._start)
        return;
    Tween::StopAll(Owner());
    Owner().SetAnchored(Within(event.PlaceOn(*Owner().Parent()) + _grip, _bounds));
}

void AstronautDrag::HearTriggerEnter(const Contact& contact)
{
    constexpr float PushBack = 90;
    Planet* planet = contact._object ? contact._object->Get<Planet>() : nullptr;
    if (!planet || !std::exchange(_follows, false))
        return;
    const Point away = Owner().Anchored() - planet->Owner().Anchored();
    Tween::MoveAnchored(Owner(), Owner().Anchored() + away * (PushBack / std::max(Length(away), 1.f)), 0.1f);
    Owner().GetAbove<SolarSystemManager>()->Visit(*planet);
}

void CameraHandler::OnFrame()
{
    if (_astronaut->_isAstronautClicked)
        return;
    const std::vector<Touch> touches = TouchesThatAct();
    if (touches.size() == 1 && touches[0]._phase == TouchPhase::Moved)
        PanCamera(touches[0]._movement);
    if (touches.size() >= 2 && touches[0]._phase != TouchPhase::Began && touches[1]._phase != TouchPhase::Began) {
        const Point apart = touches[0]._position - touches[1]._position;
        ZoomCamera(Length(apart) / std::max(Length(apart - touches[0]._movement + touches[1]._movement), 1.f));
    }
    if (Input::Wheel()._y != 0)
        ZoomCamera(std::pow(1.1f, Input::Wheel()._y));
}

void CameraHandler::ZoomCamera(float factor)
{
    const float before = _space->Scale()._x, scale = std::clamp(before * factor, _farthest, _nearest);
    _space->SetScale(scale);
    PanCamera(_space->Anchored() * (scale / before - 1));
}

/// Keeps the view within what the farthest zoom shows, with a little room to spare.
void CameraHandler::PanCamera(Point way)
{
    constexpr Point Play{160, 120};
    const Point bounds = _space->Size() * ((_space->Scale()._x - _farthest) / 2) + Play;
    _space->SetAnchored(Within(_space->Anchored() + way, bounds));
}

Routine MeteorFall::StartMovingMeteor()
{
    const auto height = [this] { return Random::Number(-_reach._y, _reach._y); };
    for (;; co_await Seconds(float(Random::Whole(1, 5)))) {
        Owner().SetAnchored({-_reach._x, height()});
        co_await Tween::MoveAnchored(Owner(), {_reach._x, height()}, _durationInSeconds).Ease(Ease::Linear);
    }
}

}
