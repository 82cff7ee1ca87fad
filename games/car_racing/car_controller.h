#pragma once
#include "engine/draw/effects/particles.h"
#include "engine/draw/effects/trail.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "engine/sound/speaker.h"

namespace CarGame {

/// What a driver does in one physics step.
struct Driving {
    float _axis = 0; // -1 left, 1 right
    bool _gas = false, _brake = false, _boost = false;
};

/// A car, driven by the child or the computer. It is pushed in the direction in which it points. The faster it is, the
/// faster it turns.
class CarController final : public Component, public HearsTrigger, public HearsCollision {
public:
    void UpdateMovement(Driving driving);
    void HearTriggerEnter(const Contact& contact) override;
    void HearCollision(const Contact& contact) override;

    Point Place() const { return Owner().WorldPosition().Flat(); }
    int Health() const { return _currentHealth; }
    float Boost() const { return _boostRemaining; }
    bool IsSkidding() const { return _skidTime > 0; }

    Event<> Restarted;
    float currentSpeedPercentage = 0;
    int currentRacePosition = 1, currentLap = 0; // the lap is 0 until the car first crosses the line
    bool isAIControlled = false, isParked = false;

private:
    void OnStart() override;
    void Steer(float axis, bool isReversing);
    void SetAI(float side);
    void TurnWheels(float degrees);
    void UseBoost(bool wanted);
    void Push(const Driving& driving);
    void Skid(float speed);
    void SoundEngine(float speed);
    void ShowGauges() const;
    Routine CheckIfStuck();
    void ExplodeCar();
    void RestartCar();

    float _power = 15, _boostPower = 25, _maxspeed = 6, _turnpower = 2, _friction = 1.5f, _burnOutTurnPower = 2;
    int _maxBoost = 100, _maxHealth = 100;
    bool _enableCarDamage = true;
    Needed<Speaker> _engineAudio, _skidAudio;
    Clip _engineDriveSound, _engineIdleSound, _enginePulsingRevSound, _boostSound, _explosionSound;
    std::vector<Clip> _carHitSounds, _carSkidSounds;
    Needed<Object> _explosion, FrontLeftWheel, FrontRightWheel, _nitroFlames;
    Ref<Particles> TyreSmoke, ExhaustSmoke;
    std::vector<Ref<Trail>> _tyreMarks;

    float _boostRemaining = 0, _wheelAngle = 0; // the wheels' angle is positive to the left
    int _currentHealth = 0;
    int _accelerationTime = 0, _skidTime = 0; // in physics steps
    bool _isBoosting = false, _isDoingBurnOut = false, _wheelsAtMaxTurnAngle = false, _midPointTriggered = false;
    double _lastBump = -1;
    Point3 _startPosition;
    Turn _startRotation;
    Ref<Job> _stuckCheck;

    DESCRIBE(CarController, Component, isParked, _power, _boostPower, _maxspeed, _turnpower, _friction,
             _burnOutTurnPower, _maxBoost, _maxHealth, _enableCarDamage, _engineAudio, _skidAudio, _engineDriveSound,
             _engineIdleSound, _enginePulsingRevSound, _boostSound, _explosionSound, _carHitSounds, _carSkidSounds,
             _explosion, FrontLeftWheel, FrontRightWheel, _nitroFlames, TyreSmoke, ExhaustSmoke, _tyreMarks)
};

}
