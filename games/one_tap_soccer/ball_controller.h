#pragma once
#include "engine/core.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "engine/text/text.h"

namespace OneTapSoccer {

class OTGameController;

/// The ball. In each attempt, an arrow swings until the child kicks; then the ball scores, or its time runs out.
class BallController final : public Component, public HearsCollision, public HearsTrigger {
public:
    bool IsWaiting() const;
    void shootBall();

    void HearCollision(const Contact& contact) override;
    void HearTriggerEnter(const Contact& contact) override;

    float shootDirection = 0; // degrees: 0 flat, 90 straight up
    Ref<Text> ballSpeedDebug; // shows the ball's speed, for tuning; not set in the game

private:
    void OnStart() override { resetRound(); }
    void OnFrame() override;
    void OnPhysicsStep() override;
    void resetRound();
    Point ImpulseAt(float direction) const { return Point{90 - direction, direction} / shootDamper; }
    void SwingArrow();
    bool WouldScoreAt(float direction) const;
    Routine Fly();
    void ShowHit(Clip sound);

    Point ballStartingPosition{-5.2f, -2.5f};
    float ballMaxSpeed = 25, shootDirectionTurnSpeed = 1, ballLifetime = 2, shootDamper = 10;
    Needed<OTGameController> gc;
    Clip goal, ballHitGround, ballHitMiddlePole, ballHitPlayer;
    Needed<Object> hitEffect, goalGfx; // to copy
    Needed<Object> ballShadow, ballArrowPivot;
    Event<> scored;

    float _swung = 0; // degrees that the arrow has swung, there and back
    int _bounces = 0; // the hand may suggest shots that bounce this often; grows while no direction scores
    bool hasBeenShot = false, goalHappened = false;
    bool _seenToScore = false; // true if a shot would have scored during this swing of the arrow, up and down

    DESCRIBE(BallController, Component, ballMaxSpeed, shootDirectionTurnSpeed, ballLifetime, shootDamper, gc, goal,
             ballHitGround, ballHitMiddlePole, ballHitPlayer, hitEffect, goalGfx, ballShadow, ballArrowPivot,
             ballSpeedDebug, scored)
};

}
