#pragma once
#include "engine/core.h"
#include "engine/physics/contact.h"
#include "engine/sound/clip.h"

namespace wave_shooter {

struct WeaponSlot {
    Ref<Object> _muzzle;
    Ref<Object> _shotObject;
    DESCRIBE_RECORD(WeaponSlot, _muzzle, _shotObject)
};

/// A weapon on the ship or on an enemy. While it has a target, it fires in bursts. It turns towards the target, or
/// spins all the time.
class SASWeapon final : public Component {
public:
    void SetTarget(Ref<Object> target) { _currentTarget = target; }
    void StartShooting();
    void StopShooting() { _isShooting = false; }

    Name _targetTag = "Enemy"; // the tag of the objects that its shots can hurt

private:
    void OnStart() override;
    void OnFrame() override;
    bool IsVolleyDue();
    void Fire(const WeaponSlot& slot) const;

    std::vector<WeaponSlot> _weaponSlots;
    float _burstDelay = 0;
    int _burstShots = 1;
    float _shotRate = 0.5f;        // seconds from one shot to the next within a burst
    bool _shootInSequence = false; // true: the muzzles fire one after the other; false: all at once
    bool _lookAtTarget = true;
    float _rotateSpeed = 0;
    std::vector<Clip> _audioShoot;

    Ref<Object> _currentTarget;
    bool _isShooting = true;
    float _burstDelayCount = 0, _shotRateCount = 0;
    int _burstShotsCount = 0;
    size_t _sequenceIndex = 0;

    DESCRIBE(SASWeapon, Component, _targetTag, _weaponSlots, _burstDelay, _burstShots, _shotRate, _shootInSequence,
             _lookAtTarget, _rotateSpeed, _audioShoot, SetTarget, StartShooting, StopShooting)
};

/// A shot. It flies in the direction in which it points, faster and faster. It may also swing from side to side.
class SASShot final : public Component, public HearsTrigger {
public:
    void SetTargetTag(Name setValue) { _targetTag = setValue; }
    void HearTriggerEnter(const Contact& contact) override;
    void HearTriggerStay(const Contact& contact) override;

private:
    void OnStart() override;
    void OnFrame() override;
    void Hit(Object& target);

    float _speed = 10, _speedMax = 20, _acceleration = 1;
    float _damage = 1;
    Ref<Object> _hitEffect, _shieldHitEffect;
    bool _createEffectOnTarget = false;
    float _removeAfter = 3;
    // False: the shot flies on, and does damage in every physics step while it is inside its target.
    bool _removeOnContact = true;
    Name _targetTag = "Enemy";
    // How a shot swings: its range in degrees, its speed in radians a second, and its phase in seconds.
    float _sineRange = 0, _sineSpeed = 0, _sinePhase = 0;
    float _initRotation = 0;

    DESCRIBE(SASShot, Component, _speed, _speedMax, _acceleration, _damage, _hitEffect, _shieldHitEffect,
             _createEffectOnTarget, _removeAfter, _removeOnContact, _targetTag, _sineRange, _sineSpeed, _sinePhase,
             SetTargetTag)
};

}
