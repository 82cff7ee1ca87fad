#include "games/car_racing/car_controller.h"
#include "engine/physics/body.h"
#include "games/car_racing/game_manager.h"
#include "games/kit/chance.h"
#include "games/kit/meters.h"
#include "games/kit/named.h"
#include <algorithm>
#include <cmath>

namespace CarGame {

COMPONENT(CarController);

using GameKit::IsNamed;

void CarController::OnStart()
{
    _currentHealth = _maxHealth;
    _boostRemaining = float(_maxBoost);
    _startPosition = Owner().Position();
    _startRotation = Owner().Rotation();
    Get<Body>()->SetDrag(2 * _friction);
    if (isParked)
        return _engineAudio->Stop();
    GameManager::instance()->carsInRace.emplace_back(this);
    ShowGauges();
}

void CarController::ShowGauges() const
{
    const GameManager& race = *GameManager::instance();
    if (race.player.Get() != this)
        return;
    race.hudManager->healthGaugeUI->SetGauge(float(_currentHealth), float(_maxHealth));
    race.hudManager->boostGaugeUI->SetGauge(_boostRemaining, float(_maxBoost));
}

// ---- driving ----

void CarController::UpdateMovement(Driving driving)
{
    if (driving._gas)
        ++_accelerationTime;
    else if (!driving._brake)
        _accelerationTime = 0;
    _accelerationTime > 0 ? ExhaustSmoke->Play() : ExhaustSmoke->Stop();

    if (isAIControlled)
        SetAI(driving._axis);
    else
        Steer(driving._axis, driving._brake && !driving._gas);
    UseBoost(driving._boost);
    Push(driving);

    const float speed = std::min(Length(Get<Body>()->Velocity()), _maxspeed);
    currentSpeedPercentage = speed / _maxspeed;
    Skid(speed);
    SoundEngine(speed);
}

void CarController::TurnWheels(float degrees)
{
    _wheelAngle = degrees;
    FrontLeftWheel->SetAngle(90 + degrees);
    FrontRightWheel->SetAngle(90 + degrees);
}

void CarController::Steer(float axis, bool isReversing)
{
    const float hard = std::abs(axis), turnPower = _isDoingBurnOut ? _burnOutTurnPower : _turnpower;
    TurnWheels(hard > 0.3f ? -axis * 50 : 0);
    _wheelsAtMaxTurnAngle = hard > 0.8f;
    if (hard <= 0.2f)
        return;
    const float amount = currentSpeedPercentage * (1 + turnPower * hard);
    Owner().SetAngle(Owner().Angles()._z + ((axis < 0) != isReversing ? amount : -amount));
}

void CarController::SetAI(float side)
{
    if (side == 0)
        return TurnWheels(Towards(_wheelAngle, 0, 500 * Time::Frame()));
    _wheelsAtMaxTurnAngle = side < 0 ? _wheelAngle > 30 : _wheelAngle < -45;
    if (!_wheelsAtMaxTurnAngle)
        TurnWheels(_wheelAngle - 5 * side);
    const float turnPower = _isDoingBurnOut ? _burnOutTurnPower : _turnpower;
    Owner().SetAngle(Owner().Angles()._z - side * currentSpeedPercentage * (1 + turnPower));
}

void CarController::UseBoost(bool wanted)
{
    const bool boosts = wanted && _boostRemaining > 0;
    if (boosts && !_isBoosting)
        AudioController::Current().PlayClip(_boostSound);
    _isBoosting = boosts;
    _nitroFlames->SetShown(boosts);
    if (!boosts)
        return;
    _boostRemaining -= 0.5f;
    ShowGauges();
}

void CarController::Push(const Driving& driving)
{
    const float forward = driving._gas ? 1 : driving._brake ? -0.5f : 0;
    Body& body = *Get<Body>();
    if (const float drag = forward == 0 ? 2 * _friction : _friction; drag != body.Drag())
        body.SetDrag(drag);
    body.AddOwnForce({0, forward * (_isBoosting ? _boostPower : _power)});
}

void CarController::Skid(float speed)
{
    const bool skids = speed > 3 && _wheelsAtMaxTurnAngle && _accelerationTime > 30;
    _isDoingBurnOut = skids && _skidTime > 50;
    _skidTime = skids ? _skidTime + 1 : 0;
    for (const Ref<Trail>& marks : _tyreMarks)
        marks->SwitchOn(skids);
    skids ? TyreSmoke->Play() : TyreSmoke->Stop();
    if (!skids)
        return _skidAudio->Stop();
    if (!_skidAudio->IsPlaying()) {
        _skidAudio->SetPitch(Random::Number(1, 1.3f));
        _skidAudio->PlayClip(GameKit::OneOf(_carSkidSounds));
    }
}

void CarController::SoundEngine(float speed)
{
    const bool idles = speed < 0.2f;
    const Clip& sound = _isDoingBurnOut ? _enginePulsingRevSound : idles ? _engineIdleSound : _engineDriveSound;
    if (sound != _engineAudio->GetClip())
        _engineAudio->PlayClip(sound);
    if (_isDoingBurnOut || idles)
        _engineAudio->SetPitch(1);
    else if (_isBoosting || !IsSkidding())
        _engineAudio->SetPitch(_isBoosting ? 2.2f : 1 + currentSpeedPercentage);
}

// ---- what it meets ----

void CarController::HearTriggerEnter(const Contact& contact)
{
    GameManager& race = *GameManager::instance();
    if (contact._name == Name("MidLevelCheck"))
        _midPointTriggered = true;
    if (contact._name == Name("Starting_grid") && (_midPointTriggered || currentLap == 0)) {
        _midPointTriggered = false;
        race.DoLapComplete(*this, ++currentLap);
    }

    const bool isBoost = IsNamed(contact, "Boost_collect");
    if (isAIControlled || !contact._object || !(isBoost || IsNamed(contact, "Health_collect")))
        return;
    if (isBoost)
        _boostRemaining = float(_maxBoost);
    else
        _currentHealth = _maxHealth;
    ShowGauges();
    race.PlayCollectSound();
    Burst("Sparkle", *contact._object, 1.5f);
    contact._object->Destroy();
}

void CarController::HearCollision(const Contact& contact)
{
    constexpr std::string_view Hard[] = {"Tyre", "Barrier", "Bush", "Stand", "Car"};
    if (isParked || !IsShown() || std::ranges::none_of(Hard, [&](auto part) { return IsNamed(contact, part); }))
        return;
    constexpr float OneBump = 0.6f; // seconds; further contacts within this time belong to the same bump
    if (Time::Now() - _lastBump < OneBump)
        return;
    _lastBump = Time::Now();
    GameKit::PlayAny(_carHitSounds);
    Stop(_stuckCheck);
    _stuckCheck = Start(CheckIfStuck());
    if (!_enableCarDamage)
        return;
    _currentHealth -= 5;
    ShowGauges();
    if (_currentHealth < 1)
        ExplodeCar();
}

Routine CarController::CheckIfStuck()
{
    const Point spot = Place();
    for (int check = 0; check < 3; ++check) {
        co_await Seconds(3);
        if (Distance(Place(), spot) >= 1.5f)
            co_return;
    }
    if (isAIControlled)
        ExplodeCar();
}

void CarController::ExplodeCar()
{
    CopyTo(*_explosion, Owner().Parent(), Owner().Position());
    AudioController::Current().PlayClip(_explosionSound);
    After(2, [this] { RestartCar(); });
    Hide();
}

void CarController::RestartCar()
{
    Restarted.Raise();
    Owner().SetPosition(_startPosition);
    Owner().SetRotation(_startRotation);
    Show();
    Get<Body>()->SetVelocity({});
    Get<Body>()->SetSpin(0);
    _engineAudio->Play();
    _currentHealth = _maxHealth;
    _midPointTriggered = false;
    ShowGauges();
}

}
