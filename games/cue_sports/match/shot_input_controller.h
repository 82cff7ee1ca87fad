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
    void ShootSequence(); // called by the Shoot button; does nothing before a shot is aimed
    void AiLookAndShoot(Point3 targetPosition);
    void ActivateLine(); // shows the line and the cue, in the direction of the aim

    // The buttons call these.
    void SetMoveLeftAim(bool moves) { moveLeftAim = moves; }
    void SetMoveRightAim(bool moves) { moveRightAim = moves; }

    bool IsHumansTurn() const; // true if a child has to shoot, place the cue ball or choose a ball
    bool IsHumansMove() const; // true if a child can aim and shoot now
    /// In snooker, a child sometimes has to choose which ball to hit next. This is the place of one of the balls to
    /// choose from. A picture of a hand taps there, as a hint. Empty if the child has nothing to choose.
    std::optional<Point3> _toNominate;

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
    Needed<Object> _stick; // the part of the cue that moves back further for a stronger shot
    Needed<LeadingHand> _aimHint;
    Needed<Object> _eye;     // the button that changes the view
    Needed<Object> _aimRing; // marks the white ball, as striped balls look white from some sides
    Point3 _rack{1, 0, 0};   // the place at which the first shot of a match is aimed
    bool _isNewMove = true;
    /// The place at which _aimHint points in this turn, on a ball that the player may hit. Empty if the cue ball can't
    /// reach any such ball directly.
    std::optional<Point3> _toAimAt;
    bool moveLeftAim = false, moveRightAim = false;
    float rotateAimSpeedTopDown = 5, rotateAimSpeedBehindView = 15; // degrees a second
    float rotationAimSpeed = 5;

    DESCRIBE(ShotInputController, MatchPart, cueObject, _stick, _aimHint, _eye, _aimRing, _rack, rotateAimSpeedTopDown,
             rotateAimSpeedBehindView, ShootSequence, SetMoveLeftAim, SetMoveRightAim)
};

}
