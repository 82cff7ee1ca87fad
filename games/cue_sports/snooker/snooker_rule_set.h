#pragma once
#include "engine/scene/needed.h"
#include "games/cue_sports/match/shot_result_controller.h"
#include "respot_controller.h"

namespace CueSports {

class BallNominationController;
class FreeBallDetectorController;
class UIPnlFoulOptions;

/// A player pots a red ball and a ball of any other colour in turn. When the red balls are gone, the others follow,
/// beginning with the lowest number. A ball's number is its value. A foul gives points to the other side, and the
/// higher score wins.
class SnookerRuleSet final : public ShotResultController {
public:
    int ScoreOf(bool isPlayerOne) const { return isPlayerOne ? scorePlayerOne : scorePlayerTwo; }
    int TargetBallID() const { return targetBallID; }

private:
    static constexpr int Red = 1, Black = 7;

    void OnStart() override;
    void OnPlayersAssigned() override;
    void UpdatePlayerTextFields() override;
    void CheckForFirstBallHitFoul(int ballId) override;
    void ParseShotFreeTable() override;
    void ParseShotsResult() override;
    void ResetPostShotVariables() override;

    int JudgePottedBalls(); // returns their points
    void Score(int points);
    int Penalty() const;
    RespotController::Balls SortOutColours(); // returns the colours that go back to the table
    void ParseAfterRespotComplete();

    void UpdateTargetBall();
    void SetTarget(int ballId);
    void Nominate();
    int GetLowestColourAvailable() const;

    void TestTurn();
    void OfferFoulOptions();
    void PlayOn(bool isPlayerOne);
    void GiveFreeBall();
    void HandleCueBallPotted(bool usePlacementAreaColliders);
    void RecordPositions() const;

    Needed<RespotController> respotController;
    Needed<RetakeController> retakeController;
    Needed<BallNominationController> ballNominationController;
    Needed<FreeBallDetectorController> freeBallDetector;
    Needed<UIPnlFoulOptions> uiPnlFoulOptions;

    int targetBallID = Red;
    int scorePlayerOne = 0, scorePlayerTwo = 0;
    int scoreBreak = 0; // points in this visit to the table
    bool startTargetingRemainingColors = false;
    bool cueBallWasPotted = false;

    // Of one shot
    int foulBallHitOrPottedID = 0; // the ball hit first, or a potted ball with a higher number
    int freeballBallOnPoints = 0;  // the ball that the free ball counts as; 0 if there is none
    bool pottedCorrectBall = false;

    DESCRIBE(SnookerRuleSet, ShotResultController, respotController, retakeController, ballNominationController,
             freeBallDetector, uiPnlFoulOptions)
};

}
