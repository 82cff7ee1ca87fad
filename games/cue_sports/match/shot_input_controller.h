#pragma once
#include "dependencies_container.h"
#include "engine/physics/physics.h"
#include "engine/scene/needed.h"
#include "games/kit/leading_hand.h"
#include <optional>

namespace CueSports {

/// Aiming by a finger on the table, or by buttons and keys; and the blow itself.
class ShotInputController final : public MatchPart {
public:
    void ShootSequence(); // bound to the button; only once it was aimed
    void AiLookAndShoot(Point3 targetPosition);
    void ActivateLine(); // shows line and cue where the aim is

    // bound to the buttons
    void SetMoveLeftAim(bool moves) { moveLeftAim = moves; }
    void SetMoveRightAim(bool moves) { moveRightAim = moves; }

    bool IsHumansTurn() const; // to shoot, to place the ball or to nominate one
    bool IsHumansMove() const;
    std::optional<Point3> _waitsForNomination; // the player has to choose its ball first: this one, or another

private:
    void OnStart() override;
    void OnFrame() override;
    void ShowHand();
    bool MayHit(const GenericBallBehaviour& ball) const;
    const GenericBallBehaviour* RightBallAt(Point3 way) const; // that a blow this way meets first
    std::optional<Point3> PlaceToAimAt() const;
    void ReadKeys();
    void RotateAim(float speed);
    void ChangeView(bool topDown);
    Routine Shoot();
    void StrikeCueBall();

    Needed<Object> cueObject;
    Needed<Object> _stick; // in it; moves back as far as the blow is strong
    Needed<LeadingHand> _aimHint;
    Needed<Object> _eye;     // the button that changes the view
    Needed<Object> _aimRing; // and light around the white ball: striped ones look white from some sides
    Point3 _rack{1, 0, 0};   // where the aim is at first
    bool _isNewMove = true;
    std::optional<Point3> _toAimAt; // in this move; none: another ball covers each right one
    bool moveLeftAim = false, moveRightAim = false;
    float rotateAimSpeedTopDown = 5, rotateAimSpeedBehindView = 15; // degrees a second
    float rotationAimSpeed = 5;

    DESCRIBE(ShotInputController, MatchPart, cueObject, _stick, _aimHint, _eye, _aimRing, _rack, rotateAimSpeedTopDown,
             rotateAimSpeedBehindView, ShootSequence, SetMoveLeftAim, SetMoveRightAim)
};

}
