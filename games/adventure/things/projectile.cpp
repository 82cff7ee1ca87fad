#include "games/adventure/things/projectile.h"
#include <utility>

namespace adventure {

void Projectile::Initialize(Object* owner, Point direction, Point initialVelocity, bool power, bool useRadar,
                            int damage, float speed)
{
    if (_originalSpeed > 0)
        Speed = std::exchange(_originalSpeed, 0);
    if (speed > 0)
        _originalSpeed = std::exchange(Speed, speed);
    if (damage >= 0)
        Damage = damage;
    if (useRadar)
        After(0.3f, [this] { isUseRadar = true; });
    isPower = power;
    Shooter = owner;
    Heading = direction;
    InitialVelocity = initialVelocity;
    _lastPosition = PlaceOf(*this);
    Owner().SetAngle(DegreesOf(direction));
    OnInitialized();
}

void Projectile::OnEnable() { _lastPosition = PlaceOf(*this); }

void Projectile::OnFrame()
{
    const Point from = std::exchange(_lastPosition, PlaceOf(*this));
    for (const CastHit& hit : Physics::LineAll(from, _lastPosition, {LayerCollision, &Owner()})) {
        if (!IsShown())
            return;
        const Projectile* shot = hit._object->Get<Projectile>();
        const bool isSimple = shot && shot->IsSimple();
        ICanTakeDamage* victim = hit._object->Get<ICanTakeDamage>();
        if (isSimple && shot->Shooter == Shooter)
            OnCollideOwner();
        else if (victim && !isSimple)
            OnCollideTakeDamage(hit, *victim);
        else
            OnCollideOther(hit);
    }
}

}
