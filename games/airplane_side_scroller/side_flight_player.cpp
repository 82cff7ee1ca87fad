#include "games/airplane_side_scroller/side_flight_player.h"
#include "engine/physics/body.h"
#include "engine/ui/input.h"
#include "games/airplane_side_scroller/course.h"
#include "games/airplane_side_scroller/ghosts.h"
#include "games/airplane_side_scroller/side_flight_level.h"
#include "games/airplane_side_scroller/view.h"
#include "games/host/ui_controller.h"
#include <cmath>
#include <utility>

namespace airplane_side_scroller {

COMPONENT(SideFlightPlayer);

static SideFlightLevel& Level() { return *SideFlightGameController::instance()->_level; }
static SideFlightRecorder& Recorder() { return *SideFlightRecorder::instance(); }

void SideFlightPlayer::OnCreate()
{
    Singleton::OnCreate();
    _saveDrag = Get<Body>()->Drag();
    _startPosition = Owner().Position();
}

void SideFlightPlayer::Restart()
{
    _checkpoint = nullptr;
    _engineOn = false;
    ResetProperties();
    SideFlightCamera::instance()->Follow(Owner());
    SideFlightCamera::instance()->StartPosition(_startPosition._x);
    Recorder().Clear();
}

// ---- flying ----

void SideFlightPlayer::OnFrame()
{
    const bool wentDown = Input::WentDown(Key::Space) || (Input::Pointer()._wentDown && !Input::IsOverUi());
    if (wentDown && !UIController::_uiController->IsPause && !_reachedGoal) {
        _thrust = true;
        if (IsWaiting())
            StartEngine();
    }
    if (Input::WentUp(Key::Space) || Input::Pointer()._wentUp)
        _thrust = false;
    if (!GameAudio().GetMusicState())
        Get<Speaker>()->SetVolume(0);
}

void SideFlightPlayer::StartEngine()
{
    SideFlightCamera& camera = *SideFlightCamera::instance();
    camera.Follow(Owner());
    if (std::abs(camera.Lag()) > 5)
        return;
    _engineOn = true;
    _smoke->Play();
    Level().StartTimer();
    Recorder().StartRecord();
}

void SideFlightPlayer::OnPhysicsStep()
{
    const float step = Time::Frame();
    Speaker& sound = *Get<Speaker>();
    if (!_engineOn)
        return sound.SetVolume(std::max(sound.Volume() - step, 0.f));

    const bool lifts = _thrust && Owner().Position()._y < _maxFlightHeight;
    lifts ? Throttle(step) : Sink(step);
    if (lifts && GameAudio().GetMusicState())
        sound.SetVolume(_engineVolume);
    sound.SetPitch((lifts ? 3 : 2.25f) + 0.5f * float(std::sin(50 * Time::Now())));
    Get<Body>()->AddForce(DirectionOf(Owner().Angles()._z) * (800 * _enginePower * step));
    RunDownPower(step);
}

void SideFlightPlayer::TurnBy(float degrees) { Owner().SetAngle(Owner().Angles()._z + degrees); }

void SideFlightPlayer::Throttle(float step)
{
    _dropCounter -= 2 * step;
    _thrustCounter = std::min(_thrustCounter + 4 * step, 1.f);
    TurnBy(_steeringAngle * _thrustCounter * step);
    Get<Body>()->SetGravity(_gravityOn);
    _life = std::min(_life + step, 1.f);
}

void SideFlightPlayer::Sink(float step)
{
    _dropCounter = Clamp(_dropCounter, 0, 1);
    Owner().SetAngle(LerpAngle(Owner().Angles()._z, -45, step * _dropCounter * 5));
    _dropCounter += step;
    _thrustCounter = 0;
    Get<Body>()->SetGravity(_gravityOff);
}

void SideFlightPlayer::RunDownPower(float step)
{
    if (_reachedGoal || _enginePower > 1)
        _enginePower -= step;
    if (_enginePower > 0)
        return;
    _engineOn = false;
    _smoke->Stop();
    Get<Body>()->SetVelocity({});
    Get<Body>()->SetKind(BodyKind::Moved);
}

// ---- crashing ----

void SideFlightPlayer::HearCollision(const Contact& contact)
{
    if (contact._name != Name("Ground") || Time::Now() < _nextPuff)
        return;
    _nextPuff = Time::Now() + 0.15;
    Effects().Play(Effect::Puff, Owner().WorldPosition());
}

void SideFlightPlayer::HearTouching(const Contact& contact)
{
    if (!_engineOn || _reachedGoal) // a won level stays won
        return;
    const float step = Time::PhysicsStep;
    if (contact._name == Name("Ground"))
        _life = std::max(_life - step * _collisionMultiplier, 0.f);
    else if (IsNamed(contact, "Platform")) {
        Get<Body>()->AddForce({100 * step, 0});
        TurnBy(step * 180 * Get<Body>()->Velocity()._x);
    }
    if (_life == 0)
        Crash();
}

void SideFlightPlayer::Crash()
{
    AudioController::Current().playExplosionSound();
    _engineOn = false;
    _life = 0;
    Body& body = *Get<Body>();
    body.SetDrag(0);
    body.SetGravity(1);
    body.SetTurnLocked(false);
    body.AddForce({float(Random::Whole(-500, 500)), float(Random::Whole(350, 750))});
    body.AddTorque(float(Random::Whole(-50, 50)));
    Effects().Play(Effect::Crash, Owner().WorldPosition());
    Recorder().SetDeathTime();
    Level().AddStars(-std::exchange(_checkPointStarCounter, 0));
    Level().Crash();
    Start(ResetWhenAtRest());
}

Routine SideFlightPlayer::ResetWhenAtRest()
{
    co_await Seconds(2);
    while (Length(Get<Body>()->Velocity()) > 1)
        co_await Seconds(1);
    Effects().Play(Effect::Puff, Owner().WorldPosition());
    ResetProperties();
}

void SideFlightPlayer::ResetProperties()
{
    Body& body = *Get<Body>();
    body.SetKind(BodyKind::Dynamic);
    body.SetDrag(_saveDrag);
    body.SetVelocity({});
    body.SetSpin(0);
    body.SetTurnLocked(true);
    body.SetGravity(0);
    Owner().SetAngle(0);
    _enginePower = _life = 1;
    _reachedGoal = false;
    _smoke->Stop();
    Recorder().StopRecord();
    if (_checkpoint)
        _checkpoint->Reset(Owner());
    else
        Owner().SetPosition(_startPosition);
}

// ---- what it flies through ----

void SideFlightPlayer::HearTriggerEnter(const Contact& contact)
{
    Object* other = contact._object.Get();
    if (!other)
        return;
    if (IsNamed(contact, "Bird"))
        other->Get<SideFlightBird>()->Activate();
    else if (_life <= 0)
        return;
    else if (IsNamed(contact, "Pickup"))
        Collect(*other->Get<SideFlightPickup>());
    else if (IsNamed(contact, "CheckPoint"))
        Reach(*other->Get<SideFlightCheckpoint>());
    else if (IsNamed(contact, "Goal")) {
        other->Get<SideFlightCheckpoint>()->Activate();
        Goal();
    }
}

void SideFlightPlayer::Collect(SideFlightPickup& pickup)
{
    AudioController::Current().PlayCoinCollected();
    pickup.PickMeUp();
    if (pickup.IsStar()) {
        ++_checkPointStarCounter;
        Level().AddStars(1);
    } else {
        Get<Body>()->AddForce({pickup._boostPower, 0});
        _enginePower = pickup._enginePower;
    }
}

void SideFlightPlayer::Reach(SideFlightCheckpoint& checkpoint)
{
    if (_checkpoint)
        _checkpoint->Disable();
    _checkpoint = &checkpoint;
    Recorder().Checkpoint();
    checkpoint.Activate();
    _checkPointStarCounter = 0;
}

void SideFlightPlayer::Goal()
{
    Level().Goal();
    _reachedGoal = true;
    _enginePower = 1;
}

}
