#include "games/airplane_side_scroller/course.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/physics/body.h"
#include "engine/physics/collider.h"
#include <cmath>
#include <utility>

namespace airplane_side_scroller {

COMPONENT(SideFlightFXController);
COMPONENT(SideFlightCheckpoint);
COMPONENT(SideFlightPickup);
COMPONENT(SideFlightBird);
COMPONENT(SideFlightWind);

Particles& SideFlightFXController::MovedTo(Effect effect, Point3 at) const
{
    Object& child = Owner().Child(size_t(effect));
    child.SetWorldPosition(at);
    return *child.Get<Particles>();
}

void SideFlightFXController::Play(Effect effect, Point3 at) const
{
    Particles& particles = MovedTo(effect, at);
    particles.Clear();
    particles.Play();
}

void SideFlightFXController::Emit(Effect effect, Point3 at, int count) const { MovedTo(effect, at).Emit(count); }

void SideFlightCheckpoint::Activate()
{
    EndFX();
    if (Owner().NameText().find("Goal") != std::string_view::npos)
        Every(0.5f, [this] { EndFX(); });
    _flag->SetPicture(_activeSprite);
    Tween::Punch(_flag->Owner());
    Get<Collider>()->SwitchOn(false);
}

void SideFlightCheckpoint::EndFX() const
{
    if (_fxIndex >= 0)
        Effects().Emit(Effect(_fxIndex), ResetPlace(), 1);
}

void SideFlightCheckpoint::Reset(Object& plane)
{
    for (size_t i = 0; i < Owner().ChildCount(); ++i) {
        Owner().Child(i).Show();
        Owner().Child(i).Send("Reset");
    }
    plane.SetWorldPosition(ResetPlace());
}

void SideFlightCheckpoint::Disable()
{
    for (size_t i = 0; i < Owner().ChildCount(); ++i)
        Owner().Child(i).Send("Disable");
}

void SideFlightPickup::PickMeUp()
{
    Hide();
    Effects().Play(Effect::Pickup, Owner().WorldPosition());
}

void SideFlightBird::OnCreate()
{
    _speed = _flightSpeed * Random::Number(0.75f, 1.75f);
    _savePos = Owner().Position();
    _saveRot = Owner().Rotation();
    After(0, [this] { Sit(); }); // its animator hasn't started yet
}

void SideFlightBird::Sit() { Get<Animator>()->PlayFrom("Idle", Random::Number()); }

void SideFlightBird::Activate()
{
    if (std::exchange(_flapping, true))
        return;
    Get<Collider>()->SwitchOn(false);
    Get<Animator>()->Play("Flap");
    After(5, [this] { Hide(); });
}

void SideFlightBird::OnFrame()
{
    if (!_flapping)
        return;
    const float way = Owner().Scale()._x < 0 ? -1 : 1;
    _takeOff = std::min(_takeOff + 5 * Time::Frame(), 1.f);
    const float angle = way * 55 * _takeOff;
    Owner().SetAngle(angle);
    Owner().SetPosition(Owner().Position() + DirectionOf(angle) * (way * _speed * _takeOff * Time::Frame()));
}

void SideFlightBird::Reset()
{
    if (!std::exchange(_flapping, false))
        return;
    StopAll();
    Sit();
    Owner().SetPosition(_savePos);
    Owner().SetRotation(_saveRot);
    Get<Collider>()->SwitchOn(true);
}

void SideFlightWind::HearTriggerStay(const Contact& contact)
{
    if (!contact._object || !IsNamed(contact, "Player"))
        return;
    const float gust = (float(std::sin(2 * Time::Now())) + 1.25f) * (_random ? Random::Number() : 1);
    const Point up = (Owner().WorldRotation() * Point3{0, 1, 0}).Flat();
    contact._object->Get<Body>()->AddForce(up * (_force * Time::PhysicsStep * gust));
}

}
