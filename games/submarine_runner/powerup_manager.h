#pragma once
#include "engine/scene/needed.h"
#include "games/submarine_runner/level_generator.h"
#include "games/submarine_runner/player_manager.h"

namespace submarine_runner {

/// A wave that sweeps ahead and clears what is in the way. Hidden while it is idle.
class SonicBlast final : public Pausable, public HearsTrigger {
public:
    void Activate();
    void Reset();
    void HearTriggerEnter(const Contact& contact) override;

private:
    Routine Sweep();
    Needed<LevelGenerator> _levelGenerator;
    Point _startPosition, _endPosition;
    float _time = 1;
    Ref<Object> _lastObstacle; // the last hit part of a wall; when the wave ends, it clears the rest of that wall

    DESCRIBE(SonicBlast, Pausable, _levelGenerator, _startPosition, _endPosition, _time)
};

/// Carries out the four power-ups. Ask CanUsePowerup before you fire one.
class PowerupManager final : public Pausable {
public:
    void ExtraSpeed();
    void Shield();
    void SonicBlast();
    void Revive() { SonicBlast(); } // LevelManager::ReviveUsed raises the sunk submarine

    bool CanUsePowerup() const { return _playerManager->CanUsePowerup(); }
    bool PowerupUsed() const { return _powerupUsed; }
    void SetPauseState(bool state) override;
    void Reset();

private:
    Routine Rush();
    Needed<LevelGenerator> _levelGenerator;
    Needed<PlayerManager> _playerManager;
    Needed<submarine_runner::SonicBlast> _sonicBlast;
    float _extraSpeedFactor = 3;
    float _extraSpeedLength = 4;
    bool _powerupUsed = false;

    DESCRIBE(PowerupManager, Pausable, _levelGenerator, _playerManager, _sonicBlast, _extraSpeedFactor,
             _extraSpeedLength, ExtraSpeed, Shield, SonicBlast, Revive)
};

/// The button that appears when the child has collected a power-up. It works once, and only when the submarine can use
/// the power-up.
class PowerupButton final : public Component {
public:
    void Press();

private:
    Event<> _fired;

    DESCRIBE(PowerupButton, Component, _fired, Press)
};

}
