#pragma once
#include "engine/draw/effects/particles.h"
#include "engine/physics/flat/joints.h"
#include "engine/scene/needed.h"
#include "engine/sound/speaker.h"

namespace hill_driving {

/// On a car's body: drives the car. A motor turns one wheel. The pedals also tilt the car, which shows most in the air.
class CarController final : public Component {
public:
    void Acceleration() { HoriTemp = 1; }
    void Brake() { HoriTemp = -1; }
    void GasBrakeRelease() { HoriTemp = 0; }
    void StopEngine(); // stops the car for good
    void Silence();
    void SetPull(float torque) { motorWheel->SetMotor({0, torque}); } // call it before the car starts
    bool IsGrounded() const { return isGrounded; }
    float Pedal() const; // 1: gas, -1: brake

    // Other ways to set the engine's sound
    void EngineSoundMin();    // lowers the engine's pitch; call it every frame
    void EngineSoundEditor(); // follows only the arrow keys

    // The upgrades that the child has bought change these.
    float motorPower = 1400; // degrees a second that the motor aims at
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
    float HoriTemp = 0; // 1: gas, -1: brake

    Ref<Speaker> EngineSoundS;
    float Multiplyer = 3, minP = 1, maxP = 2.4f; // how the engine's pitch follows the pedal

    Ref<Particles> wheelParticle; // dust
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
