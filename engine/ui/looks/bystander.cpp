#include "engine/ui/looks/bystander.h"
#include "engine/scene/frame.h"
#include "engine/scene/screen.h"
#include <algorithm>

namespace engine {

COMPONENT(Bystander);

static void FitAll()
{
    std::vector<Bystander*> all;
    for (Bystander& each : All<Bystander>())
        all.push_back(&each);
    std::ranges::stable_sort(all, {}, &Bystander::FromMiddle);
    for (size_t n = 0; n < all.size(); ++n)
        all[n]->Fit({all.data(), n});
}
static FramePart layout{Phase::Layout, 60, &FitAll};

void Bystander::OnEnable()
{
    if (_home == Point{})
        _home = Owner().Anchored();
}

Point Bystander::HalfSize() const
{
    const Point size = Owner().Size() * Owner().Scale().Flat();
    const Point3 across = Owner().Rotation() * Point3{1, 0, 0};
    const float x = std::abs(across._x), y = std::abs(across._y);
    return Point{std::abs(size._x) * x + std::abs(size._y) * y, std::abs(size._x) * y + std::abs(size._y) * x} * 0.5f;
}

/// Returns true if this decoration has been moved onto the other one. If the two overlap at their original places
/// already, that is intended and doesn't count.
bool Bystander::LandsOn(const Bystander& other) const
{
    const Point room = HalfSize() + other.HalfSize();
    const auto overlap = [&](Point way) { return std::abs(way._x) < room._x && std::abs(way._y) < room._y; };
    return Owner().Parent() == other.Owner().Parent() && other.Get<Graphic>()->IsOn() &&
           overlap(Owner().Anchored() - other.Owner().Anchored()) && !overlap(_home - other._home);
}

void Bystander::Fit(std::span<Bystander* const> standing)
{
    constexpr float Margin = 36; // where there is room for it
    const float half = HalfSize()._x, touching = Screen::Width() / 2 - half;
    const float home = FromMiddle(), nearest = std::min(_free + half, home);
    const float at = std::min(home, std::max(touching - Margin, std::min(touching, nearest)));
    Owner().SetAnchored({std::copysign(std::max(at, nearest), _home._x), _home._y});
    const auto isUnder = [this](const Bystander* other) { return LandsOn(*other); };
    Get<Graphic>()->SwitchOn(at >= nearest && std::ranges::none_of(standing, isUnder));
}
}
