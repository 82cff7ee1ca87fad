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
    const float half = Owner().Size()._x * std::abs(Owner().Scale()._x) / 2, edge = Screen::Width() / 2;
    const float home = std::abs(_home._x), nearest = std::min(_free + half, home);
    const float at = std::min(home, edge - half);
    Owner().SetAnchored({std::copysign(std::max(at, nearest), _home._x), _home._y});
    Get<Graphic>()->SwitchOn(at >= nearest);
}

}
