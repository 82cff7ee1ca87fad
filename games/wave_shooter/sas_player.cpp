#include "games/wave_shooter/sas_player.h"
#include "core/extensions/collections.h"
#include "engine/device/device.h"
#include "engine/draw/camera.h"
#include "engine/draw/sprite.h"
#include "engine/physics/collider.h"
#include "engine/ui/input.h"
#include "games/host/controls/common_user_controller.h"
#include "games/host/guide/guide.h"
#include "games/wave_shooter/sas_enemy.h"
#include "games/wave_shooter/sas_item.h"
#include "games/wave_shooter/sas_weapon.h"
#include <algorithm>

namespace wave_shooter {

COMPONENT(SASPlayer);

SASPlayer::SASPlayer()
{
    _targetTag = "Enemy";
    _removeDeadTime = 2.5f;
}

void SASPlayer::OnStart()
{
    Craft::OnStart();
    _restingTilt = Input::Tilt().Flat();
    SetWeapon(_weaponIndex);
}

void SASPlayer::OnFrame()
{
    if (_isDead || Time::Scale <= 0)
        return;
    Steer();
    Put(Owner(), _moveArea.Nearest(PlaceOf(Owner())));
    FindTarget();
    Recharge();
    Attract(_magnetTag, PlaceOf(Owner()), _magnetRange, _magnetSpeed);
}

void SASPlayer::Steer()
{
    constexpr float FullTilt = 0.35f; // the tilt for full speed, as a part of gravity; about 20 degrees
    const InputModes way = CommonUserController::instance()->GetActiveController();
    if (way != InputModes::Joystick)
        ExpectNothing(); // keeps the tutorial's hand away, because that hand only explains the joystick
    switch (way) {
    case InputModes::Joystick: return FlyAlong(_joystick->Direction(), _speed);
    case InputModes::Touch: return FlyToFinger();
    case InputModes::GYRO:
        return FlyAlong(Towards(Point{}, (Input::Tilt().Flat() - _restingTilt) / FullTilt, 1), _speed * 1.5f);
    }
}

void SASPlayer::FlyAlong(Point direction, float speed)
{
    Put(Owner(), PlaceOf(Owner()) + direction * speed * Time::Frame());
    Owner().SetAngle(direction._x * -15);
}

void SASPlayer::FlyToFinger()
{
    const PointerState& finger = Input::Pointer();
    if ((Device::IsHandheld ? finger._isDown : finger._known) && !Input::IsOverUi())
        _targetPosition = Camera::Main()->ToWorld(finger._position).Flat();
    const float step = _speed * Time::Frame();
    const Point from = PlaceOf(Owner());
    const Point to = Distance(from, _targetPosition) > step * 4 ? Towards(from, _targetPosition, step)
                                                                : Lerp(from, _targetPosition, std::min(step * 2, 1.0f));
    Put(Owner(), to);
    Owner().SetAngle((to._x - _targetPosition._x) * 3);
}

void SASPlayer::FindTarget()
{
    const auto distanceTo = [this](const Object& other) { return Distance(PlaceOf(Owner()), PlaceOf(other)); };
    for (const SASEnemy& enemy : All<SASEnemy>())
        if (_spawnArea.Surrounds(PlaceOf(enemy.Owner())) &&
            (!_currentTarget || distanceTo(enemy.Owner()) < distanceTo(*_currentTarget)))
            _currentTarget = &enemy.Owner();
    if (_currentTarget && _currentWeapon)
        _currentWeapon->Get<SASWeapon>()->SetTarget(_currentTarget);
}

void SASPlayer::Recharge()
{
    if (_rechargeDelayCount < _rechargeDelay) {
        _rechargeDelayCount += Time::Frame();
        return;
    }
    _shield = std::min(_shield + _rechargeSpeed * Time::Frame(), _shieldMax);
    DrawShieldBar();
}

void SASPlayer::SetWeapon(int setValue)
{
    if (_weaponIndex < 0 || _weapons.empty())
        return;
    if (_currentWeapon)
        _currentWeapon->Destroy();
    _currentWeapon = Create(_weapons.at(NearestPlace(setValue, _weapons.size())), &Owner(), PlaceOf(Owner()));
    _currentWeapon->Get<SASWeapon>()->_targetTag = _targetTag;
}

void SASPlayer::ChangeWeapon(float changeValue)
{
    if (float(_weaponIndex) + changeValue < float(WeaponCount()))
        _weaponIndex += int(changeValue);
    SetWeapon(_weaponIndex);
}

void SASPlayer::ToggleGhost(int toggleState)
{
    if (toggleState != 0 && toggleState != 1)
        return;
    Get<Collider>()->SwitchOn(toggleState == 0);
    for (Sprite* sprite : Find("Base")->GetAllBelow<Sprite>())
        sprite->SetOpacity(toggleState ? 0.3f : 1);
}

void SASPlayer::HearCollision(const Contact& contact)
{
    if (contact._object && (contact._tag == _targetTag || contact._object->Get<SASEnemy>()))
        Strike(*contact._object, &Owner());
}

void SASPlayer::OnRemoved()
{
    if (Object* controller = FindTagged("GameController"))
        controller->Send("Defeat");
}

}
