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

/// The submarine. It only moves up and down: it rises while a finger is down, and sinks when it is hit unprotected.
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

    std::vector<Picture> _subTextures; // damaged, then whole, for each skin
    Needed<Sprite> _subRenderer;
    Needed<Object> _extraSpeedFront, _extraSpeedTail, _shield, _fan;
    Needed<Particles> _bubbles;
    Ref<Particles> _smoke, _reviveParticle;
    Needed<Collider> _normalCollider, _shieldCollider;
    float _maxRotation = 25; // degrees, at the dive's maxVerticalSpeed

    PlayerStatus _status = PlayerStatus::Idle;
    PlayerVulnerability _vulnerability = PlayerVulnerability::Disabled;
    bool _mayUsePowerup = false;
    int _currentSkinID = 0;
    float _speed = 0;  // upwards
    float _learnt = 0; // frames of rising that the tutorial still has to count
    Point3 _startingPos;
    Ref<Job> _grace; // runs for a moment after a shield has gone; until it ends, nothing hurts the submarine

    DESCRIBE(PlayerManager, Pausable, _dive, _subTextures, _subRenderer, _extraSpeedFront, _extraSpeedTail, _shield,
             _fan, _smoke, _bubbles, _reviveParticle, _normalCollider, _shieldCollider, _maxRotation, ChangeSkin,
             DisableSmoke)
};

}
