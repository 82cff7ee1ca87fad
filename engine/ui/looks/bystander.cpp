#include "engine/ui/looks/bystander.h"
#include "engine/scene/frame.h"
#include "engine/scene/screen.h"
#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(Bystander);

static void FitAll()
{
    for (Bystander& each : All<Bystander>())
        each.Fit();
}
static FramePart layout{Phase::Layout, 60, &FitAll};

void Bystander::OnEnable()
{
    if (_home == Point{})
        _home = Owner().Anchored();
}

void Bystander::Fit()
{
    const Point size = Owner().Size() * Owner().Scale().Flat();
    const Point3 across = Owner().Rotation() * Point3{1, 0, 0};
    const float half = (std::abs(size._x * across._x) + std::abs(size._y * across._y)) / 2, edge = Screen::Width() / 2;
    const float home = std::abs(_home._x), nearest = std::min(_free + half, home);
    const float at = std::min(home, edge - half);
    Owner().SetAnchored({std::copysign(std::max(at, nearest), _home._x), _home._y});
    Get<Graphic>()->SwitchOn(at >= nearest);
}

}
