#include "games/adventure/adventure.h"
#include "games/adventure/enemies/adventure_enemy.h"
#include "games/adventure/enemies/attacks.h"
#include "games/kit/usual_frames.h"
#include <cmath>

namespace adventure {

/// The general enemy. It patrols, notices the hero, warns, follows him and attacks. It walks, swims or flies.
class SmartEnemyGrounded final : public AdventureEnemy {
public:
    // The enemy's animation clips call these functions.
    void AnimMeleeAttackStart() { Get<EnemyMeleeAttack>()->Check4Hit(); }
    void AnimThrow() { Get<EnemyThrowAttack>()->Throw(isFacingRight()); }
    void AnimShoot() { Get<EnemyRangeAttack>()->Shoot(isFacingRight()); }
    void AnimCallMinion() { Get<EnemyCallMinion>()->CallMinion(isFacingRight()); }

private:
    void OnStart() override
    {
        _startX = PlaceOf(*this)._x;
        AdventureEnemy::OnStart();
        if (const EnemyMeleeAttack* melee = Get<EnemyMeleeAttack>())
            ShowIfThere(melee->MeleeObj, _attackType == ATTACKTYPE::MELEE);
    }

    bool CanAct() const { return isPlaying && !_stun && enemyEffect != ENEMYEFFECT::SHOKING && IsHeroPlaying(); }
    bool IsBlocked() const { return IsAtWall() || (!_canBeFallDown && IsAtLedge()); }

    // ---- decisions, in OnFrame() ----

    void OnFrame() override
    {
        AdventureEnemy::OnFrame();
        Animator& animator = *Get<Animator>();
        animator.SetNumber("speed", std::abs(velocity._x));
        animator.SetBool("isRunning", std::abs(velocity._x) > _walkSpeed);
        animator.SetBool("parachute", _isParachute);
        if (!CanAct() || enemyEffect == ENEMYEFFECT::FREEZE) {
            velocity._x = 0;
            return;
        }
        Watch();
        if ((isPlayerDetected && enemyState == ENEMYSTATE::WALK) || _allowLookAtPlayer || _isParachute) {
            FaceHero();
            _isWaiting = IsBlocked();
        } else
            Patrol();
    }

    void Watch()
    {
        if (isPlayerDetected && DistanceToHero(*this) > _dismissPlayerDistance)
            DismissDetectPlayer();
        else if (!isPlayerDetected && Get<CheckTargetHelper>()->CheckTarget(int(Facing())))
            DetectPlayer(_delayAttackWhenDetectPlayer);
    }

    void Patrol()
    {
        if (!_isWaiting) {
            const float way = (PlaceOf(*this)._x - _startX) * Facing();
            const bool isAtLimit = way >= (isFacingRight() ? _patrolLimitRight : _patrolLimitLeft);
            _isWaiting = IsBlocked() || (_usePatrol && !isPlayerDetected && isAtLimit);
        } else if ((_waitingTime += Time::Frame()) >= _waitingTurn && !isPlayerDetected) {
            _isWaiting = false;
            _waitingTime = 0;
            Flip();
        }
    }

    // ---- movement and attacks, in OnLateFrame() ----

    void OnLateFrame() override
    {
        if (!GameManager::IsPlaying() || !CanAct() || Time::Frame() == 0)
            return;
        ChooseVelocity();
        Move();
        if (_controller->collisions.below)
            Parachute(false);
        const bool stands = isPlayerDetected && velocity._x == 0 && enemyState == ENEMYSTATE::IDLE;
        _countingStanding = stands ? _countingStanding + Time::Frame() : 0;
        if (_countingStanding >= _dismissPlayerWhenStandSecond)
            DismissDetectPlayer();

        const EnemyThrowAttack* thrower = _attackType == ATTACKTYPE::THROW ? Get<EnemyThrowAttack>() : nullptr;
        const bool throwsBlindly = thrower && thrower->throwAction == ThrowAction::ThrowAuto;
        const bool hasWarned = isPlayerDetected && enemyState != ENEMYSTATE::IDLE;
        if (enemyEffect != ENEMYEFFECT::FREEZE && ((hasWarned && _allowCheckAttack) || throwsBlindly))
            CheckAttack();
    }

