#include "content/hints/hint.h"
#include "content/hints/hint_hand_controller.h"
#include "content/hints/hint_manager.h"
#include "engine/draw/camera.h"
#include "engine/ui/canvas.h"

namespace {
HintHandController* Hand() { return HintManager::instance() ? HintManager::instance()->Hand() : nullptr; }

/// Elements lie in parents of their own, some in front of a camera: the hand must find them where they are seen.
Point3 SeenByHand(const Object& element)
{
    const HintHandController* hand = Hand();
    if (!hand)
        return element.Position();
    Point3 place = element.WorldPosition();
    const Canvas* canvas = Canvas::Of(element);
    if (const Camera* camera = Camera::Main(); camera && !(canvas && canvas->IsOnScreen()))
        place = camera->ToScreen(place);
    place._z = 0;
    return hand->Owner().Parent()->ToLocal(place);
}
}

Hint Hint::FromComponent(const Object& element) { return FromPoint(SeenByHand(element)); }

Hint Hint::FromComponents(const std::vector<const Object*>& elements)
{
    Hint hint;
    for (const Object* element : elements)
        hint._points.push_back(SeenByHand(*element));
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
        hand->PlayTap(_points);
    else
        hand->PlayDrag(_points);
}

void Hint::Stop() const
{
    if (HintHandController* hand = Hand())
        hand->Stop();
}
