#include "games/pet_chase/hazards.h"
#include "engine/physics/body.h"
#include "engine/physics/physics.h"
#include "games/pet_chase/effects.h"
#include "games/pet_chase/game_manager.h"

namespace pet_chase {

COMPONENT(DogCat);
COMPONENT(TriggerDead_petchase);
COMPONENT(TrainController_petchase);
COMPONENT(AlignToGround_petchase);
COMPONENT(PetChaseMoveCars);
COMPONENT(MoveTruck_petchase);

constexpr Point3 Upwards{0, 1, 0};

static void MoveAcross(Object& object, float distance)
{
    object.SetPosition(object.Position() + Point3{distance, 0, 0});
}

void DogCat::OnLateFrame()
{
    constexpr float WaterLevel = -5.3f;
    const Point3 place = Owner().WorldPosition();
    Body3& body = *Get<Body3>();
    if (!body.IsDynamic() &&
        !Physics3::Sphere(place + Upwards * 10, _checkRadius, -Upwards, 100, {._layers = _layerMask})) {
        body.SetKind(BodyKind::Dynamic);
        Get<MoveEffect_petchase>()->SwitchOn(false);
        body.AddForce(Upwards * -_fallForce);
    }
    if (place._y < WaterLevel)
        Leave(*_splash);
}

void DogCat::Die()
{
    Leave(*_stars);
    Destroy();
}

void DogCat::Leave(const Object& effect)
{
    if (_hasLeft)
        return;
    _hasLeft = true;
    _dust->Hide();
    CopyTo(effect, Owner().Parent(), Owner().Position() + Upwards);
    _manager->PetDied();
}

void TriggerDead_petchase::HearTriggerEnter(const Contact& contact)
{
    if (DogCat* pet = contact._object ? contact._object->Get<DogCat>() : nullptr; pet && !IsDisarmed())
        pet->Die();
}

bool TrainController_petchase::IsAtSetSwitch(float before) const
{
    constexpr float SwitchLength = 0.75f;
    return IsDisarmed() && before > _switchPointX - SwitchLength && Owner().Position()._x < _switchPointX;
}

Routine TrainController_petchase::Drive()
{
    for (float before = Owner().Position()._x; !IsAtSetSwitch(before);) {
        co_await NextFrame();
        before = Owner().Position()._x;
        MoveAcross(Owner(), -Time::Frame() * _speed);
        if (Owner().Position()._x <= -_bounds)
            MoveAcross(Owner(), 2 * _bounds);
    }
    for (float turned = 0; turned < 180;) {
        co_await NextFrame();
        turned = Towards(turned, 180, Time::Frame() * _rotateSpeed);
        Owner().SetAngles({0, turned, 0});
    }
    while (Owner().Position()._x <= _bounds) {
        co_await NextFrame();
        MoveAcross(Owner(), Time::Frame() * _speed);
    }
}

Point3 AlignToGround_petchase::GroundBelow(const Object& object) const
{
    const CastHit hit = Physics3::Ray(object.WorldPosition() + Upwards * 30, -Upwards, 100, {._layers = _layerMask});
    return hit ? hit._point : object.WorldPosition();
}

void AlignToGround_petchase::OnLateFrame()
{
    Point3 place = Owner().WorldPosition(), angles = Owner().Angles();
    place._y = GroundBelow(Owner())._y;
    Owner().SetWorldPosition(place);
    angles._z = (GroundBelow(*_front)._y - GroundBelow(*_back)._y) * _rotationSensitivity;
    Owner().SetAngles(angles);
}

void PetChaseMoveCars::OnFrame()
{
    MoveAcross(Owner(), _speed * Time::Frame());
    if (const float x = Owner().Position()._x; x < -_range || x > _range)
        MoveAcross(Owner(), x < 0 ? 2 * _range : -2 * _range);
}

void MoveTruck_petchase::OnFrame()
{
    constexpr float OutOfSight = 60; // the truck stops here, as it would get faster without limit
    if (!_moving || Owner().Position()._x > OutOfSight)
        return;
    _speed += _speed * _acceleration * Time::Frame();
    MoveAcross(Owner(), _speed * Time::Frame());
    MoveAcross(*_trailer, _speed * Time::Frame());
}

}
