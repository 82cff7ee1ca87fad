#include "ball_movment.h"
#include "engine/draw/effects/trail.h"
#include "engine/motion/tween.h"
#include "engine/physics/body.h"
#include "engine/physics/collider.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "score_controller.h"

namespace racket_game {

COMPONENT(BallMovment);

void BallMovment::PositionBall(bool childReceives)
{
    Stop(_serve);
    Get<Body>()->SetVelocity({});
    Owner().SetPosition(Point{childReceives ? -1.f : 1.f, 0});
    Owner().GetBelow<Trail>()->Clear();
}

void BallMovment::StartBall(bool childReceives)
{
    PositionBall(childReceives);
    _serve = Start(Serve(childReceives));
}

Routine BallMovment::Serve(bool childReceives)
{
    constexpr float Gently = 0.707f;
    for (int second = 0; second < 3; ++second) {
        Tween::Punch(*picture, 0.5f);
        co_await Seconds(1);
    }
    GameAudio().PlayPrimarySFXSound(startSound);
    MoveBall({childReceives ? -1.f : 1.f, 0}, Gently);
}

void BallMovment::MoveBall(Point direction, float part)
{
    Get<Body>()->SetVelocity(Direction(direction) * moveSpeed * Time::PhysicsStep * part);
}

void BallMovment::Bouncing(const Contact& racket, float away)
{
    const float width = racket._other->BoundsMax()._y - racket._other->BoundsMin()._y;
    MoveBall({away, (Owner().Position()._y - racket._object->Position()._y) / width});
    GameAudio().PlayPrimarySFXSound(ballHit);
    Tween::Punch(*racket._object->Find("Figure"), 0.25f);
}

void BallMovment::HearCollision(const Contact& contact)
{
    if (contact._name == "Racket1" || contact._name == "Racket2")
        return Bouncing(contact, contact._name == "Racket1" ? 1 : -1);
    if (contact._name.Text().starts_with("Wall"))
        return GameAudio().PlayPrimarySFXSound(ballHit);

    const bool isChildsGoal = contact._name == "Bot score";
    GameAudio().PlayPrimarySFXSound(goalHit);
    Burst(isChildsGoal ? "Stars" : "Splash", Owner(), 4);
    isChildsGoal ? scoreController->GoalPlayer1() : scoreController->GoalPlayer2();
}

}
