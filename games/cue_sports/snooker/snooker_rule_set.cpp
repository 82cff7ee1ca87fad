#include "snooker_rule_set.h"
#include "ball_nomination_controller.h"
#include "free_ball_detector_controller.h"
#include "games/cue_sports/match/free_ball_controller.h"
#include "games/cue_sports/match/generic_ball_behaviour.h"
#include "games/cue_sports/match/shot_progress_controller.h"
#include "games/cue_sports/match/turn_controller.h"
#include "games/cue_sports/match/ui_shot_controller.h"
#include "games/cue_sports/opponent/ai_opponent.h"
#include "ui_pnl_foul_options.h"
#include <algorithm>
#include <utility>

namespace CueSports {

COMPONENT(SnookerRuleSet);

void SnookerRuleSet::OnStart()
{
    ShotResultController::OnStart();
    useRailRules = false;
    Match().turnController->OnTurnToggle.Add(this, [this](bool) { RecordPositions(); });
    Match().freeBallController->OnFreeBallPlaced.Add(this, [this] { RecordPositions(); });
    respotController->OnRespotComplete.Add(this, [this] { ParseAfterRespotComplete(); });
    ballNominationController->OnBallSelected.Add(this, [this](int ballId) {
        SetTarget(ballId);
        Match().uiShotController->SetPlayerTypeImage(GetCurrentTurnPlayer().myType);
    });
}

void SnookerRuleSet::OnPlayersAssigned()
{
    SetTarget(Red);
    UpdatePlayerTextFields();
}

void SnookerRuleSet::UpdatePlayerTextFields()
{
    const auto label = [this](bool isOne) {
        const std::string& name = PlayerStringHelper::Current().GetPlayerName(isOne);
        return name.empty() ? name : name + ": " + std::to_string(ScoreOf(isOne));
    };
    Match().uiShotController->SetScorePlayerScores(label(true), label(false));
}

void SnookerRuleSet::RecordPositions() const
{
    retakeController->RecordPositions(Match().shotProgressController->Balls);
}

// ---- judging a shot ----

void SnookerRuleSet::CheckForFirstBallHitFoul(int ballId)
{
    foulBallHitOrPottedID = ballId;
    if (ballId != targetBallID)
        Commit(Fouls::HitWrongBallFirst);
}

void SnookerRuleSet::ParseShotFreeTable()
{
    JudgePottedBalls();
    HandleCueBallPotted(true);
    Match().turnController->ResetTurn();
}

void SnookerRuleSet::ParseShotsResult()
{
    const int points = JudgePottedBalls();
    if (FoulCommitted() == Fouls::None)
        Score(points);
    else
        (Match().turnController->PlayerOnesTurn() ? scorePlayerTwo : scorePlayerOne) += Penalty();
    respotController->StartReplace(SortOutColours());
}

int SnookerRuleSet::JudgePottedBalls()
{
    int points = 0;
    for (const int ballId : BallsPottedThisShot) {
        foulBallHitOrPottedID = std::max(foulBallHitOrPottedID, ballId);
        if (ballId == GenericBallBehaviour::CueBallId) {
            RestoreCueBall();
            cueBallWasPotted = true;
            Commit(Fouls::PottedCueBall);
        } else if (ballId == targetBallID)
            points += freeballBallOnPoints ? freeballBallOnPoints : ballId;
        else
            Commit(Fouls::PottedWrongBall);
    }
    return points;
}

void SnookerRuleSet::Score(int points)
{
    (Match().turnController->PlayerOnesTurn() ? scorePlayerOne : scorePlayerTwo) += points;
    scoreBreak += points;
    pottedCorrectBall = points > 0;
    if (pottedCorrectBall)
        Match().uiShotController->ActivateCenterLowerMessage(PlayerStringHelper::Current()._break +
                                                             std::to_string(scoreBreak));
}

int SnookerRuleSet::Penalty() const
{
    constexpr int Least = 4;
    const bool targetCounts = foulBallHitOrPottedID > 0 || startTargetingRemainingColors;
    return std::max({Least, foulBallHitOrPottedID, targetCounts ? targetBallID : 0});
}

RespotController::Balls SnookerRuleSet::SortOutColours()
{
    const bool staysDown = startTargetingRemainingColors && FoulCommitted() == Fouls::None && !freeballBallOnPoints;
    RespotController::Balls back;
    for (const int ballId : BallsPottedThisShot)
        for (const auto balls = Match().shotProgressController->Balls; const auto& ball : balls)
            if (ballId > Red && ball->BallId() == ballId)
                staysDown ? ball->ForceDestroy() : back.push_back(ball);
    return back;
}

void SnookerRuleSet::ParseAfterRespotComplete()
{
    const bool hasEarnedColour = pottedCorrectBall && targetBallID == Red;
    if (!IsOnTable(BallType::Red) && !hasEarnedColour)
        startTargetingRemainingColors = true;
    UpdateTargetBall();
    const bool isOne = Match().turnController->PlayerOnesTurn();
    if (Match().shotProgressController->Balls.size() == 1) // only the white one is left
        ShowWinText(isOne, ScoreOf(isOne) < ScoreOf(!isOne));
    else
        TestTurn();
    ResetPostShotVariables();
}

void SnookerRuleSet::ResetPostShotVariables()
{
    ShotResultController::ResetPostShotVariables();
    foulBallHitOrPottedID = freeballBallOnPoints = 0;
    pottedCorrectBall = false;
    UpdatePlayerTextFields();
}

// ---- the ball that is on: the one to hit next ----

void SnookerRuleSet::UpdateTargetBall()
{
    const int played = freeballBallOnPoints ? freeballBallOnPoints : targetBallID;
    SetTarget(startTargetingRemainingColors ? GetLowestColourAvailable() : Red);
    if (!startTargetingRemainingColors && pottedCorrectBall && played == Red)
        Nominate();
}

void SnookerRuleSet::SetTarget(int ballId)
{
    targetBallID = ballId;
    UpdatePlayerBallType(ballId);
}

void SnookerRuleSet::Nominate()
{
    if (const auto* computer = dynamic_cast<const AIOpponent*>(&GetCurrentTurnPlayer()))
        return ballNominationController->NominateForAI(computer->NominateColourBallID());
    ballNominationController->ActivateBallNomination({2, 3, 4, 5, 6, 7});
    GetCurrentTurnPlayer().myType = BallType::OpenTable; // until the player has chosen
    Match().uiShotController->ActivateNotificationMessage(PlayerStringHelper::Current()._chooseColour);
}

int SnookerRuleSet::GetLowestColourAvailable() const
{
    int lowest = Black;
    for (const Ref<GenericBallBehaviour>& ball : Match().shotProgressController->Balls)
        if (ball->BallId() > Red)
            lowest = std::min(lowest, ball->BallId());
    return lowest;
}

// ---- who plays next ----

void SnookerRuleSet::TestTurn()
{
    if (pottedCorrectBall)
        return Match().turnController->ResetTurn();
    scoreBreak = 0;
    FoulCommitted() == Fouls::None ? Match().turnController->ToggleTurn() : OfferFoulOptions();
}

void SnookerRuleSet::OfferFoulOptions()
{
    const bool offender = Match().turnController->PlayerOnesTurn();
    UIPnlFoulOptions::Choices choices;
    choices._onPlayAgain = [this, offender] { PlayOn(offender); };
    choices._onContinue = [this, offender] { PlayOn(!offender); };
    if (!cueBallWasPotted && freeBallDetector->TestForFreeBall(targetBallID))
        choices._onFreeBall = [this] { GiveFreeBall(); };
    if (FoulCommitted() == Fouls::NoBallHit)
        choices._onReplaceBalls = [this, offender] {
            retakeController->ReplaceBalls(Match().shotProgressController->Balls);
            PlayOn(offender);
        };
    uiPnlFoulOptions->ActivatePopup(FoulCommitted(), std::move(choices), cueBallWasPotted,
                                    dynamic_cast<const AIOpponent*>(&GetNextTurnPlayer()));
}

void SnookerRuleSet::PlayOn(bool isPlayerOne)
{
    HandleCueBallPotted(!Match().turnController->PlayerOf(isPlayerOne).isAI);
    Match().turnController->SetPlayerOnesTurn(isPlayerOne);
}

void SnookerRuleSet::GiveFreeBall()
{
    freeballBallOnPoints = targetBallID;
    Match().turnController->ToggleTurn();
    Nominate();
}

void SnookerRuleSet::HandleCueBallPotted(bool usePlacementAreaColliders)
{
    if (!std::exchange(cueBallWasPotted, false))
        return;
    Match().freeBallController->UsePlacementAreaColliders = usePlacementAreaColliders;
    Match().freeBallController->ActivateFreeBall();
    Match().uiShotController->ActivateNotificationMessage(PlayerStringHelper::Current()._placeInTheD);
}

}
