#include "content/dragging/drop_aim.h"
#include "engine/ui/canvas.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/leeway.h"
#include "engine/ui/pointer.h"
#include <algorithm>

static Point Nearest(Point lowest, Point highest, Point to)
{
    return {Clamp(to._x, lowest._x, highest._x), Clamp(to._y, lowest._y, highest._y)};
}

static Point NearestSpot(const Object& thing, Point finger)
{
    const Rectangle area = thing.LocalRect();
    const Point high{area._x + area._width, area._y + area._height};
    return Hand::PlaceOf(thing, Point3(Nearest({area._x, area._y}, high, Pointers::PlaceOn(thing, finger))));
}

static float Miss(const Object& thing, Point finger) { return Distance(NearestSpot(thing, finger), finger); }

static bool IsPartOf(const Object* part, const Object& whole)
{
    while (part && part != &whole)
        part = part->Parent();
    return part;
}

void DropAim::Take(const Object& thing, bool isAtHome)
{
    _farthest = 0;
    if (!isAtHome)
        return;
    const Rectangle area = thing.LocalRect();
    _lowest = Hand::PlaceOf(thing, {area._x, area._y, 0});
    _highest = Hand::PlaceOf(thing, {area._x + area._width, area._y + area._height, 0});
}

float DropAim::FromHome(Point finger) const { return Distance(Nearest(_lowest, _highest, finger), finger); }
void DropAim::Follow(Point finger) { _farthest = std::max(_farthest, FromHome(finger)); }

/// Returns true if this place lies farther on in the direction of the drag. The child may then have let go of the card
/// too early. Returns false if the place is full.
bool DropAim::LeadsTo(const Object& place, Point finger) const
{
    constexpr float Crooked = 0.07f; // no hand goes quite straight
    const Point home = Lerp(_lowest, _highest, 0.5f), way = finger - home;
    const float part = Dot(Hand::Middle(place) - home, way) / Dot(way, way);
    const bool isOpen = IsPartOf(Pointers::Topmost(Hand::Middle(place)), place);
    return isOpen && part > 1 && Miss(place, home + way * part) <= Crooked * part * Length(way);
}

Object* DropAim::Beside(Point finger, const std::vector<Object*>& places, const std::vector<Object*>& cards) const
{
    const float reach = Leeway::Place();
    const auto miss = [finger](const Object* thing) { return Miss(*thing, finger); };
    const auto nearest = std::ranges::min_element(places, {}, miss);
    if (nearest == places.end() || miss(*nearest) > reach || _farthest - FromHome(finger) > reach)
        return nullptr;

    const float clearly = 2 * miss(*nearest);
    const auto isMeantAsWell = [&](const Object* thing) {
        return miss(thing) < clearly && !IsPartOf(thing, **nearest) && !IsPartOf(*nearest, *thing);
    };
    const auto waits = [](const Object* card) { return CanvasGroup::TakesTouches(*card); };
    if (FromHome(finger) < std::max(clearly, reach) || std::ranges::any_of(places, isMeantAsWell) ||
        std::ranges::any_of(cards, [&](const Object* card) { return waits(card) && isMeantAsWell(card); }))
        return nullptr;
    if (std::ranges::any_of(places, [&](const Object* place) { return place != *nearest && LeadsTo(*place, finger); }))
        return nullptr;
    const Point inside = Lerp(NearestSpot(**nearest, finger), Hand::Middle(**nearest), 0.05f); // just inside its rim
    Object* over = Pointers::Topmost(inside);
    return IsPartOf(over, **nearest) ? over : nullptr;
}
