#include "games/kit/leading_hand.h"

COMPONENT(LeadingHand);

void LeadingHand::Lead(Point3 from, Point3 to)
{
    constexpr float LengthOfClip = 400;
    const Object& parent = *Owner().Parent();
    const Point start = parent.ToLocal(from).Flat(), way = parent.ToLocal(to).Flat() - start;
    const float stretch = std::max(Length(way), 1.0f) / LengthOfClip, angle = DegreesOf(way);
    Owner().SetPosition(start);
    Owner().SetAngle(angle);
    Owner().SetScale(stretch);
    _hand->SetAngle(-angle);
    _hand->SetScale(_size / stretch);
}
