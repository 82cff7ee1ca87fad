#include "games/coin_frenzy/player.h"
#include <utility>

namespace CoinFrenzyGame {

COMPONENT(CFGPlayer);

void CFGPlayer::SetTargetPosition(const Limits& area, Point3 target, UserControlMode mode)
{
    gameAreaLimits = area;
    targetPosition = target;
    _userControlMode = mode;
}

void CFGPlayer::SetSpeedMultiplier(float multiplier)
{
    speedMultiplier = multiplier;
    if (animatorObject)
        animatorObject->SetBool("IsFlying", multiplier > 1);
}

void CFGPlayer::OnFrame()
{
    Point3 place = Owner().Position();
    const bool isTouch = _userControlMode == UserControlMode::Touch;
    const Point3 way = isTouch ? targetPosition - place : targetPosition;
    if (animatorObject)
        animatorObject->SetNumber("Speed", Length(way));
    if (Length(way) > 1e-4f) {
        const float step = moveSpeed * Time::Frame();
        place = isTouch ? Towards(place, targetPosition, step * speedMultiplier) : place + Direction(way) * step;
        Owner().SetRotation(isTouch ? TurnTo(way)
                                    : Towards(Owner().Rotation(), TurnTo(way), rotationSpeed * Time::Frame()));
    }
    Owner().SetPosition(gameAreaLimits.Nearest(place));
}

Routine CFGPlayer::Rescale(float target)
{
    for (float left = 1; left > 0; left -= Time::PhysicsStep) {
        co_await PhysicsStep();
        Owner().SetScale(Lerp(Owner().Scale()._x, target, 5 * Time::PhysicsStep));
    }
    Owner().SetScale(target);
}

void CFGPlayer::Die()
{
    if (isImmortal || std::exchange(isDead, true))
        return;
    if (Object* controller = FindTagged("GameController"))
        controller->Send("GameOver", 1.5f);
    if (deathEffect)
        CopyTo(*deathEffect, Owner().Parent(), Owner().Position(), Owner().Rotation());
    Destroy();
}

}
