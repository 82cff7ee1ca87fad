#include "games/tube_race/car.h"
#include "engine/physics/body.h"
#include "engine/physics/physics.h"
#include "engine/ui/input.h"
#include "games/kit/thumbs.h"
#include "games/tube_race/world_generator.h"
#include <algorithm>

namespace tube_race {

COMPONENT(Car);

constexpr Point3 Down{0, -1, 0};
constexpr size_t FirstRearWheel = 2;

void Car::OnLateFrame()
{
    const Turn spin = TurnAround({1, 0, 0}, float(_wheelRotateSpeed) * Time::Frame());
    for (size_t i = 0; i < _wheelMeshes.size(); ++i) {
        _wheelMeshes[i]->SetWorldPosition(_wheelColliders.at(i)->WorldPosition());
        _wheelMeshes[i]->SetRotation(_wheelMeshes[i]->Rotation() * spin);
    }
    UpdateTargetRotation();
    const float yaw = Towards(Yaw(), float(_targetRotation), float(_rotateSpeed) * Time::Frame());
    Owner().SetRotation(TurnAround({0, 1, 0}, yaw - Yaw()) * Owner().Rotation());
}

void Car::UpdateTargetRotation()
{
    if (const float keys = Input::Stick()._x; keys != 0)
        _targetRotation = int(keys * float(_rotationAngle));
    else
        _targetRotation = SideOfThumb() * _rotationAngle;
}

void Car::OnPhysicsStep()
{
    for (const Ref<Object>& wheel : _wheelColliders)
        Spring(*wheel);
    UpdateEffects();
}

void Car::Spring(const Object& wheel)
{
    const Point3 place = wheel.WorldPosition(), down = Owner().Rotation() * Down;
    const CastHit ground = Physics3::Ray(place, down, _springLength, {_ground});
    if (!ground)
        return;
    const float force = _stiffness * (_springLength - ground._distance) + _damping * Dot(_rb->VelocityAt(place), down);
    _rb->AddForceAt(-down * std::max(force, 0.f), place);
}

void Car::UpdateEffects()
{
    bool isOnGround = false;
    for (size_t i = 0; i < _grassEffects.size(); ++i) {
        const Point3 wheel = _wheelMeshes.at(FirstRearWheel + i)->WorldPosition();
        const CastHit ground = Physics3::Ray(wheel, Down, _grassEffectOffset * 1.5f, {_ground});
        _grassEffects.at(i)->SetShown(bool(ground));
        if (!ground)
            continue;
        isOnGround = true;
        _grassEffects.at(i)->SetWorldPosition(ground._point);
        _skidMarkPivots.at(i)->SetWorldPosition(ground._point);
    }
    if (!isOnGround)
        _rb->AddForceAt(Down * _constantBackForce, _back->WorldPosition());
    _isSkidding = isOnGround && _targetRotation != 0 && std::abs(_lastRotation - Yaw()) > _minRotationDifference;
    _lastRotation = Yaw();
}

Routine Car::SkidMark()
{
    for (;;) {
        co_await Seconds(_skidMarkDelay);
        if (!_isSkidding)
            continue;
        for (const Ref<Object>& pivot : _skidMarkPivots) {
            Object& mark = Copy(*_skidMark, _generator->GetWorldPiece());
            mark.SetWorldPosition(pivot->WorldPosition());
            mark.SetWorldRotation(pivot->WorldRotation());
            mark.SetScale(Point3{1, 1, 4} * _skidMarkSize);
        }
    }
}

}
