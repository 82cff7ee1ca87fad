#include "content/hints/choices.h"
#include "engine/draw/graphic.h"
#include "engine/scene/screen.h"
#include "engine/ui/control.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/pointer.h"
#include <algorithm>
#include <utility>

static constexpr size_t AtMost = 5;  // a child can't remember more
static constexpr float Header = 230; // height of the strip at the top, with the Back button and the progress

static bool IsGoal(const Object& thing) { return thing.Tag() == Name("DropTarget"); }
static bool IsSilent(const Object& thing) { return !(thing.Tag() == Name("Voice")); }
static bool IsDragged(const Object& thing) { return thing.Get<HearsDrag>() != nullptr; }

static bool IsChoice(const Object& thing)
{
    const bool isBackdrop = thing.Size()._x > Screen::Width() / 2 && thing.Size()._y > Screen::Height() / 2;
    const Control* control = thing.Get<Control>();
    return !isBackdrop && (!control || control->IsUsable()) && Hand::Middle(thing)._y < Screen::Height() - Header &&
           (thing.Get<HearsClick>() || thing.Get<HearsDown>() || thing.Get<HearsDrag>());
}

/// Keeps only the better things, if there are any.
static void Prefer(bool (*isBetter)(const Object&), std::vector<const Object*>& things)
{
    const auto isWorse = [isBetter](const Object* thing) { return !isBetter(*thing); };
    if (!std::ranges::all_of(things, isWorse))
        std::erase_if(things, isWorse);
}

/// The object that reacts when this one is touched: a card can be dragged by any picture on it.
static const Object& Touched(const Object& seen)
{
    const Object* parent = seen.Parent();
    const bool isPart = !IsGoal(seen) && !seen.Get<HearsClick>() && !seen.Get<HearsDown>() && !IsDragged(seen);
    return isPart && parent && IsDragged(*parent) ? *parent : seen;
}

/// The order in which the things are read: line by line, each from the right.
static std::pair<int, float> PlaceInText(const Object* thing)
{
    constexpr float Line = 200;
    const Point at = Hand::Middle(*thing);
    return {-int(at._y / Line), -at._x};
}

/// Returns what the hint's hand points at, in this order: a card, a place to drop it on, a card, a place, and so on. If
/// there is only one place, each card is paired with it. Otherwise, the first card is paired with every place, so that
/// the hint doesn't show which place is right.
static std::vector<const Object*> WaysBetween(const std::vector<const Object*>& cards,
                                              const std::vector<const Object*>& places)
{
    const bool isOnly = places.size() == 1;
    std::vector<const Object*> ways;
    for (size_t i = 0; i < (isOnly ? cards.size() : std::min(places.size(), AtMost)); ++i) {
        ways.push_back(cards[isOnly ? i : 0]);
        ways.push_back(places[isOnly ? 0 : i]);
    }
    return ways;
}

HintSequence PointAtChoices(const Object& screen)
{
    std::vector<const Object*> things;
    std::vector<const Object*> goals;
    for (const Graphic* graphic : screen.GetAllBelow<Graphic>()) {
        const Object& thing = Touched(graphic->Owner());
        if (!graphic->_takesTouches || !Hand::CanReach(thing))
            continue;
        if (IsGoal(thing))
            goals.push_back(&thing);
        else if (IsChoice(thing) && std::ranges::count(things, &thing) == 0)
            things.push_back(&thing);
    }
    Prefer(IsSilent, things);
    Prefer(IsDragged, things); // if some can be dragged, a tap on the others only says their word
    std::ranges::stable_sort(things, {}, PlaceInText);
    if (things.size() > AtMost)
        things.resize(AtMost);
    if (things.empty())
        return {};
    if (!goals.empty() && IsDragged(*things.front()))
        things = WaysBetween(things, goals);
    else if (!goals.empty())
        things.push_back(goals.front());
    return HintSequence().Add(Hint::PointingAt(things));
}
