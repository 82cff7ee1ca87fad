#include "games/hill_driving/car/car_controller.h"
#include "engine/draw/camera.h"
#include "engine/physics/physics.h"
#include "engine/ui/input.h"
#include "games/hill_driving/shop/stored.h"
#include <cmath>

namespace hill_driving {

COMPONENT(CarController);

void CarController::OnStart()
{
    if (const Camera* camera = Camera::Main()) {
        const Point3 place = camera->Owner().WorldPosition();
        camera->Owner().SetWorldPosition({place._x, place._y, -cameraDistance});
    }
    if (centerOfMass)
        Get<Body>()->SetMassCentre(centerOfMass->Position().Flat());
    motorBack = motorWheel->GetMotor();
    powerTemp = motorPower;
    Emit(wheelParticle, false);
    Emit(smoke, false);
    if (EngineSoundS)
        EngineSoundS->SetVolume(GameStore::GetFloat(Stored::EngineVolume));
    Start(TestGround());
}

Routine CarController::TestGround()
{
    for (;;) {
        co_await EndOfFrame();
        const Point place = Owner().WorldPosition().Flat();
        const CastHit ground = Physics::Ray(place, {0, -1}, 1000, {._except = Owner().Parent(), ._triggers = false});
        isGrounded = ground && ground._distance < groundDistance;
    }
}

// ---- driving ----

/// On a desktop the arrow keys are pedals, too.
float CarController::Pedal() const { return HoriTemp != 0 ? HoriTemp : Input::Stick()._x; }

void CarController::OnPhysicsStep()
{
    const float pedal = Pedal();
    const bool isGas = pedal > 0, isBrake = pedal < 0;
    if (isGrounded)
        DriveMotor(isGas, isBrake);
    motorWheel->SetMotor(motorBack);
    if (isGas || isBrake)
        Get<Body>()->AddTorque(isGas ? RotateForce : -RotateForce);

    SoundEngine(pedal);
    Emit(wheelParticle, isGas && isGrounded && speed < 4.3f);
    Emit(smoke, useSmoke && isGas && speed < smokeTargetSpeed);
}

/// A positive speed of the motor drives backwards.
void CarController::DriveMotor(bool isGas, bool isBrake)
{
    motorPower = speed > maxSpeed ? 0 : powerTemp;
    const auto aimAt = [this](float goal, float haste) {
        motorBack._speed = Lerp(motorBack._speed, goal, Time::Frame() * haste);
    };
    if (isGas)
        aimAt(-motorPower, 1.4f);
    else if (!isBrake)
        aimAt(0, decelerationSpeed);
    else if (speed < -maxSpeed)
        aimAt(0, 3);
    else
        aimAt(motorPower, 1.4f);
}

void CarController::StopEngine()
{
    Get<Body>()->SetKind(BodyKind::Moved);
    Silence();
}

void CarController::Silence()
{
    if (EngineSoundS)
        EngineSoundS->Stop();
}

// ---- what is seen and heard ----

void CarController::SoundEngine(float pedal)
{
    const float pitch = Clamp(pedal * Multiplyer, minP, maxP);
    if (EngineSoundS)
        EngineSoundS->SetPitch(Lerp(EngineSoundS->Pitch(), pitch, Time::Frame() * 5));
}

void CarController::EngineSoundEditor() { SoundEngine(Input::Stick()._x); }

void CarController::EngineSoundMin()
{
    if (EngineSoundS && EngineSoundS->Pitch() > minP)
        EngineSoundS->SetPitch(EngineSoundS->Pitch() - 1.4f * Time::Frame());
}

void CarController::OnFrame()
{
    speed = Length(Get<Body>()->Velocity()) * (Pedal() < 0 ? -1 : 1);
    if (wheelParticle && particlePosition)
        wheelParticle->Owner().SetWorldPosition(particlePosition->WorldPosition());
}

void CarController::Emit(const Ref<Particles>& particles, bool isOn)
{
    if (particles)
        isOn ? particles->Play() : particles->Stop();
}

}
