#include "content/hints/choices.h"
#include "engine/draw/graphic.h"
#include "engine/scene/screen.h"
#include "engine/ui/control.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/pointer.h"
#include <algorithm>
#include <utility>

static constexpr size_t AtMost = 5;  // who is shown more remembers none
static constexpr float Header = 230; // Back, bars and stars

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

/// The others are left out, unless there are no better ones.
static void Prefer(bool (*isBetter)(const Object&), std::vector<const Object*>& things)
{
    const auto isWorse = [isBetter](const Object* thing) { return !isBetter(*thing); };
    if (!std::ranges::all_of(things, isWorse))
        std::erase_if(things, isWorse);
}

/// As it is read: line by line, each from the right.
static std::pair<int, float> PlaceInText(const Object* thing)
{
    constexpr float Line = 200;
    const Point at = Hand::Middle(*thing);
    return {-int(at._y / Line), -at._x};
}

HintSequence PointAtChoices(const Object& screen)
{
    std::vector<const Object*> things;
    const Object* goal = nullptr;
    for (const Graphic* graphic : screen.GetAllBelow<Graphic>()) {
        const Object& thing = graphic->Owner();
        if (!graphic->_takesTouches || !Hand::CanReach(thing))
            continue;
        if (IsGoal(thing) && !goal)
            goal = &thing;
        else if (!IsGoal(thing) && IsChoice(thing))
            things.push_back(&thing);
    }
    Prefer(IsSilent, things);
    Prefer(IsDragged, things); // what is tapped beside them only speaks
    std::ranges::stable_sort(things, {}, PlaceInText);
    if (things.size() > AtMost)
        things.resize(AtMost);
    if (things.empty())
        return {};
    if (goal && IsDragged(*things.front())) // each goes there: who is shown the place last would tap it
        for (size_t i = things.size(); i > 0; --i)
            things.insert(things.begin() + ptrdiff_t(i), goal);
    else if (goal)
        things.push_back(goal);
    return HintSequence().Add(Hint::PointingAt(things));
}
