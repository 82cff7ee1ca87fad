#include "engine/ui/looks/outline.h"
#include "engine/draw/graphic.h"

namespace engine {

COMPONENT(Outline);

void Outline::SetTint(Colour tint)
{
    _tint = tint;
    Draw();
}
void Outline::SetOpacity(float opacity)
{
    _tint._a = opacity;
    Draw();
}
void Outline::SetDistance(Point distance)
{
    _distance = distance;
    Draw();
}

void Outline::Draw() const
{
    if (auto graphic = Get<Graphic>(); graphic && IsOn())
        graphic->SetOutline(_tint, _distance);
}

/// Removes this outline. If the object has another Outline component, that component's outline becomes visible: a
/// graphic shows only one outline at a time.
void Outline::OnDisable()
{
    if (auto graphic = Get<Graphic>())
        graphic->ClearOutline();
    for (int i = 0; auto* other = static_cast<Outline*>(Owner().GetOf(GetType(), i)); ++i)
        if (other != this)
            other->Draw();
}

}
