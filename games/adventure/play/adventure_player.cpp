#include "games/adventure/play/adventure_player.h"
#include "engine/motion/follow.h"
#include "games/adventure/play/adventure_tutorial.h"
#include "games/adventure/play/camera_follow.h"
#include "games/adventure/play/controller_input.h"
#include "games/adventure/play/game_manager.h"
#include <cmath>

namespace adventure {

COMPONENT(AdventurePlayer);

void AdventurePlayer::OnCreate()
{
    healthChangeEvent.RemoveAll();
    controller = Get<Controller2D>();
    _animator = Get<Animator>();
    Health = maxHealth;
}

Point AdventurePlayer::Centre() const
{
    return (controller->Box().BoundsMin() + controller->Box().BoundsMax()).Flat() / 2;
}
float AdventurePlayer::JumpSpeed(float height) const { return std::sqrt(2 * Gravity() * height); }

// ---- controls ----

void AdventurePlayer::Steer(float direction)
{
    if (!isPlaying)
        return;
    input = {direction, 0};
    if (direction != Facing())
        Flip();
}

void AdventurePlayer::Flip()
{
    if (!wallSliding)
        Owner().SetScale(Point3{-Owner().Scale()._x, Owner().Scale()._y, Owner().Scale()._z});
}

void AdventurePlayer::Jump()
{
    if (!isPlaying || isFrozen)
        return;
    if (wallSliding)
        return JumpOffWall();
    if (isGrounded()) {
        velocity._y = JumpSpeed(_maxJumpHeight);
        _numberOfJumpLeft = _numberOfJumpMax;
    } else if (--_numberOfJumpLeft >= 1) {
        _animator->SetTrigger("doubleJump");
        velocity._y = JumpSpeed(_minJumpHeight);
    } else
        return;
    Spawn(_jumpEffect, PlaceOf(*this));
    PlaySound(_jumpSound);
}

void AdventurePlayer::JumpOff() { velocity._y = std::min(velocity._y, JumpSpeed(_minJumpHeight)); }

void AdventurePlayer::RangeAttack(bool power)
{
    IRangeAttack* weapon = Get<IRangeAttack>();
    if (!isPlaying || !_allowRangeAttack || !weapon || !weapon->Fire(power))
        return;
    _animator->SetTrigger("range_attack");
    PlaySound(_rangeVocalSound);
}

// ---- each frame ----

void AdventurePlayer::OnFrame()
{
    if (_isMovingInPipe)
        Owner().SetWorldPosition(Towards(PlaceOf(*this), _pipeGoal, _movingPipeSpeed * Time::Frame()));
    if (isFrozen || _isMovingInPipe || Time::Frame() == 0)
        return;
    ShowMovement();
    const float goal = input._x * _moveSpeed * _mulSpeed * (_turbo ? _turbospeed : 1);
    velocity._x = Glide(velocity._x, goal, _velocityXSmoothing,
                        isGrounded() ? _accelerationTimeGrounded : _accelerationTimeAirborne, Time::Frame());
    velocity._y -= Gravity() * Time::Frame();
    if (controller->collisions.above)
        BumpHead();
}

void AdventurePlayer::ShowMovement()
{
    _animator->SetNumber("speed", std::abs(velocity._x));
    _animator->SetNumber("height_speed", velocity._y);
    _animator->SetBool("isGrounded", isGrounded());
    _animator->SetBool("isWall", wallSliding);
    ShowIfThere(_wallSlideLoop, wallSliding);
    if (isGrounded() && !_hasLanded) {
        PlaySound(_landSound);
        Spawn(_landingFX, PlaceOf(*this));
    }
    _hasLanded = isGrounded();
}

void AdventurePlayer::OnLateFrame()
{
    if (isFrozen || _isMovingInPipe || Time::Frame() == 0)
        return;
    if (!isDead)
        CheckWall();
    if (wallSliding)
        velocity._x = 0;
    KeepInsideLimits();
    if (velocity._x > 0)
        velocity._x = std::min(velocity._x, AdventureTutorial::RoomToRun() / Time::Frame());
    controller->Move(velocity * Time::Frame() + Point{0, RiseOfSlowFrame()}, input);
    if (controller->collisions.above || isGrounded())
        velocity._y = 0;

    static const uint32_t enemies = LayerBit("Enemies"); // he lands on enemies, but on the ground he walks through them
    uint32_t& mask = controller->collisionMask._bits;
    mask = isGrounded() ? mask & ~enemies : mask | enemies;
    if (isGrounded())
        StandOnGround();
    if (!isDead && CameraFollow::Instance) {
        CameraFollow::Instance->manualControl = true;
        CameraFollow::Instance->DoFollowPlayer();
    }
}

/// Returns how much to add to the hero's rise in a frame that is longer than 1/60 s. Without this, he would jump less
/// high on a slow device. Returns 0 on a wall, because he slides down at a fixed speed there.
float AdventurePlayer::RiseOfSlowFrame() const
{
    const float longer = std::max(Time::Frame() - 1 / 60.f, 0.0f);
    return isGrounded() || wallSliding ? 0 : Gravity() * Time::Frame() * longer / 2;
}

void AdventurePlayer::KeepInsideLimits()
{
    if (!CameraFollow::Instance)
        return;
    controller->UpdateRaycastOrigins();
    const RaycastController::Origins& corners = controller->raycastOrigins;
    const Point low = CameraFollow::Instance->_min, high = CameraFollow::Instance->_max;
    if ((corners.bottomLeft._x < low._x && velocity._x < 0) || (corners.bottomRight._x > high._x && velocity._x > 0))
        velocity._x = 0;
    if (corners.bottomLeft._y < low._y)
        GameManager::Instance->GameOver();
}

void AdventurePlayer::StandOnGround()
{
    _timeToWallUnstick = 0;
    _numberOfJumpLeft = 0;
    _allowGrabNextWall = false;
    AllowCheckWall();
    Object* ground = controller->Ground();
    if (_checkEnemiesBoxCollider)
        _checkEnemiesBoxCollider->SwitchOn(ground && IsOnLayer(*ground, "Enemies"));
    if (IStandOnEvent* reacting = ground && !isDead ? ground->Get<IStandOnEvent>() : nullptr)
        reacting->StandOnEvent(Owner());
}

void AdventurePlayer::BumpHead()
{
    const Point low = controller->Box().BoundsMin().Flat(), high = controller->Box().BoundsMax().Flat();
    for (const float x : {Centre()._x, low._x, high._x})
        if (const CastHit hit = Physics::Ray({x, high._y}, {0, 1}, 0.5f, {._except = &Owner(), ._triggers = false}))
            if (IBox* box = hit._object->Get<IBox>())
                box->BoxHit();
}

// ---- walls ----

void AdventurePlayer::AllowCheckWallAfter(float seconds)
{
    After(seconds, [this] { AllowCheckWall(); });
}

void AdventurePlayer::JumpOffWall()
{
    _allowCheckWall = wallSliding = false;
    _numberOfJumpLeft = 0;
    _timeToWallUnstick = 0;
    const bool climbs = input._x == _wallDirX && _wallSlideJumpUp;
    velocity = (climbs ? _wallJumpClimb : _wallLeap) * Point{-_wallDirX, 1};
    if (!climbs) {
        Flip();
        _allowGrabNextWall = true;
    }
    AllowCheckWallAfter(climbs ? 0.35f : 0.05f);
    PlaySound(_jumpSound);
}

void AdventurePlayer::CheckWall()
{
    const Controller2D::CollisionInfo& met = controller->collisions;
    wallSliding = false;
    if (!_allowCheckWall || (met.ClosestHit._object && met.ClosestHit._object->Get<ILooseGround>()))
        return;
    _wallDirX = met.left ? -1 : met.right ? 1 : 0;
    if (_wallDirX == 0) {
        _timeToWallUnstick = 0;
        return AllowCheckWall();
    }
    const bool grabs = _allowSlideWall && _wallDirX == Facing() && (input._x == _wallDirX || _allowGrabNextWall) &&
                       !isGrounded() && velocity._y < 0 && _firstContactWall;
    if ((grabs || _timeToWallUnstick > 0) && IsAtWall())
        SlideDownWall();
}

bool AdventurePlayer::IsAtWall() const
{
    for (const Ref<Object>& feeler : {_checkWallUp, _checkWallDown}) {
        const CastHit hit =
            Physics::Ray(feeler->WorldPosition().Flat(), {Facing(), 0}, 0.5f, {_wallLayer, &Owner(), false});
        const IBox* box = hit ? hit._object->Get<IBox>() : nullptr;
        if (!hit || (box && box->IsBlock()))
            return false;
    }
    return true;
}

void AdventurePlayer::SlideDownWall()
{
    wallSliding = true;
    _firstContactWall = false;
    if (_timeToWallUnstick <= 0) {
        _timeToWallUnstick = _wallStickTime;
        return;
    }
    _velocityXSmoothing = 0;
    const float fastest = input._x == 0           ? _wallSlideSpeedNoHold
                          : input._x == _wallDirX ? _wallSlideSpeedHold
                                                  : _wallSlideSpeedLookOtherSide;
    velocity._y = std::max(velocity._y, -fastest);
    _timeToWallUnstick = input._x == 0 ? _timeToWallUnstick - Time::Frame() : _wallStickTime;
    if (_timeToWallUnstick > 0)
        return;
    wallSliding = false;
    AllowCheckWallAfter(0.2f);
    Flip();
}

}
