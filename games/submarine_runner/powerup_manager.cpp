#include "games/submarine_runner/powerup_manager.h"
#include "games/host/sound/audio_controller.h"

namespace submarine_runner {

COMPONENT(SonicBlast);
COMPONENT(PowerupManager);
COMPONENT(PowerupButton);

void SonicBlast::Activate()
{
    StopAll();
    _lastObstacle = nullptr;
    Owner().SetPosition(_startPosition);
    Start(Sweep());
}

Routine SonicBlast::Sweep()
{
    co_await During(_time, [this](float part) { Owner().SetPosition(Lerp(_startPosition, _endPosition, part)); });
    const Object* wall = _lastObstacle && _lastObstacle->IsShown() ? _lastObstacle->Parent() : nullptr;
    for (size_t i = 0; wall && i < wall->ChildCount(); ++i)
        if (wall->Child(i).Tag() == Name("Obstacle"))
            SetPresent(wall->Child(i), false);
    Reset();
}

void SonicBlast::HearTriggerEnter(const Contact& contact)
{
    if (!contact._object || contact._tag != Name("Obstacle"))
        return;
    _levelGenerator->AddExplosionParticle(contact._object->WorldPosition().Flat());
    SetPresent(*contact._object, false);
    if (contact._name != Name("Torpedo"))
        _lastObstacle = contact._object;
}

void SonicBlast::Reset()
{
    Hide();
    Owner().SetPosition(_startPosition);
}

void PowerupManager::ExtraSpeed()
{
    _powerupUsed = true;
    Start(Rush());
}

Routine PowerupManager::Rush()
{
    _levelGenerator->StartExtraSpeed(_extraSpeedFactor);
    _playerManager->ActivateExtraSpeed();
    co_await During(_extraSpeedLength);
    _levelGenerator->EndExtraSpeed();
    _playerManager->DisableExtraSpeed();
}

void PowerupManager::Shield()
{
    _powerupUsed = true;
    _playerManager->RaiseShield();
}

void PowerupManager::SonicBlast()
{
    _powerupUsed = true;
    _sonicBlast->Show();
    _sonicBlast->Activate();
}

void PowerupManager::SetPauseState(bool state)
{
    _paused = state;
    _sonicBlast->SetPauseState(state);
}

void PowerupManager::Reset()
{
    StopAll();
    _sonicBlast->Reset();
    _powerupUsed = false;
    SetPauseState(false);
}

void PowerupButton::Press()
{
    if (!Owner().GetAbove<PowerupManager>()->CanUsePowerup())
        return;
    AudioController::Current().PlayPowerUp();
    _fired.Raise();
    Hide();
}

}
