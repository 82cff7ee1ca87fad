#pragma once
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "games/frog_tap/level_manager.h"

namespace engine {
class Line;
}

namespace frog_tap {

/// The frog, with its pointer and its tongue.
class PlayerControl final : public Component, public HearsTrigger {
public:
    void EnableCharacter() { Enter(State::Aiming); }
    void DisableCharacter();
    void BackToStart();
    void TongueTouched(Object& other);

    bool IsAiming() const { return _state == State::Aiming; }
    bool IsDizzy() const { return _state == State::Dizzy; }
    Point3 Aim() const; // the direction of the pointer, as a vector of length 1

private:
    enum class State { Resting, Aiming, TongueOut, TongueBack, Travelling, Dizzy };

    void OnCreate() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void HearTriggerEnter(const Contact& contact) override;

    void Enter(State state);
    bool IsTongueFlying() const { return _state == State::TongueOut || _state == State::TongueBack; }
    bool PointsAtNextPlatform() const;
    void LaunchTongue();
    void MoveTongue();
    void MoveCharacterToUP(Object& target, bool isPlatform);
    Routine Travel(Point3 goal, Ref<PlatformBehaviour> platform);
    void Land(PlatformBehaviour& platform);
    void SitOn(PlatformBehaviour& platform);
    void CharacterDead();

    Needed<Object> _bodyTop, _endTongue, _indicatorTransform;
    Needed<Line> _lineRenderTongue;
    float _characterSpeed = 5;
    float _speedTongue = 8;
    Clip _launchTongueSFX, _crashSFX, _scoreSFX;

    State _state = State::Resting;
    float _speedIndicator = 0, _speedPlatform = 0;
    float _angle = 180;   // the pointer's angle in degrees; 0 is up
    float _tongueOut = 0; // how far the frog has put its tongue out
    Point3 _startPosition;
    Ref<PlatformBehaviour> _currentPlatform;
    Point3 _seat; // the frog's place on _currentPlatform
    bool _isSinking = false;

    DESCRIBE(PlayerControl, Component, _bodyTop, _endTongue, _indicatorTransform, _lineRenderTongue, _characterSpeed,
             _speedTongue, _launchTongueSFX, _crashSFX, _scoreSFX)
};

/// A component for the tip of the tongue. Tells PlayerControl what the tip touches.
class EndTongueBehaviour final : public Component, public HearsTrigger {
    void HearTriggerEnter(const Contact& contact) override;

    DESCRIBE(EndTongueBehaviour, Component)
};

}
