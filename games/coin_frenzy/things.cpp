#include "games/coin_frenzy/things.h"
#include "engine/motion/animation.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include <numbers>
#include <utility>

namespace CoinFrenzyGame {

COMPONENT(CFGItem);
COMPONENT(CFGEnemy);

void CFGItem::OnStart()
{
    if (Get<Animation>())
        Start(Appear());
}

Routine CFGItem::Appear()
{
    if (spawnAnimation != Name()) {
        Get<Animation>()->PlayClip(spawnAnimation);
        co_await Seconds(Get<Animation>()->Length(spawnAnimation));
    }
    if (idleAnimation != Name())
        Get<Animation>()->CrossFade(idleAnimation, 0.3f);
}

void CFGItem::HearTriggerEnter(const Contact& contact)
{
    if (contact._tag != touchTargetTag || std::exchange(isPickedUp, true))
        return;
    for (const TouchFunction& function : touchFunctions)
        function.Call(Owner(), contact._object.Get());
    if (pickupEffect)
        CopyTo(*pickupEffect, Owner().Parent(), Owner().Position());
    GameAudio().PlayPrimarySFXSound(soundPickup);
    if (removeOnPickup)
        Destroy();
}

void CFGEnemy::SetGameAreaLimits(const Limits& area)
{
    gameAreaLimits = area;
    targetPosition = area.Anywhere();
    changeTargetTimeCount = changeTargetTime;
}

void CFGEnemy::OnFrame()
{
    if (!IsSpawning())
        Wander();
    if (gameAreaLimits.Holds(Owner().Position()))
        return;
    FindTagged("GameController")->Send("DecrementEnemyCount");
    Destroy();
}

void CFGEnemy::Wander()
{
    constexpr float DegreesASecond = 0.5f * 180 / std::numbers::pi_v<float>;
    const Point3 way = targetPosition - Owner().Position();
    animatorObject->SetNumber("Speed", Length(way));
    if (Length(way) > 0.1f) {
        Owner().SetPosition(Owner().Position() + Owner().Rotation() * Point3{0, 0, moveSpeed * Time::Frame()});
        Owner().SetRotation(Towards(Owner().Rotation(), TurnTo(way), DegreesASecond * Time::Frame()));
    }
    changeTargetTimeCount -= Time::Frame();
    if (changeTargetTimeCount <= 0) {
        changeTargetTimeCount = changeTargetTime;
        targetPosition = gameAreaLimits.Anywhere() * 2; // often outside, so that it leaves in the end
    }
}

void CFGEnemy::HearTriggerEnter(const Contact& contact)
{
    if (IsSpawning() || contact._tag != touchTargetTag)
        return;
    for (const TouchFunction& function : touchFunctions)
        function.Call(Owner(), contact._object.Get());
    GameAudio().PlayPrimarySFXSound(soundHitTarget);
}

}
