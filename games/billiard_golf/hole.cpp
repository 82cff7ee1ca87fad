#include "hole.h"

namespace BilliardGolf {

COMPONENT(Hole);
COMPONENT(PlayerHealth);

void Hole::HearTriggerEnter(const Contact& contact)
{
    if (auto piece = contact._object ? contact._object->Get<IHoleCollidable>() : nullptr)
        piece->HandleHoleCollision(Owner().WorldPosition() + offset);
}

void PlayerHealth::HearTriggerEnter(const Contact& contact)
{
    if (auto piece = contact._object ? contact._object->Get<IPlayerCollidable>() : nullptr)
        piece->CollideWithPlayer();
}

}
