#include "engine/motion/looks.h"
#include "engine/scene/tried.h"
#include "games/adventure/base/fades.h"
#include "games/adventure/play/adventure_player.h"
#include "games/adventure/play/controller_input.h"
#include "games/adventure/play/game_manager.h"

namespace adventure {

void AdventurePlayer::SetHealth(int health)
{
    Health = health;
    healthChangeEvent.Raise(health);
}

void AdventurePlayer::Tint(Colour colour) { Looks::SetTint(*_imageCharacterSprite, colour); }

void AdventurePlayer::TakeDamage(int, Point, Object* instigator, Point3)
{
    if (!isPlaying || isBlinking)
        return;
    if (GodMode)
        return HurtAsGod(instigator);
    const Ref<Object> from = instigator;
    PlaySound(_hurtSound);
    Spawn(_hurtEffect, Centre());
    SetHealth(Health - 1);
    if (Health < 1)
        GameManager::Instance->GameOver();
    else {
        _animator->SetTrigger("hurt");
        StartBlinking(_rateGetDmg);
    }
    if (from)
        SetForce({from->WorldPosition()._x > PlaceOf(*this)._x ? -_knockbackForce : _knockbackForce, 0});
}

void AdventurePlayer::HurtAsGod(Object* enemy)
{
    if (!enemy || !IsOnLayer(*enemy, "Enemies") || Time::Now() < _nextGodDamage)
        return;
    _nextGodDamage = Time::Now() + _godDamageRate;
    Hurt(*enemy, _godmodeDamage, &Owner());
}

void AdventurePlayer::SetForce(Point force, bool springPush)
{
    if (!springPush && (isBlinking || GodMode))
        return;
    if (springPush)
        _numberOfJumpLeft = _numberOfJumpMax;
    velocity = force;
}

void AdventurePlayer::EndPowers()
{
    for (const Ref<Job>& power : {_blinking, _beingGod, _boost})
        Stop(power);
    GodMode = isBlinking = _turbo = wallSliding = false;
    _mulSpeed = 1;
    ShowIfThere(_godLoop, false);
    ShowIfThere(_wallSlideLoop, false);
    AllowCheckWall();
    Tint({});
}

void AdventurePlayer::Kill()
{
    if (!isPlaying)
        return;
    isPlaying = false;
    isDead = true;
    StopAll();
    EndPowers();
    StopMove();
    PlaySound(_deadSound);
    _animator->SetTrigger("dead");
    SetForce({0, 7});
    SetHealth(0);
}

void AdventurePlayer::RespawnAt(Point pos)
{
    Owner().SetWorldPosition(pos);
    velocity = {};
    Spawn(_respawnFX, Centre());
    isDead = false;
    isPlaying = controller->HandlePhysic = true;
    SetHealth(maxHealth);
    PlaySound(_respawnSound);
    EndPowers();
    _animator->SetTrigger("reset");
    StartBlinking(1.5f);
}

void AdventurePlayer::GameFinish()
{
    StopMove();
    isPlaying = false;
    _animator->SetTrigger("finish");
}

// ---- powers ----

Routine AdventurePlayer::Blink(int count, float pause)
{
    for (int i = 0; i < count; ++i) {
        Tint(_godBlinkColor);
        co_await Seconds(pause);
        Tint({});
        co_await Seconds(pause);
    }
}

static int BlinksIn(float time) { return int(time * 0.5f / 0.1f); }

void AdventurePlayer::StartBlinking(float time)
{
    Stop(_blinking);
    _blinking = Start(Blinking(time));
}

Routine AdventurePlayer::Blinking(float time)
{
    constexpr int LastBlinks = 19; // he blinks this often at most, and at the end; before that, he is only pale
    const int blinks = BlinksIn(time);
    isBlinking = true;
    if (blinks > LastBlinks) {
        Tint({1, 1, 1, 0.5f});
        co_await Seconds(0.2f * float(blinks - LastBlinks));
    }
    co_await Tried(Blink(std::min(blinks, LastBlinks), 0.1f));
    isBlinking = _turbo = false;
}

void AdventurePlayer::InitGodmode()
{
    if (!GodMode)
        _beingGod = Start(BeingGod());
}

Routine AdventurePlayer::BeingGod()
{
    GodMode = true;
    ShowIfThere(_godLoop, true);
    if (_godEffectType == GodType::FX)
        co_await Seconds(_godTimer);
    else {
        co_await Tried(Blink(BlinksIn(_godTimer), 0.1f));
        co_await Tried(Blink(6, 0.3f));
    }
    ShowIfThere(_godLoop, false);
    GodMode = false;
}

void AdventurePlayer::SpeedBoost(float Xspeed, float time)
{
    Stop(_boost);
    _mulSpeed = Xspeed;
    _boost = After(time, [this] { _mulSpeed = 1; });
}

void AdventurePlayer::turboEffect()
{
    if (_turbo)
        return;
    _turbo = true;
    StartBlinking(_turborate);
}

// ---- moved by others ----

Routine AdventurePlayer::Teleporting(Point newPos, float timer)
{
    constexpr float FadeTime = 1 / 3.0f;
    PausePlayer(true);
    velocity._x = 0;
    co_await FadeCurves::Fade(_imageCharacterSprite, FadeTime, 0.0f);
    Owner().SetWorldPosition(newPos);
    co_await Seconds(timer);
    co_await FadeCurves::Fade(_imageCharacterSprite, FadeTime, 1.0f);
    isPlaying = true;
}

void AdventurePlayer::SetInThePipe(bool state, Point direction)
{
    _isMovingInPipe = state;
    _pipeGoal = PlaceOf(*this) + direction * Point{1, 2};
    if (state)
        return;
    ControllerInput::Instance->StopMove();
    velocity = {0, -10};
}

void AdventurePlayer::Frozen(bool is_enable)
{
    input = velocity = {};
    isFrozen = is_enable;
    _animator->SetSpeed(is_enable ? 0 : 1);
}

void AdventurePlayer::PausePlayer(bool pause)
{
    StopMove();
    isPlaying = !pause;
}

// ---- what he touches ----

void AdventurePlayer::HearTriggerEnter(const Contact& contact)
{
    if (!isPlaying || !contact._object)
        return;
    GameManager& game = *GameManager::Instance;
    Object& other = *contact._object;
    if (TriggerEvent* event = other.Get<TriggerEvent>())
        event->OnContactPlayer();
    if (IsCalled(other, "Checkpoint")) {
        const Point place = other.WorldPosition().Flat();
        const CastHit ground = Physics::Ray(place, {0, -1}, 100, {game.groundLayer, nullptr, false});
        game.SaveCheckPoint(ground ? ground._point.Flat() : place);
    }
    if (GodMode ? other._name == Name("DeadZone") : IsCalled(other, "DeadZone"))
        game.GameOver();
    if (GodMode)
        HurtAsGod(contact._object.Get());
    HearTriggerStay(contact);
}

void AdventurePlayer::HearTriggerStay(const Contact& contact)
{
    if (ICollectable* item = isPlaying && contact._object ? contact._object->Get<ICollectable>() : nullptr)
        item->Collect();
}

}
