#include "games/adventure/bosses/boss_1.h"
#include "engine/motion/follow.h"
#include "engine/scene/tried.h"
#include "games/adventure/adventure.h"
#include "games/adventure/bosses/boss_1_attack_order.h"
#include "games/host/base_game_behaviour.h"
#include <cmath>

namespace adventure {

COMPONENT(BOSS_1);

void BOSS_1::OnStart()
{
    _flyPoints = PlacesIn(_flyPointGroup);
    _disappearPoints = PlacesIn(_disappearPointGroup);
}

void BOSS_1::Play()
{
    if (isPlaying)
        return;
    isPlaying = true;
    MakeHealthBar();
    PlaySound(_showupSound);
    Animate(*this, "showup");
    After(1, [this] {
        _moving = true;
        if (Boss1AttackOrder* order = FirstInScene<Boss1AttackOrder>())
            order->Play();
    });
}

// ---- on foot ----

void BOSS_1::OnFrame()
{
    Get<Animator>()->SetNumber("speed", std::abs(_velocity._x));
    _velocity._y -= _gravity * Time::Frame();
    if (isDead || !GameManager::IsPlaying() || Hero().isFinish || isDoingOtherAttacking()) {
        _velocity._x = 0;
        if (isSuperAttacking)
            LookAtPlayer();
        return;
    }
    const bool chases = _moving && Chases();
    if (WantsToPunch() && IsHeroWithin(_meleeDamageZone, MeleePoint))
        MeleeAttack();
    const float goal = (isFacingRight() ? _speed : -_speed) * (isAttackSpeed ? Speed : 1);
    const float smoothing = Get<Controller2D>()->collisions.below ? 0.1f : 0.2f;
    _velocity._x = chases && _moving ? Glide(_velocity._x, goal, _velocityXSmoothing, smoothing, Time::Frame()) : 0;
}

void BOSS_1::OnLateFrame()
{
    if (isDead || Time::Frame() == 0)
        return;
    Controller2D& controller = *Get<Controller2D>();
    if (isFlyingAttack)
        _velocity = {};
    controller.Move(_velocity * Time::Frame());
    if (controller.collisions.above || controller.collisions.below)
        _velocity._y = 0;
}

bool BOSS_1::Chases()
{
    isPlayerInRange = Get<CheckTargetHelper>()->CheckTarget(isFacingRight() ? 1 : -1);
    const float apart = std::abs(PlaceOf(Hero())._x - PlaceOf(*this)._x);
    if (!isPlayerInRange || apart <= (Hero().isGrounded() ? 0.1f : 0.3f)) // any nearer, it would turn to and fro
        return false;
    LookAtPlayer();
    return true;
}

bool BOSS_1::WantsToPunch() const
{
    if (!isPlaying || isMeleeAttacking)
        return false;
    return _punchType == PUNCHTYPE::Auto ? Time::Now() > ME_LastAttack + MA_rate
                                         : _punchType == PUNCHTYPE::OnlySpeedAttack && isAttackSpeed;
}

bool BOSS_1::IsHeroWithin(float radius, const Ref<Object>& of) const
{
    return !Physics::InCircle(of->WorldPosition().Flat(), radius, {GameManager::Instance->playerLayer}).empty();
}

void BOSS_1::MeleeAttack()
{
    isMeleeAttacking = true;
    ME_LastAttack = Time::Now();
    Animate(*this, _animMeleeAttackTrigger);
    After(1, [this] { isMeleeAttacking = false; });
    IdleDelay(1, 3);
}

void BOSS_1::AnimMeleeAttack()
{
    if (isDead || !IsHeroWithin(_meleeDamageZone, MeleePoint))
        return;
    PlaySound(_attackSound);
    Hero().TakeDamage(_givePlayerDamage, {0, 3}, &Owner(), MeleePoint->WorldPosition());
}

void BOSS_1::IdleDelay(float min, float max)
{
    _moving = false;
    After(Random::Number(min, max), [this] { _moving = true; });
}

// ---- hits ----

void BOSS_1::TakeDamage(int damage, Point, Object*, Point3)
{
    if (!isPlaying || !CanBeHurt() || disappearing || isFlyingAttackPrepare)
        return;
    LoseHealth(damage);
    if (!isDead) {
        if (!isMeleeAttacking)
            Animate(*this, "hit");
        return;
    }
    BreakOff();
    Animate(*this, "isDead", true);
    if (_deadBehavior == DEAD_BEHAVIOR::FinishLevel) {
        Start(BossDieBehavior());
        return;
    }
    Animate(*this, "die");
    PlaySound(_deadSound);
    DropAndGo();
}

Routine BOSS_1::BossDieBehavior()
{
    GameManager::Instance->MissionStarCollected = 3;
    ControllerInput::Instance->StopMove();
    Hero().PausePlayer(true); // shots that are still in the air can't take the win from him
    MenuManager::Instance->TurnController(false);
    MenuManager::Instance->TurnGUI(false);
    co_await Seconds(1);
    co_await Tried(Explode(3));
    BlackScreenUI::instance->Show(2, Colour{});
    co_await Tried(Explode(4));
    BlackScreenUI::instance->Hide(1);
    GameManager::Instance->GameFinish(1);
    Hide();
}

Routine BOSS_1::Explode(int count)
{
    for (; count > 0; --count) {
        const float across = Random::Number(-_dieExplosionSize._x, _dieExplosionSize._x);
        Spawn(_dieExplosionFX, PlaceOf(*this) + Point{across, Random::Number(0, _dieExplosionSize._y)});
        PlaySound(_dieExplosionSound);
        ShakeScreen(_eqTime, _eqSpeed, _eqSize);
        co_await Seconds(0.5f);
    }
}

}
