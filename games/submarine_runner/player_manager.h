#pragma once
#include "engine/draw/effects/particles.h"
#include "engine/draw/sprite.h"
#include "engine/physics/collider.h"
#include "engine/scene/needed.h"
#include "games/submarine_runner/dive.h"
#include "games/submarine_runner/pausable.h"

namespace submarine_runner {

enum class PlayerStatus { Idle, MovingUp, MovingDown, Sinking, Crashed };
enum class PlayerVulnerability { Enabled, Disabled, Shielded };

/// The submarine. It only moves up and down. It rises while a finger is on the screen. If something hits it while it
/// has no protection, it sinks.
class PlayerManager final : public Pausable, public HearsTrigger {
public:
    void EnableSubmarine();
    void SetPauseState(bool pauseState) override;
    void UpdateInput(bool inputActive);
    void ChangeSkin(int id);
    void Reset();
    void Revive() { Start(ReviveProcess()); }
    void DisableSmoke() { _smoke->Stop(); }

    void RaiseShield();
    void CollapseShield();
    void ActivateExtraSpeed();
    void DisableExtraSpeed();
    bool CanUsePowerup() const { return !_paused && _mayUsePowerup; }

    void HearTriggerEnter(const Contact& contact) override;
    PlayerStatus Status() const { return _status; }
    float Speed() const { return _speed; }

    Dive _dive;

private:
    void OnCreate() override;
    void OnFrame() override;
    void ReportToArrows() const;
    void MoveAndRotate(float speed);
    void Sink();
    void HitObstacle(Object& obstacle);
    void ShowLook(bool isDamaged);
    void ShowShield(bool isUp);
    Routine EnableVulnerability(float time);
    Routine ReviveProcess();
    bool IsWrecked() const { return _status == PlayerStatus::Sinking || _status == PlayerStatus::Crashed; }

    std::vector<Picture> _subTextures; // two pictures for each skin: first damaged, then whole
    Needed<Sprite> _subRenderer;
    Needed<Object> _extraSpeedFront, _extraSpeedTail, _shield, _fan;
    Needed<Particles> _bubbles;
    Ref<Particles> _smoke, _reviveParticle;
    Needed<Collider> _normalCollider, _shieldCollider;
    // The submarine's tilt in degrees at the speed _dive._maxVerticalSpeed. Despite their names, neither of these
    // values is a limit: a faster submarine tilts more.
    float _maxRotation = 25;

    PlayerStatus _status = PlayerStatus::Idle;
    PlayerVulnerability _vulnerability = PlayerVulnerability::Disabled;
    bool _mayUsePowerup = false;
    int _currentSkinID = 0;
    float _speed = 0; // the speed upwards; below 0 while the submarine dives
    // The tutorial counts how long the submarine rises, in whole sixtieths of a second. After a frame, a part of a
    // sixtieth may be left over. _learnt keeps this part for the next frame.
    float _learnt = 0;
    Point3 _startingPos;
    Ref<Job> _grace; // runs for a moment after the shield has gone; meanwhile nothing can hurt the submarine

    DESCRIBE(PlayerManager, Pausable, _dive, _subTextures, _subRenderer, _extraSpeedFront, _extraSpeedTail, _shield,
             _fan, _smoke, _bubbles, _reviveParticle, _normalCollider, _shieldCollider, _maxRotation, ChangeSkin,
             DisableSmoke)
};

}
