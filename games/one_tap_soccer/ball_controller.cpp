#include "ball_controller.h"
#include "engine/draw/camera.h"
#include "engine/physics/body.h"
#include "engine/physics/physics.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "games/kit/meters.h"
#include "games/kit/named.h"
#include "ot_game_controller.h"
#include <cmath>
#include <fmt/format.h>
#include <utility>

namespace OneTapSoccer {

COMPONENT(BallController);

bool BallController::IsWaiting() const { return !hasBeenShot && !gc->gameIsFinished; }

void BallController::resetRound()
{
    Body& body = *Get<Body>();
    body.SetVelocity({});
    body.SetSpin(0);
    Owner().SetPosition(ballStartingPosition);
    hasBeenShot = goalHappened = _seenToScore = false;
    _mostBounces = 0;
    gc->NextAttempt();
}

static float DirectionOfArrow(float swung) { return 90 - std::abs(swung - 90); }

void BallController::OnFrame()
{
    ballShadow->SetPosition(Point{Owner().Position()._x, ballShadow->Position()._y});
    ballArrowPivot->SetShown(IsWaiting());
    if (!IsWaiting())
        return;
    SwingArrow();
    shootDirection = DirectionOfArrow(_swung);
    ballArrowPivot->SetAngle(shootDirection);
}

/// Moves the arrow in small steps. While a hand shows the child when to kick, the arrow stops for a moment when a kick
/// would score. With larger steps, a slow device could miss this moment.
void BallController::SwingArrow()
{
    constexpr float Step = 1 / 60.f;
    TimedHand& hand = *gc->hudTapToShootHelper;
    for (float left = Time::Frame(); left > 0; left -= Step) {
        const bool isShown = hand.Owner().IsShown();
        const bool scores = isShown && WouldScoreAt(DirectionOfArrow(_swung));
        _seenToScore = _seenToScore || scores;
        if (isShown && hand.TapAt(scores))
            return;
        _swung += std::min(left, Step) * 90 * shootDirectionTurnSpeed * gc->rotationSpeedBooster();
        if (_swung < 180)
            continue;
        _swung = std::fmod(_swung, 180.f);
        if (isShown && !std::exchange(_seenToScore, false))
            _mostBounces = std::min(_mostBounces + 1, 2);
    }
}

bool BallController::WouldScoreAt(float direction) const
{
    constexpr float Step = 0.04f, Gap = 0.02f;
    constexpr float Radius = 0.35f; // a little less than the ball's, or the circle would touch the ground at once
    int bounces = 0;
    const Body& body = *Get<Body>();
    Point at = Owner().Position().Flat(), speed = ImpulseAt(direction) / body.Mass();
    for (float time = 0; time < ballLifetime; time += Step) {
        const CastHit hit = Physics::Circle(at, Radius, speed, Length(speed) * Step, {._except = &Owner()});
        if (!hit) {
            at += speed * Step;
            speed += Physics::Gravity * Step;
            continue;
        }
        if (hit._object->NameText() == "Gate")
            return true;
        if (bounces++ == _mostBounces)
            return false;
        const Point normal = hit._normal.Flat();
        // The other collider's bounce may be -1: then only the ball's counts.
        const float bounce = Get<Collider>()->Bounce() * std::abs(hit._collider->Bounce());
        at += Direction(speed) * (hit._distance - Gap);
        speed -= normal * ((1 + bounce) * Dot(speed, normal));
    }
    return false;
}

void BallController::OnPhysicsStep()
{
    Body& body = *Get<Body>();
    if (Length(body.Velocity()) > ballMaxSpeed)
        body.SetVelocity(Direction(body.Velocity()) * ballMaxSpeed);
    if (ballSpeedDebug)
        ballSpeedDebug->SetText(fmt::format("Speed: {:.1f}", Length(body.Velocity())));
}

void BallController::shootBall()
{
    if (!IsWaiting())
        return;
    hasBeenShot = true;
    GameAudio().PlayPrimarySFXSound(ballHitPlayer);
    gc->CountKick();
    Get<Body>()->AddImpulse(ImpulseAt(shootDirection));
    Start(Fly());
}

Routine BallController::Fly()
{
    for (float remainingLife = ballLifetime; remainingLife > 0.25f && !goalHappened; remainingLife -= Time::Frame())
        co_await NextFrame();
    if (goalHappened)
        co_await Seconds(1);
    else
        gc->CountMiss();
    resetRound();
}

void BallController::ShowHit(Clip sound)
{
    GameAudio().PlayPrimarySFXSound(sound);
    CopyTo(*hitEffect, Owner().Parent(), Owner().Position() + Point3{0, -0.4f, -1})._name = "hitGfx";
}

void BallController::HearCollision(const Contact& contact)
{
    if (goalHappened || !hasBeenShot)
        return;
    for (const auto& [part, sound] :
         {std::pair{"Field", ballHitGround}, {"PlayerHead", ballHitPlayer}, {"MiddlePole", ballHitMiddlePole}})
        if (GameKit::IsNamed(contact, part))
            ShowHit(sound);
}

void BallController::HearTriggerEnter(const Contact& contact)
{
    if (goalHappened || !hasBeenShot || !GameKit::IsNamed(contact, "Gate"))
        return;
    goalHappened = true;
    gc->CountGoal(Camera::Main()->ToScreen(Owner().WorldPosition()).Flat());
    CopyTo(*goalGfx, Owner().Parent(), Owner().Position() + Point3{0, 0, -1.5f})._name = "GoalGfx";
    ShowHit(goal);
    Burst("Confetti", Owner(), 1.5f);
    scored.Raise();
}

}