    void ChooseVelocity()
    {
        Accelerate(Facing() * _moveSpeed);
        if (_isParachute) // _parachuteSpeedPercent: the part of the velocity that is left after 1/60 s
            velocity *= std::pow(_parachuteSpeedPercent, UsualFrames());
        const bool isFrozen = enemyEffect == ENEMYEFFECT::FREEZE;
        if (_isWaiting || enemyState != ENEMYSTATE::WALK || isFrozen || IsAtWall())
            velocity._x = 0;
        if (_enemyType != ENEMYTYPE::ONGROUND)
            velocity = isFrozen ? Point{} : isPlayerDetected ? Pursuit() : Point{velocity._x, 0};
        if (isStopping)
            velocity = {};
        if (_onlyMoveWhenGrounded && !_controller->collisions.below)
            velocity._x = 0;
    }

    /// The velocity of an enemy that swims or flies: towards its spot beside the hero.
    Point Pursuit()
    {
        if (enemyState == ENEMYSTATE::RUSHINTOPLAYER)
            return _rushIntoPlayerDirection * _rushIntoPlayerSpeed;
        if (enemyState != ENEMYSTATE::WALK)
            return {};
        const Point spot = PlaceOf(Hero()) + Point{-Facing() * std::abs(_chasingOffset._x), _chasingOffset._y};
        const Point way = spot - PlaceOf(*this);
        _allowCheckAttack = std::abs(way._x) < 0.3f;
        Point speed = Direction(way) * std::min(_moveSpeed, Length(way) / Time::Frame());
        if (_enemyType == ENEMYTYPE::INWATER && PlaceOf(*this)._y > _waterLimitUp)
            speed._y = std::min(speed._y, 0.0f);
        return speed;
    }

    void BeginAttack(Name trigger)
    {
        SetEnemyState(ENEMYSTATE::ATTACK);
        Animate(*this, trigger);
    }

    /// Strikes or throws, or walks on if the hero has got out of reach.
    template <class Attack>
    void AttackOrWalk(Attack& attack, bool isInReach, Name trigger)
    {
        if (isInReach) {
            attack.Action();
            BeginAttack(trigger);
        } else if (enemyState == ENEMYSTATE::ATTACK)
            SetEnemyState(ENEMYSTATE::WALK);
    }

    template <class Attack>
    Attack* Wielded(ATTACKTYPE type) const
    {
        return _attackType == type ? Get<Attack>() : nullptr;
    }

    void CheckAttack()
    {
        if (auto* range = Wielded<EnemyRangeAttack>(ATTACKTYPE::RANGE); range && range->AllowAction()) {
            FaceHero();
            BeginAttack("shoot");
        }
        if (auto* melee = Wielded<EnemyMeleeAttack>(ATTACKTYPE::MELEE); melee && melee->AllowAction())
            AttackOrWalk(*melee, melee->CheckPlayer(isFacingRight()), "melee");
        if (auto* thrower = Wielded<EnemyThrowAttack>(ATTACKTYPE::THROW); thrower && thrower->AllowAction())
            AttackOrWalk(*thrower, thrower->CheckPlayer(), "throw");
        if (auto* caller = Wielded<EnemyCallMinion>(ATTACKTYPE::CALLMINION); caller && caller->CanCallMinion()) {
            BeginAttack("callMinion");
            _allowCheckAttack = false;
            // This uses a timer, because a hit can interrupt the animation clip.
            After(2.5f, [this] { _allowCheckAttack = true; });
        }
        if (auto* bomber = Wielded<EnemyBomberAttack>(ATTACKTYPE::BOMBER))
            bomber->Attack();
    }

    // ---- noticing the hero, and being hit ----

    void DetectPlayer(float delay) override
    {
        _isWaiting = false;
        AdventureEnemy::DetectPlayer(delay);
        if (_detectPlayerAct == DETECTPLAYER::Alarm)
            LogError("No set Alarm");
        else if (_detectPlayerAct == DETECTPLAYER::RushIntoPlayer)
            _allowCheckAttack = false;
        else
            _moveSpeed = _detectPlayerAct == DETECTPLAYER::RunAndCheckAttack ? _runSpeed : _walkSpeed;
    }

