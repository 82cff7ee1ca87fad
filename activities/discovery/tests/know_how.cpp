#include "tests/walks/know_how.h"
#include "activities/discovery/solar_system.h"
#include "engine/scene/screen.h"
#include "engine/ui/devices/hand.h"

using namespace solar_system;

/// If no waiting planet is in sight, moves space until one is.
static const KnowHow Planets([] {
    const Point middle{Screen::Width() / 2, Screen::Height() / 2};
    const Planet* hidden = nullptr;
    for (const Planet& planet : All<Planet>())
        if (planet.Now() != Planet::State::Waiting)
            continue;
        else if (Hand::CanReach(planet.Owner()))
            return false;
        else
            hidden = &planet;
    if (!hidden)
        return false;
    const Point away = Hand::Middle(hidden->Owner()) - middle;
    const Point step = away * std::min(1.f, 600 / std::max(Length(away), 1.f));
    Hand::Stroke({middle + step * 0.5f, middle - step * 0.5f});
    return true;
});
