#include "generic_ball_behaviour.h"
#include "engine/motion/tween.h"
#include "engine/physics/body.h"
#include "engine/physics/deep/colliders3.h"
#include "free_ball_controller.h"
#include "games/cue_sports/table/sound_controller.h"
#include "games/cue_sports/table/table.h"
#include "shot_progress_controller.h"
#include "shot_result_controller.h"
#include "turn_controller.h"
#include <utility>

namespace CueSports {

COMPONENT(GenericBallBehaviour);

void GenericBallBehaviour::OnCreate() { _body = Get<Body3>(); }
Body3& GenericBallBehaviour::Solid() const { return *_body; }
void GenericBallBehaviour::OnStart() { Match().shotProgressController->Balls.push_back(this); }

/// For balls whose types are in the order of their numbers: `first` is the type of ball 1.
static BallType Following(BallType first, int ballId) { return BallType(int(first) + ballId - 1); }

BallType HelperFunctions::CalculateBallType(int ballId)
{
    if (ballId == 0)
        return BallType::CueBall;
    const bool isFree = TurnController::gameMode == GameMode::FreeTable;
    switch (TurnController::gameType) {
    case GameType::EightBall: return ballId == 8 ? BallType::Eight : ballId > 8 ? BallType::Stripes : BallType::Spots;
    case GameType::NineBall:
        if (isFree || (ballId >= 1 && ballId <= 9))
            return isFree ? BallType::OpenTable : Following(BallType::One, ballId);
        break;
    case GameType::Snooker:
        if (isFree || (ballId >= 1 && ballId <= 7))
            return isFree ? BallType::OpenTable : Following(BallType::Red, ballId);
        break;
    }
    LogError("Type wasn't found");
    return BallType::OpenTable;
}

BallType GenericBallBehaviour::GetBallType() const { return HelperFunctions::CalculateBallType(ballId); }

// ---- rolling ----

/// A ball that turns quickly on the spot is about to roll.
static bool IsRollingAway(const Body3& body)
{
    const Point3 spin = body.Spin();
    return Length(Point{spin._x, spin._z}) * 0.0174533f * HelperFunctions::BallRadius > 0.05f;
}

void GenericBallBehaviour::OnPhysicsStep()
{
    JudgeFirstTouched();
    _stepBegan = Owner().Position();
    isMoving = HelperFunctions::IsBallMoving(_body->Velocity()) || IsRollingAway(*_body);
    if (isMoving && !IsCueBall() && Match().shotProgressController->ShotIsInProgress)
        Match().shotResultController->LowSpeedBallHit(ballId);
    if (!isMoving && Length(_body->Velocity()) + Length(_body->Spin()) > 0)
        _body->Sleep(); // so that it never creeps
}

// ---- touching ----

void GenericBallBehaviour::HearCollision(const Contact& contact)
{
    if (Match().freeBallController->FreeBallIsActive || !contact._object)
        return;
    if (IsNamed(*contact._object, "RailRuleCollider"))
        return Match().shotResultController->AddHitRailBall(ballId);
    const auto other = contact._object->Get<GenericBallBehaviour>();
    if (!other || !HelperFunctions::IsBallMoving(contact._velocity))
        return;
    if (Owner().Index() < other->Owner().Index()) // only once for the two balls
        Match().soundController->PlayBallCollisionSound(contact._speed);
    const float way = Distance(_stepBegan, contact._point);
    if (IsCueBall() && (_firstTouched < 0 || way < _wayToFirst)) {
        _firstTouched = other->ballId;
        _wayToFirst = way;
    }
}

/// Balls that touched each other before the shot don't collide again. They are noticed here, when they part.
void GenericBallBehaviour::HearApart(const Contact& contact)
{
    if (!contact._object)
        return;
    if (IsNamed(*contact._object, "RailRuleCollider"))
        Match().shotResultController->AddHitRailBall(ballId);
    const auto other = contact._object->Get<GenericBallBehaviour>();
    if (other && IsCueBall() && _firstTouched < 0 && HelperFunctions::IsBallMoving(other->_body->Velocity()))
        _firstTouched = other->ballId;
}

void GenericBallBehaviour::JudgeFirstTouched()
{
    if (_firstTouched >= 0)
        Match().shotResultController->PassFirstBallHitInShot(std::exchange(_firstTouched, -1));
}

void GenericBallBehaviour::HearTriggerEnter(const Contact& contact)
{
    if (contact._own != sphereImpactCollider || !contact._object || Match().freeBallController->FreeBallIsActive)
        return;
    if (!IsNamed(*contact._object, "Pocket"))
        return;
    Match().cueBall->JudgeFirstTouched();
    Match().shotResultController->PassFirstBallHitInShot(ballId);
    Match().soundController->PlayBallPottedSound();
    Pot(contact._object->WorldPosition());
}

void GenericBallBehaviour::ToggleAllBallColliders(bool activate)
{
    if (isPotted)
        return;
    ToggleTriggers(activate);
    sphereImpactCollider->SwitchOn(activate);
}
void GenericBallBehaviour::ToggleTriggers(bool activate)
{
    if (!isPotted && sphereTriggerAimGuide)
        sphereTriggerAimGuide->SwitchOn(activate);
}
void GenericBallBehaviour::ActivateAimGuideCollider(bool activate)
{
    IsCueBall() ? ToggleAllBallColliders(activate) : ToggleTriggers(activate);
}

void GenericBallBehaviour::Hold(bool isHeld)
{
    _body->SetVelocity({});
    _body->SetSpin({});
    _body->SwitchOn(!isHeld);
}

// ---- pockets ----

void GenericBallBehaviour::Pot(Point3 pocket)
{
    ToggleAllBallColliders(false);
    Hold(true);
    isMoving = false;
    if (!dontDestroyOnPot)
        std::erase(Match().shotProgressController->Balls, Ref<GenericBallBehaviour>(this));
    Match().shotResultController->AddPottedBall(ballId);
    Tween::MoveToWorld(Owner(), {pocket._x, PotSinkDepth, pocket._z}, 0.15f);
    _sinking = After(0.5f, [this] { EndPot(); });
}

void GenericBallBehaviour::EndPot()
{
    if (!dontDestroyOnPot)
        return Destroy();
    Hide();
    isPotted = true;
}

void GenericBallBehaviour::OnPostReplace(bool enableColliders)
{
    Stop(_sinking);
    Tween::StopAll(Owner());
    Owner().SetPosition(HelperFunctions::ZeroOutY(Owner().Position()));
    Show();
    isPotted = false;
    Hold(!enableColliders); // without colliders it would fall through the table
    ToggleAllBallColliders(enableColliders);
}

void GenericBallBehaviour::ForceDestroy()
{
    if (!dontDestroyOnPot)
        return;
    std::erase(Match().shotProgressController->Balls, Ref<GenericBallBehaviour>(this));
    Destroy();
}

}
