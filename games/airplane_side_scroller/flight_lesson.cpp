#include "games/airplane_side_scroller/flight_lesson.h"
#include "games/airplane_side_scroller/course.h"
#include "games/airplane_side_scroller/side_flight_level.h"
#include "games/airplane_side_scroller/side_flight_player.h"
#include <cmath>

namespace airplane_side_scroller {

COMPONENT(FlightLesson);

void FlightLesson::OnStart() { _guides = SideFlightGameController::GetLevelStarCount() == 0; }

void FlightLesson::OnFrame()
{
    constexpr int StarsWithHelp = 3;
    constexpr float Slow = 0.2f;
    const bool guidesNow =
        _guides && _plane->IsEngineOn() && SideFlightGameController::instance()->_level->Stars() < StarsWithHelp;
    _hint->Owner().SetShown(_plane->IsWaiting() || guidesNow);
    if (_plane->IsWaiting() && std::fmod(Time::Now(), 1.0) < 0.4)
        _hint->PressFor(0.1f);
    if (Time::Scale >= Slow) // below that, the game is paused
        Time::Scale = guidesNow && _hint->IsPressing() != _plane->IsLifting() ? Slow : 1;
    if (guidesNow && IsStarAboveNose())
        _hint->PressFor(0.1f * Time::Scale);
}

bool FlightLesson::IsStarAboveNose() const
{
    constexpr float Steepest = 30, DegreesAUnit = 25;
    const Object& plane = _plane->Owner();
    Point way{INFINITY, 0};
    for (const SideFlightPickup& star : All<SideFlightPickup>())
        if (const Point there = (star.Owner().WorldPosition() - plane.WorldPosition()).Flat();
            star.IsStar() && there._x > 0 && there._x < way._x)
            way = there;
    return std::remainder(plane.Angles()._z, 360.f) < Clamp(way._y * DegreesAUnit, -Steepest, Steepest);
}

}
