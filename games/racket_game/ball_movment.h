#pragma once
#include "engine/core.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace racket_game {

class ScoreController;

/// The ball. It waits three seconds, and then flies to one of the players. The rackets send it back. When it reaches
/// one end of the court, the player at the other end has scored a goal.
class BallMovment final : public Component, public HearsCollision {
public:
    void StartBall(bool childReceives);
    void PositionBall(bool childReceives);
    void HearCollision(const Contact& contact) override;

private:
    Routine Serve(bool childReceives);
    void MoveBall(Point direction, float part = 1);
    void Bouncing(const Contact& racket, float away);

    float moveSpeed = 1000; // multiplied by Time::PhysicsStep, this is the ball's speed in units a second
    Needed<ScoreController> scoreController;
    Needed<Object> picture;
    Clip startSound, ballHit, goalHit;
    Ref<Job> _serve;

    DESCRIBE(BallMovment, Component, moveSpeed, scoreController, picture, startSound, ballHit, goalHit)
};

}
