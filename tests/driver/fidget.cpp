#include "fidget.h"
#include "engine/scene/random.h"
#include "engine/scene/screen.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/ui/button.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/pointer.h"
#include "onlooker.h"
#include <algorithm>

namespace {

/// Whether this is part of a button that leads out, such as "Back", "BackButton" or "Exit". A background isn't, and
/// neither is the back of a card.
bool LeadsOut(const Object* object)
{
    const Button* button = object ? object->GetAbove<Button>() : nullptr;
    if (!button)
        return false;
    constexpr std::string_view Names[] = {"Back", "Exit", "Quit", "Leave"};
    const std::string_view name = button->Owner().NameText();
    return name != "Background" && std::ranges::any_of(Names, [&](auto way) { return name.starts_with(way); });
}

template <class... Hears>
bool Listens(const Object& object)
{
    return (object.GetAbove<Hears>() || ...);
}

Point Anywhere() { return {Random::Number(0, Screen::Width()), Random::Number(0, Screen::Height())}; }

/// The middle of one of these objects, but now and then a place anywhere on the screen.
Point OnOneOf(const std::vector<Object*>& objects)
{
    if (objects.empty() || Random::Chance(0.1f))
        return Anywhere();
    return Hand::Middle(*objects[size_t(Random::Whole(0, int(objects.size())))]);
}

std::vector<Object*> Those(std::vector<Object*> objects, bool (*fits)(const Object&))
{
    std::erase_if(objects, [fits](const Object* object) { return !fits(*object); });
    return objects;
}

void Scribble(Point from)
{
    std::vector<Point> points{from};
    for (int turns = Random::Whole(2, 6); turns > 0; --turns)
        points.push_back(points.back() + Random::InDisc(400));
    Hand::Stroke(points, 3 * Hand::UsualSpeed);
}

}

void Fidget::Once(WayOut wayOut)
{
    std::vector<Object*> all = Onlooker::Touchable();
    if (wayOut == WayOut::Avoided)
        std::erase_if(all, LeadsOut);
    const std::vector<Object*> movable = Those(all, Listens<HearsDrag>);
    const bool drags = Random::Chance(movable.empty() ? 0.2f : 0.7f);
    const Point from = OnOneOf(drags && !movable.empty() ? movable : Those(all, Listens<HearsClick, HearsDown>));

    if (wayOut == WayOut::Included || !LeadsOut(Pointers::Topmost(from))) {
        if (!drags)
            Hand::Tap(from);
        else if (Random::Chance(0.15f))
            Scribble(from);
        else // things are mostly dropped on what can't be dragged itself
            Hand::Drag(from,
                       OnOneOf(Random::Chance(0.3f)
                                   ? all
                                   : Those(all, [](const Object& object) { return !Listens<HearsDrag>(object); })),
                       Random::Number(0.05f, 0.25f));
    }
    SteppedClock::Wait(Random::Number(0.02f, 0.25f));
}

void Fidget::TryToLeave()
{
    std::vector<Object*> ways = Those(Onlooker::Touchable(), [](const Object& object) {
        return LeadsOut(&object) && object.GetAbove<Button>()->IsUsable();
    });
    if (ways.empty()) // some pages have Back only at their end, so the child tries Next
        ways = Those(Onlooker::Touchable(), [](const Object& object) {
            const Button* button = object.Get<Button>();
            return button && button->IsUsable() && object.NameText() == "Next" && Random::Chance(0.5f);
        });
    if (ways.empty())
        return Once(WayOut::Included);
    Hand::Tap(Hand::Middle(*ways[size_t(Random::Whole(0, int(ways.size())))]));
    SteppedClock::Wait(0.1);
}
