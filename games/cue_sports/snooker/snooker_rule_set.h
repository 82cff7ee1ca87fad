#pragma once
#include "engine/scene/needed.h"
#include "games/cue_sports/match/shot_result_controller.h"
#include "respot_controller.h"

namespace CueSports {

class BallNominationController;
class FreeBallDetectorController;
class UIPnlFoulOptions;

/// The rules of snooker. A player pots a red ball, then a ball of another colour, then a red one again, and so on. When
/// no red balls are left, the other balls have to be potted in the order of their numbers. A ball's number is also how
/// many points it is worth. A foul gives points to the other side. The side with more points wins.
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

    int JudgePottedBalls(); // returns the points for the balls that were potted in this shot
    void Score(int points);
    int Penalty() const;
    /// Returns the potted colours (all balls except the red ones and the cue ball) if they have to go back to the
    /// table. Otherwise removes them from the match, and returns an empty list.
    RespotController::Balls SortOutColours();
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
    int scoreBreak = 0; // points that the current player has scored without a miss; snooker calls this a "break"
    bool startTargetingRemainingColors = false;
    bool cueBallWasPotted = false;

    // These are reset after each shot.
    int foulBallHitOrPottedID = 0; // the most valuable ball that was hit first or potted; Penalty needs it
    int freeballBallOnPoints = 0;  // points for a free ball (see FreeBallDetectorController); 0: there is no free ball
    bool pottedCorrectBall = false;

    DESCRIBE(SnookerRuleSet, ShotResultController, respotController, retakeController, ballNominationController,
             freeBallDetector, uiPnlFoulOptions)
};

}
