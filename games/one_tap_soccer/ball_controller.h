#pragma once
#include "engine/core.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "engine/text/text.h"

namespace OneTapSoccer {

class OTGameController;

/// The ball. In each attempt, an arrow swings up and down until the child kicks. The attempt ends with a goal, or after
/// a few seconds.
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
    Needed<Object> hitEffect, goalGfx; // copied each time they are shown
    Needed<Object> ballShadow, ballArrowPivot;
    Event<> scored;

    float _swung = 0; // how many degrees the arrow has swung: 90 for the way up, and 90 more for the way down
    // A hand on the screen shows the child when a kick would score. On the way to the goal, the ball may then bounce
    // at most this many times. If a whole swing of the arrow has no such moment, the limit grows by 1, up to 2.
    int _mostBounces = 0;
    bool hasBeenShot = false, goalHappened = false;
    bool _seenToScore = false; // true if a kick at some moment of this swing of the arrow would have scored

    DESCRIBE(BallController, Component, ballMaxSpeed, shootDirectionTurnSpeed, ballLifetime, shootDamper, gc, goal,
             ballHitGround, ballHitMiddlePole, ballHitPlayer, hitEffect, goalGfx, ballShadow, ballArrowPivot,
             ballSpeedDebug, scored)
};

}
