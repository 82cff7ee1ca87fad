#include "collider.h"
#include "body.h"
#include "space.h"
#include <algorithm>
#include <cmath>

namespace engine {

void Collider::OnEnable() { Space::Of(IsFlat()).Join(*this); }
void Collider::OnDisable() { Space::Of(IsFlat()).Leave(*this); }

void Collider::Reshape() { Space::Of(IsFlat()).Reshape(*this); }
void Collider::Renew() { Space::Of(IsFlat()).Renew(*this); }

void Collider::SetTrigger(bool trigger)
{
    if (_trigger == trigger)
        return;
    _trigger = trigger;
    Renew();
}
void Collider::SetFriction(float friction)
{
    _friction = friction;
    Renew();
}
void Collider::SetBounce(float bounce)
{
    _bounce = bounce;
    Renew();
}

const Slot* Collider::Placed() const
{
    Space& space = Space::Of(IsFlat());
    space.Flush();
    return _slot >= 0 ? &space.At(_slot) : nullptr;
}
AnyBody* Collider::Body() const
{
    const Slot* slot = Placed();
    return slot ? slot->_body.Get() : nullptr;
}
Point3 Collider::BoundsMin() const
{
    const Slot* slot = Placed();
    return slot ? Space::Of(IsFlat()).Bounds(*slot)._min : Point3{};
}
Point3 Collider::BoundsMax() const
{
    const Slot* slot = Placed();
    return slot ? Space::Of(IsFlat()).Bounds(*slot)._max : Point3{};
}
bool Collider::Contains(Point3 place) const
{
    const Slot* slot = Placed();
    return slot && Space::Of(IsFlat()).Holds(*slot, place);
}
bool Collider::Overlaps(const Collider& other) const
{
    const Slot *own = Placed(), *its = other.Placed();
    return own && its && IsFlat() == other.IsFlat() && Space::Of(IsFlat()).Overlap(*own, *its);
}

void Collider::Ignore(Collider& other, bool ignore)
{
    for (auto [a, b] : {std::pair{this, &other}, std::pair{&other, this}}) {
        std::erase_if(a->_ignored, [b](const Ref<Collider>& each) { return !each || each.Get() == b; });
        if (ignore)
            a->_ignored.push_back(b);
    }
    Renew();
}
bool Collider::Ignores(const Collider& other) const
{
    return std::any_of(_ignored.begin(), _ignored.end(),
                       [&](const Ref<Collider>& each) { return each.Get() == &other; });
}

float BounceOf(const Collider& a, const Collider& b)
{
    if (a.Bounce() < 0 || b.Bounce() < 0)
        return std::max({a.Bounce(), b.Bounce(), 0.0f});
    return a.Bounce() * b.Bounce();
}
float FrictionOf(const Collider& a, const Collider& b)
{
    return std::sqrt(std::max(0.0f, a.Friction() * b.Friction()));
}

}
