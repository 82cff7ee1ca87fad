#include "fixed_local_object.h"

namespace BilliardGolf {

COMPONENT(FixedLocalObject);

void FixedLocalObject::OnEnable()
{
    position = Owner().WorldPosition() - Owner().Parent()->WorldPosition();
    rotation = Owner().WorldRotation();
}

void FixedLocalObject::OnLateFrame()
{
    Owner().SetWorldPosition(Owner().Parent()->WorldPosition() + position);
    Owner().SetWorldRotation(rotation);
}

}
