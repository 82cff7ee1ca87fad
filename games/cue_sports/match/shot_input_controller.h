#pragma once
#include "dependencies_container.h"
#include "engine/physics/physics.h"
#include "engine/scene/needed.h"
#include "games/kit/leading_hand.h"
#include <optional>

namespace CueSports {

/// Lets a child aim with a finger on the table, or with buttons and keys, and makes the shot.
class ShotInputController final : public MatchPart {
public:
    void ShootSequence(); // bound to the button; does nothing before the child has aimed
    void AiLookAndShoot(Point3 targetPosition);
    void ActivateLine(); // shows the line and the cue, in the direction of the aim

    // bound to the buttons
    void SetMoveLeftAim(bool moves) { moveLeftAim = moves; }
    void SetMoveRightAim(bool moves) { moveRightAim = moves; }

    bool IsHumansTurn() const; // whether a child has to shoot, place the ball or nominate one
    bool IsHumansMove() const; // whether a child can aim and shoot now
    /// While the player must first choose a ball in snooker: the place of one that can be chosen.
    std::optional<Point3> _waitsForNomination;

private:
    void OnStart() override;
    void OnFrame() override;
    void ShowHand();
    bool MayHit(const GenericBallBehaviour& ball) const;
    const GenericBallBehaviour* RightBallAt(Point3 way) const; // the first ball in this direction, if it may be hit
    std::optional<Point3> PlaceToAimAt() const;
    void ReadKeys();
    void RotateAim(float speed);
    void ChangeView(bool topDown);
    Routine Shoot();
    void StrikeCueBall();

    Needed<Object> cueObject;
    Needed<Object> _stick; // part of the cue; moves back further for a stronger shot
    Needed<LeadingHand> _aimHint;
    Needed<Object> _eye;     // the button that changes the view
    Needed<Object> _aimRing; // marks the white ball, as striped balls look white from some sides
    Point3 _rack{1, 0, 0};   // where the first shot aims
    bool _isNewMove = true;
    std::optional<Point3> _toAimAt; // where the hint points in this move; none if all balls that may be hit are covered
    bool moveLeftAim = false, moveRightAim = false;
    float rotateAimSpeedTopDown = 5, rotateAimSpeedBehindView = 15; // degrees a second
    float rotationAimSpeed = 5;

    DESCRIBE(ShotInputController, MatchPart, cueObject, _stick, _aimHint, _eye, _aimRing, _rack, rotateAimSpeedTopDown,
             rotateAimSpeedBehindView, ShootSequence, SetMoveLeftAim, SetMoveRightAim)
};

}
