#include "games/adventure/fighting/explosives.h"
#include "engine/motion/animator.h"
#include "engine/scene/numbers.h"
#include "games/adventure/fighting/enemy_support.h"
#include "games/adventure/play/game_manager.h"
#include <algorithm>
#include <utility>

namespace adventure {

COMPONENT(Miner);
COMPONENT(Grenade);

namespace {

struct Reached {
    Ref<Object> _object;
    Point _point;
};

/// Returns what a blast reaches: each object only once, however many colliders it has. The blast may destroy some of
/// them before it is their turn to be hurt.
std::vector<Reached> InBlast(const Component& bomb, float radius, LayerMask layers)
{
    std::vector<Reached> reached;
    for (const CastHit& hit : Physics::InCircle(PlaceOf(bomb), radius, {layers, &bomb.Owner()})) {
        if (std::ranges::any_of(reached, [&](const Reached& one) { return one._object.Get() == hit._object; }))
            continue;
        const Point low = hit._collider->BoundsMin().Flat(), high = hit._collider->BoundsMax().Flat();
        const Point from = PlaceOf(bomb);
        reached.push_back({hit._object, {Clamp(from._x, low._x, high._x), Clamp(from._y, low._y, high._y)}});
    }
    return reached;
}

}

// ---- mines ----

void Miner::Init(bool blowUpImmediately, int damageMax, float damageRadius)
{
    _damageFromCenter = damageMax;
    _radius = damageRadius;
    if (blowUpImmediately)
        Explode();
}

void Miner::OnStart()
{
    if (_blowUpOnStart)
        return Explode();
    if (_blinking && _sprite)
        Start(Blink());
    if (_autoCheckPlayer)
        Start(Lurk());
}

Routine Miner::Blink()
{
    for (;;) {
        co_await Seconds(_isImageOn ? _delayOff : _delayOn);
        _isImageOn = !_isImageOn;
        _sprite->SetPicture(_isImageOn ? _imageOn : _imageOff);
    }
}

Routine Miner::Lurk()
{
    while (Physics::InCircle(PlaceOf(*this), _checkRadius, {_targetLayer, &Owner()}).empty())
        co_await Seconds(0.1f);
    Explode();
}

void Miner::Explode()
{
    if (std::exchange(_hasExploded, true)) // two mines may set each other off
        return;
    for (const Ref<Object>& effect : _explosionFX)
        Spawn(effect, PlaceOf(*this));
    if (_playEarthQuake)
        ShakeScreen(_eqTime, _eqSpeed, _eqSize);
    if (_canMakeDamage)
        CheckDamage();
    PlaySound(_soundDestroy);
    Destroy();
}

void Miner::CheckDamage()
{
    for (const auto& [object, point] : InBlast(*this, _radius, _targetLayer)) {
        if (ICanFreeze* freezing = object && _canFreezeEnemy ? object->Get<ICanFreeze>() : nullptr)
            freezing->Freeze(&Owner());
        const float factor = std::max((_radius - Distance(PlaceOf(*this), point)) / _radius, 0.2f);
        if (object)
            Hurt(*object, ToWhole(Round(double(_damageFromCenter) * factor)), &Owner(), {}, point);
    }
}

// ---- grenades ----

void Grenade::Init(float delayBlowOnGrounded, int damage, float radius, bool blowImmediately)
{
    _delayBlowOnGrounded = delayBlowOnGrounded;
    _makeDamage = damage;
    _radius = radius;
    if (blowImmediately)
        DoExplosion();
}

void Grenade::HearTouching(const Contact&)
{
    if (_isBlowingUp || Physics::InCircle(PlaceOf(*this), 0.2f, {GameManager::Instance->groundLayer}).empty())
        return;
    _isBlowingUp = true;
    Start(Fuse());
}

Routine Grenade::Fuse()
{
    float burnt = 0;
    do {
        co_await NextFrame();
        burnt += Time::Frame();
        if (Animator* animator = Get<Animator>())
            animator->SetSpeed(Lerp(animator->Speed(), 3, 2 * Time::Frame()));
    } while (burnt < _delayBlowOnGrounded);
    DoExplosion();
}

void Grenade::DoExplosion()
{
    if (std::exchange(_hasExploded, true))
        return;
    for (const Reached& reached : InBlast(*this, _radius, _collisionLayer))
        if (reached._object)
            Hurt(*reached._object, _makeDamage, &Owner());
    for (const Ref<Object>& effect : _destroyFX)
        Spawn(effect, PlaceOf(*this));
    PlaySound(_soundDestroy);
    Destroy();
}

}