    void DismissDetectPlayer() override
    {
        AdventureEnemy::DismissDetectPlayer();
        const float speeds[] = {_walkSpeed, _runSpeed, 0};
        _moveSpeed = speeds[int(_dismissDetectPlayerAct)];
    }

    void Parachute(bool open) override { ShowIfThere(_parachuteObj, _isParachute = open); }
    void KnockBack(Point) override { Stun(_timeShocking); }

    void Hit() override
    {
        if (isPlaying)
            AdventureEnemy::Hit();
        Animate(*this, "hit");
        if (enemyState == ENEMYSTATE::EATING)
            SetEnemyState(ENEMYSTATE::WALK);
        Stun(_sockingTime);
    }

    void Stun(float time)
    {
        if (!_stun)
            _stun = After(time, [this] { velocity = {}; });
    }

    DISMISSDETECTPLAYER _dismissDetectPlayerAct{};
    bool _usePatrol = true, _canBeFallDown = false, _onlyMoveWhenGrounded = false;
    float _runSpeed = 5, _rushIntoPlayerSpeed = 10, _parachuteSpeedPercent = 0.2f;
    float _waitingTurn = 0.5f, _patrolLimitLeft = 2, _patrolLimitRight = 3, _sockingTime = 0.5f;
    float _delayAttackWhenDetectPlayer = 0.5f, _dismissPlayerDistance = 10, _dismissPlayerWhenStandSecond = 5;
    Point _chasingOffset{1.2f, 1};
    Ref<Object> _parachuteObj;

    float _startX = 0, _waitingTime = 0, _countingStanding = 0;
    bool _isWaiting = false, _isParachute = false, _allowCheckAttack = true;
    Ref<Job> _stun;

    DESCRIBE(SmartEnemyGrounded, AdventureEnemy, _dismissDetectPlayerAct, _usePatrol, _canBeFallDown,
             _onlyMoveWhenGrounded, _runSpeed, _rushIntoPlayerSpeed, _parachuteSpeedPercent, _waitingTurn,
             _patrolLimitLeft, _patrolLimitRight, _sockingTime, _delayAttackWhenDetectPlayer, _dismissPlayerDistance,
             _dismissPlayerWhenStandSecond, _chasingOffset, _parachuteObj, AnimMeleeAttackStart, AnimThrow, AnimShoot,
             AnimCallMinion)
};
COMPONENT(SmartEnemyGrounded);

/// Hops ahead after each rest. It turns at a wall, and where it would land in the water.
class EnemyJumping final : public AdventureEnemy {
public:
    void AnimJump()
    {
        if (isDead)
            return;
        if (_hasMetWall || !HasGroundToLandOn())
            Flip();
        _hasMetWall = false;
        velocity = _jumpForce * Point{Facing(), 1};
        PlaySoundNear(*this, _jumpSound);
    }

private:
    void OnStart() override
    {
        AdventureEnemy::OnStart();
        if (_moveRightFirst != isFacingRight())
            Flip();
    }

    void OnLateFrame() override
    {
        if (isDead || Time::Frame() == 0)
            return;
        Fall();
        const Controller2D::CollisionInfo& met = _controller->collisions;
        _hasMetWall = _hasMetWall || IsAtWall();
        if (met.above || met.below)
            velocity = {};
        Animate(*this, "isGrounded", met.below);
        if (met.below && GameManager::IsPlaying() && (_rest -= Time::Frame()) <= 0) {
            Animate(*this, "jump");
            _rest = Random::Number(_waitMin, _waitMax);
        }
    }

    bool HasGroundToLandOn() const
    {
        const float far = _jumpForce._x * 2 * _jumpForce._y / _gravity + 0.3f;
        const Point above = PlaceOf(*this) + Point{Facing() * far, 0.5f};
        return bool(Physics::Ray(above, {0, -1}, 2, {_controller->collisionMask, nullptr, false}));
    }

    Point _jumpForce{6, 8};
    bool _moveRightFirst = true, _hasMetWall = false;
    float _waitMin = 1, _waitMax = 2, _rest = 0;
    Clip _jumpSound;

    DESCRIBE(EnemyJumping, AdventureEnemy, _jumpForce, _moveRightFirst, _waitMin, _waitMax, _jumpSound, AnimJump)
};
COMPONENT(EnemyJumping);

}
