#pragma once
#include "engine/scene/needed_or_own.h"
#include "games/adventure/base/contract.h"

namespace adventure {

enum class ShootingType { FixedAngle, FixedForce };
DESCRIBE_ENUM(ShootingType, FixedAngle, FixedForce)
enum class ShootingTarget { FixedTarget, DetectedTarget };
DESCRIBE_ENUM(ShootingTarget, FixedTarget, DetectedTarget)

/// Shoots at a target in an arc. Aim() finds the right speed or angle by trial: it calculates one flight after the
/// other, each a little faster or steeper, until the flights no longer come nearer to the target.
class SmartProjectileAttack final : public Component {
public:
    bool Shoot(Object* target);                // returns false if it isn't ready, or has nothing to aim at
    Point Aim(Point from, Point target) const; // returns the velocity that the shot needs
    float NearestMiss(Point from, Point velocity, Point target) const;

    ShootingType shootingType{};
    float fixedAngle = 45, force = 20, gravityScale = 1;

private:
    Routine AimFireAndReload(Point target);

    ShootingTarget _shootingTarget{};
    NeededOrOwn<Object> _firePoint;
    Ref<Object> _arrow, _fixedTarget, _cannonBody, _headPos, _startFX;
    float _stepForceCheck = 0.5f, _stepAngleCheck = 1;
    float _stepCheck = 0.1f; // time between two points of a flight that Aim() calculates, in physics steps
    float _shootRate = 1;
    std::vector<Clip> _soundShoot;
    Ref<Job> _shooting;

    DESCRIBE(SmartProjectileAttack, Component, shootingType, fixedAngle, force, gravityScale, _shootingTarget, _arrow,
             _firePoint, _fixedTarget, _cannonBody, _headPos, _startFX, _stepForceCheck, _stepAngleCheck, _stepCheck,
             _shootRate, _soundShoot)
};

}
