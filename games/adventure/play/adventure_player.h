#pragma once
#include "engine/motion/animator.h"
#include "engine/scene/needed.h"
#include "engine/sound/speaker.h"
#include "games/adventure/base/controller_2d.h"

namespace adventure {

enum class GodType { Blinking, FX };
DESCRIBE_ENUM(GodType, Blinking, FX)
enum class GodObstacles { Through, GetKill };
DESCRIBE_ENUM(GodObstacles, Through, GetKill)

/// The hero. His position is between his feet. His collision box is a trigger: he pushes nothing, but he notices
/// everything he touches.
class AdventurePlayer final : public Component, public ICanTakeDamage, public IListener, public HearsTrigger {
public:
    // Raised when the hero's health changes. When a new hero object is created, all listeners are removed.
    static inline Event<int> healthChangeEvent;

    // ---- controls ----
    void MoveLeft() { Steer(-1); }
    void MoveRight() { Steer(1); }
    void StopMove() { input = {}; }
    void FallDown() { input = {0, -1}; }
    void Jump();
    void JumpOff();
    void RangeAttack(bool power);

    // ---- what happens to him ----
    /// Takes one heart from the hero. `damage` is ignored: every hit costs him the same.
    void TakeDamage(int damage, Point force, Object* instigator, Point3 hitPoint) override;
    void GiveHealth(int hearthToGive) { SetHealth(std::min(Health + hearthToGive, maxHealth)); }
    void Kill();
    void RespawnAt(Point pos);
    void GameFinish();
    void SetForce(Point force, bool springPush = false);
    void AddForce(Point force) { velocity += force; }
    void InitGodmode(); // for some seconds the hero takes no damage, and his touch hurts enemies
    void SpeedBoost(float Xspeed, float time);
    void turboEffect();
    void Teleport(Point newPos, float timer) { Start(Teleporting(newPos, timer)); }
    void SetInThePipe(bool state, Point direction);
    void Frozen(bool is_enable);
    void PausePlayer(bool pause);
    void AllowCheckWall() { _allowCheckWall = _firstContactWall = true; }

    bool isGrounded() const { return controller->collisions.below; }
    bool HasTurbo() const { return _turbo; }
    bool isFacingRight() const { return Owner().Scale()._x > 0; }
    Point Centre() const;

    Ref<Controller2D> controller;
    Point velocity, input;
    int Health = 5, maxHealth = 5;
    bool isPlaying = false, isFinish = false, isFrozen = false, isDead = false, isBlinking = false;
    bool wallSliding = false, GodMode = false;
    GodObstacles godObstacles{};
    Picture iconImage;

private:
    void OnCreate() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void IPlay() override { isPlaying = true; }
    void IGameOver() override { Kill(); }
    void HearTriggerEnter(const Contact& contact) override;
    void HearTriggerStay(const Contact& contact) override;

    // How the hero moves; defined in adventure_player.cpp.
    float Gravity() const { return 2 * _maxJumpHeight / (_timeToJumpApex * _timeToJumpApex); }
    float JumpSpeed(float height) const;
    float Facing() const { return isFacingRight() ? 1 : -1; }
    void Steer(float direction);
    void Flip();
    void JumpOffWall();
    void CheckWall();
    bool IsAtWall() const;
    void SlideDownWall();
    void AllowCheckWallAfter(float seconds);
    float RiseOfSlowFrame() const;
    void KeepInsideLimits();
    void BumpHead();
    void StandOnGround();
    void ShowMovement();

    // What happens to the hero; defined in adventure_player_health.cpp.
    void SetHealth(int health);
    void HurtAsGod(Object* enemy);
    void EndPowers();
    void StartBlinking(float time);
    Routine Blinking(float time);
    Routine Blink(int count, float pause);
    Routine BeingGod();
    Routine Teleporting(Point newPos, float timer);
    void Tint(Colour colour);

    float _moveSpeed = 3, _accelerationTimeGrounded = 0.1f, _accelerationTimeAirborne = 0.2f;
    float _maxJumpHeight = 4, _minJumpHeight = 1, _timeToJumpApex = 0.4f;
    int _numberOfJumpMax = 1, _numberOfJumpLeft = 0;
    float _velocityXSmoothing = 0, _mulSpeed = 1;
    float _turborate = 0, _turbospeed = 0;
    bool _turbo = false, _hasLanded = true, _allowRangeAttack = false;

    bool _allowSlideWall = false, _wallSlideJumpUp = false;
    LayerMask _wallLayer;
    Ref<Object> _checkWallUp, _checkWallDown;
    float _wallSlideSpeedHold = 0.15f, _wallSlideSpeedLookOtherSide = 0.3f, _wallSlideSpeedNoHold = 0.5f;
    float _wallStickTime = 0.25f, _timeToWallUnstick = 0, _wallDirX = 0;
    Point _wallJumpClimb, _wallLeap;
    bool _allowCheckWall = true, _firstContactWall = true, _allowGrabNextWall = false;

    float _rateGetDmg = 0.5f, _knockbackForce = 10;
    float _godTimer = 7, _godDamageRate = 0.5f;
    int _godmodeDamage = 50;
    double _nextGodDamage = 0;
    GodType _godEffectType{};
    Colour _godBlinkColor{0.2f, 0.2f, 0.2f, 1};
    Ref<Job> _blinking, _beingGod, _boost;

    bool _isMovingInPipe = false;
    Point _pipeGoal;
    float _movingPipeSpeed = 1.5f;

    Ref<Animator> _animator;
    Needed<Object> _imageCharacterSprite;
    Ref<Object> _jumpEffect, _landingFX, _hurtEffect, _respawnFX;
    Ref<Object> _wallSlideLoop, _godLoop; // effects that are shown while he slides down a wall or is in GodMode
    Ref<Collider> _checkEnemiesBoxCollider;
    Clip _respawnSound, _jumpSound, _landSound, _hurtSound, _deadSound, _rangeVocalSound;

    DESCRIBE(AdventurePlayer, Component, maxHealth, godObstacles, iconImage, _moveSpeed, _accelerationTimeGrounded,
             _accelerationTimeAirborne, _maxJumpHeight, _minJumpHeight, _timeToJumpApex, _numberOfJumpMax, _turborate,
             _turbospeed, _allowRangeAttack, _allowSlideWall, _wallSlideJumpUp, _wallLayer, _checkWallUp,
             _checkWallDown, _wallSlideSpeedHold, _wallSlideSpeedLookOtherSide, _wallSlideSpeedNoHold, _wallStickTime,
             _wallJumpClimb, _wallLeap, _rateGetDmg, _knockbackForce, _godTimer, _godDamageRate, _godmodeDamage,
             _godEffectType, _godBlinkColor, _movingPipeSpeed, _imageCharacterSprite, _jumpEffect, _landingFX,
             _hurtEffect, _respawnFX, _wallSlideLoop, _godLoop, _checkEnemiesBoxCollider, _respawnSound, _jumpSound,
             _landSound, _hurtSound, _deadSound, _rangeVocalSound, InitGodmode)
};

}
