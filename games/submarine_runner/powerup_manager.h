#pragma once
#include "engine/scene/needed.h"
#include "games/submarine_runner/level_generator.h"
#include "games/submarine_runner/player_manager.h"

namespace submarine_runner {

/// A wave that runs ahead of the submarine and removes what is in the way. Its object is hidden while there is no wave.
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
    // Walls have several parts. This is the part that the wave has removed most recently. When the wave ends, the rest
    // of the same wall disappears, too.
    Ref<Object> _lastObstacle;

    DESCRIBE(SonicBlast, Pausable, _levelGenerator, _startPosition, _endPosition, _time)
};

/// Carries out the four power-ups. Before you use one, ask CanUsePowerup whether the submarine can use it now.
class PowerupManager final : public Pausable {
public:
    void ExtraSpeed();
    void Shield();
    void SonicBlast();
    // Despite its name, this power-up only clears the way. LevelManager::ReviveUsed brings a sunk submarine back up.
    void Revive() { SonicBlast(); }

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
