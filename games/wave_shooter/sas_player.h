#pragma once
#include "engine/physics/contact.h"
#include "engine/ui/devices/joystick.h"
#include "games/wave_shooter/craft.h"

namespace wave_shooter {

/// The child's ship. The child only steers; the weapon aims at the nearest enemy and fires by itself.
class SASPlayer final : public Craft, public HearsCollision {
public:
    SASPlayer();
    void SetSpawnArea(Area newArea) { _spawnArea = newArea; }
    void SetWeapon(int setValue);

    // Items call these functions by name.
    void ChangeWeapon(float changeValue);
    void ChangeSpeed(float changeValue) { _speed += changeValue; }
    void ChangeMelee(float changeValue) { _meleeDamage += changeValue; }
    void ChangeMagnetRange(float changeValue) { _magnetRange += changeValue; }
    void ChangeMagnetSpeed(float changeValue) { _magnetSpeed += changeValue; }
    void ToggleGhost(int toggleState); // 1: nothing can touch the ship; 0: the ship can be hit again

    void HearCollision(const Contact& contact) override;
    int WeaponCount() const { return int(_weapons.size()); }

    Area _moveArea{-9, -5, 9, 5};
    int _weaponIndex = 0;

private:
    void OnStart() override;
    void OnFrame() override;
    void OnHurt() override { _rechargeDelayCount = 0; }
    void OnRemoved() override;
    Object* HolderOfHits() const override { return &Owner(); }
    void Steer();
    void FlyAlong(Point direction, float speed);
    void FlyToFinger();
    void FindTarget();
    void Recharge();

    float _rechargeSpeed = 10, _rechargeDelay = 2;
    std::vector<Ref<Object>> _weapons;
    float _magnetRange = 0, _magnetSpeed = 1;
    Name _magnetTag = "Magnet";
    Ref<Joystick> _joystick;

    Area _spawnArea; // the ship doesn't aim at enemies outside this area
    Point _targetPosition;
    Point _restingTilt; // how the child held the tablet when the game began
    float _rechargeDelayCount = 0;
    Ref<Object> _currentWeapon, _currentTarget;

    DESCRIBE(SASPlayer, Craft, _moveArea, _weaponIndex, _rechargeSpeed, _rechargeDelay, _weapons, _magnetRange,
             _magnetSpeed, _magnetTag, _joystick, SetWeapon, ChangeWeapon, ChangeSpeed, ChangeMelee, ChangeMagnetRange,
             ChangeMagnetSpeed, ToggleGhost)
};

}
