#include "content/hints/hint.h"
#include "content/hints/hint_hand_controller.h"
#include "content/hints/hint_manager.h"

namespace {
HintHandController* Hand() { return HintManager::instance() ? HintManager::instance()->Hand() : nullptr; }

Point3 SeenByHand(const Object& element) { return Hand() ? Hand()->PlaceOf(element) : element.Position(); }
}

Hint Hint::FromComponent(const Object& element) { return FromPoint(SeenByHand(element)); }

Hint Hint::FromComponents(const std::vector<const Object*>& elements)
{
    Hint hint;
    for (const Object* element : elements)
        hint._points.push_back(SeenByHand(*Maybe(element)));
    return hint;
}

Hint Hint::Following(const Object& element)
{
    Hint hint = FromComponent(element);
    hint._followed = &element;
    return hint;
}

Hint Hint::PointingAt(const std::vector<const Object*>& elements)
{
    Hint hint = FromComponents(elements);
    hint._isPointing = true;
    return hint;
}

void Hint::Play() const
{
    HintHandController* hand = Hand();
    if (!hand || _points.empty())
        return;
    if (_isPointing)
        hand->PlayPointing(_points);
    else if (_points.size() == 1)
        hand->PlayTap(_points, _followed);
    else
        hand->PlayDrag(_points);
}

void Hint::Stop() const
{
    if (HintHandController* hand = Hand())
        hand->Stop();
}
