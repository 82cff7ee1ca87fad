#pragma once
#include "dependencies_container.h"
#include "engine/physics/contact.h"
#include "games/cue_sports/table/kinds.h"

namespace engine {
class Body3;
class SphereCollider;
}

namespace CueSports {

namespace HelperFunctions {
BallType CalculateBallType(int ballId); // the type depends on the game that is played
}

/// A ball. It comes to rest by itself, drops into pockets, and tells the rules what it has touched.
class GenericBallBehaviour final : public MatchPart, public HearsCollision, public HearsTrigger {
public:
    static constexpr int CueBallId = 0;

    int BallId() const { return ballId; }
    BallType GetBallType() const;
    bool IsCueBall() const { return ballId == CueBallId; }
    bool IsMoving() const { return isMoving; }
    bool PottedState() const { return isPotted; } // true if it is in a pocket; some balls come back from there
    Body3& Solid() const;

    // These three do nothing while the ball is in a pocket.
    void ToggleAllBallColliders(bool activate);
    void ToggleTriggers(bool activate);
    void ActivateAimGuideCollider(bool activate);

    void Pot(Point3 pocket);
    void OnPostReplace(bool enableColliders); // brings back a potted ball; the caller sets its place on the table
    void ForceDestroy();
    void Hold(bool isHeld); // while it is held, nothing moves it

private:
    void OnCreate() override;
    void OnStart() override;
    void OnPhysicsStep() override;
    void HearCollision(const Contact& contact) override;
    void HearApart(const Contact& contact) override;
    void HearTriggerEnter(const Contact& contact) override;
    void EndPot();
    void JudgeFirstTouched();

    int ballId = 0;
    bool dontDestroyOnPot = false;
    float PotSinkDepth = -0.05f;
    Ref<SphereCollider> sphereImpactCollider;
    /// A sphere around the ball, twice as large as the ball. The aim line ends at the surface of this sphere, because
    /// the cue ball's middle will be there when the two balls touch.
    Ref<SphereCollider> sphereTriggerAimGuide;

    Ref<Body3> _body;
    bool isMoving = false;
    bool isPotted = false;
    Ref<Job> _sinking;
    // With these three, the cue ball finds out which ball it touched first. Several touches in one physics step are
    // reported in any order. The first touch is the one nearest to the place where the cue ball began the step.
    Point3 _stepBegan;
    int _firstTouched = -1;
    float _wayToFirst = 0;

    DESCRIBE(GenericBallBehaviour, MatchPart, ballId, dontDestroyOnPot, PotSinkDepth, sphereImpactCollider,
             sphereTriggerAimGuide)
};

}
