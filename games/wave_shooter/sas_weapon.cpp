#include "games/wave_shooter/sas_weapon.h"
#include "core/extensions/collections.h"
#include "games/host/store/game_constants.h"
#include "games/wave_shooter/sas_enemy.h"
#include "games/wave_shooter/scene_effects.h"
#include <cmath>

namespace wave_shooter {

COMPONENT(SASWeapon);
COMPONENT(SASShot);

void SASWeapon::OnStart()
{
    const SASEnemy* first = FirstInScene<SASEnemy>();
    if (first && !_currentTarget && first->Owner().Tag() == _targetTag)
        _currentTarget = &first->Owner();
}

void SASWeapon::StartShooting()
{
    _isShooting = true;
    _shotRateCount = 0;
}

void SASWeapon::OnFrame()
{
    if (!_currentTarget)
        return;
    Head(Owner(), _lookAtTarget ? DegreesOf(PlaceOf(*_currentTarget) - PlaceOf(Owner()))
                                : HeadingOf(Owner()) + _rotateSpeed * Time::Frame());
    if (!_isShooting || _weaponSlots.empty() || !IsVolleyDue())
        return;
    if (_shootInSequence)
        Fire(InTurn(_weaponSlots, _sequenceIndex++));
    else
        for (const WeaponSlot& slot : _weaponSlots)
            Fire(slot);
    ++_burstShotsCount;
    _shotRateCount = 0;
    PlayOneOf(_audioShoot);
}

bool SASWeapon::IsVolleyDue()
{
    if ((_burstDelayCount += Time::Frame()) < _burstDelay)
        return false;
    if (_burstShotsCount >= _burstShots) {
        _burstShotsCount = 0;
        _burstDelayCount = 0;
        return false;
    }
    return (_shotRateCount += Time::Frame()) >= _shotRate;
}

void SASWeapon::Fire(const WeaponSlot& slot) const
{
    Object* besideCarrier = Owner().Parent()->Parent();
    Create(slot._shotObject, besideCarrier, PlaceOf(*slot._muzzle), HeadingOf(*slot._muzzle))
        ->Get<SASShot>()
        ->SetTargetTag(_targetTag);
}

void SASShot::OnStart()
{
    _initRotation = HeadingOf(Owner());
    Owner().DestroyAfter(_removeAfter);
}

void SASShot::OnFrame()
{
    _speed = _speed < _speedMax ? _speed + _acceleration * Time::Frame() : _speedMax;
    Put(Owner(), PlaceOf(Owner()) + DirectionOf(HeadingOf(Owner())) * _speed * Time::Frame());
    if (_sineRange != 0)
        Head(Owner(), _initRotation + float(std::sin((Time::Now() + _sinePhase) * _sineSpeed)) * _sineRange);
}

void SASShot::HearTriggerEnter(const Contact& contact)
{
    if (contact._object && contact._tag == _targetTag)
        Hit(*contact._object);
}

void SASShot::HearTriggerStay(const Contact& contact)
{
    if (!contact._object)
        return;
    // Enemies are hit even if they have another tag. But a shot doesn't hit the enemies of its own side, because it
    // begins inside the enemy that fires it.
    const auto enemy = contact._object->Get<SASEnemy>();
    if (contact._tag == _targetTag || (enemy && enemy->_targetTag != _targetTag))
        Hit(*contact._object);
}

void SASShot::Hit(Object& target)
{
    if (auto craft = target.Get<Craft>()) {
        const Point at = PlaceOf(Owner());
        craft->DamageShield(_damage);
        if (_shieldHitEffect)
            craft->ShieldHitEffect(_shieldHitEffect, at, DegreesOf(PlaceOf(target) - at));
        craft->HitEffect(_hitEffect, _createEffectOnTarget ? PlaceOf(target) : at, HeadingOf(Owner()));
    }
    if (_removeOnContact)
        Destroy();
}

}
