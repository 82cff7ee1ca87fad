#pragma once
#include "engine/draw/effects/particles.h"
#include "engine/physics/flat/joints.h"
#include "engine/scene/needed.h"
#include "engine/sound/speaker.h"

namespace hill_driving {

/// A component for a car's body: drives the car. The child has two pedals, gas and brake. The pedals control a motor
/// that turns one wheel. The pedals also tilt the whole car. This is easiest to see when the car is in the air.
class CarController final : public Component {
public:
    void Acceleration() { HoriTemp = 1; }
    void Brake() { HoriTemp = -1; }
    void GasBrakeRelease() { HoriTemp = 0; }
    void StopEngine(); // stops the car for good
    void Silence();
    // Sets how strongly the motor turns the wheel. Call this before OnStart, which copies the motor's settings.
    void SetPull(float torque) { motorWheel->SetMotor({0, torque}); }
    bool IsGrounded() const { return isGrounded; }
    float Pedal() const; // 1: gas, 0: neither, -1: brake

    // Only a test uses these two functions so far. In the game, the car sets the pitch of its engine's sound by itself.
    void EngineSoundMin();    // lowers the engine's pitch a little
    void EngineSoundEditor(); // sets the pitch by the arrow keys alone, not by the pedals on the screen

    // These three values depend on the upgrades that the child has bought.
    float motorPower = 1400; // the speed that the motor tries to reach, in degrees a second
    float maxSpeed = 14;     // units a second
    float RotateForce = 140;

private:
    void OnStart() override;
    void OnPhysicsStep() override;
    void OnFrame() override;
    Routine TestGround();
    void DriveMotor(bool isGas, bool isBrake);
    void SoundEngine(float pedal);
    static void Emit(const Ref<Particles>& particles, bool isOn);

    Ref<Object> centerOfMass;
    Needed<WheelJoint> motorWheel;
    Motor motorBack;
    float powerTemp = 0;
    float decelerationSpeed = 0.3f;
    float groundDistance = 2.1f;
    float speed = 0; // below 0 while braking
    bool isGrounded = false;
    float HoriTemp = 0; // the pressed pedal on the screen: 1 is gas, -1 is brake, 0 is neither

    Ref<Speaker> EngineSoundS;
    // The pitch of the engine's sound is Pedal() * Multiplyer, but never lower than minP or higher than maxP.
    float Multiplyer = 3, minP = 1, maxP = 2.4f;

    Ref<Particles> wheelParticle; // the dust behind the wheel
    Ref<Object> particlePosition;
    bool useSmoke = false;
    Ref<Particles> smoke;
    float smokeTargetSpeed = 17;
    float cameraDistance = 15;

    DESCRIBE(CarController, Component, motorPower, maxSpeed, RotateForce, centerOfMass, motorWheel, decelerationSpeed,
             groundDistance, EngineSoundS, Multiplyer, minP, maxP, wheelParticle, particlePosition, useSmoke, smoke,
             smokeTargetSpeed, cameraDistance, Acceleration, Brake, GasBrakeRelease)
};

}
