#pragma once
#include "disc.h"
#include "engine/scene/needed.h"
#include "engine/ui/image.h"

namespace FingerSoccer {

/// Manages the ten kicks of a shoot-out, and the lamps that show their results. All kicks go towards the goal on the
/// right. The child kicks first.
class PenaltyController final : public Component {
public:
    Side Kicker() const { return penaltyRound % 2 ? Side::First : Side::Second; }
    Point PlaceOf(bool isKicker) const { return isKicker ? penaltyKickStartPosition : penaltyKickGKPosition; }
    void updateResultArray(Side kicker, bool isGoal);

    Point penaltyKickStartPosition{0, -1}, penaltyKickBallPosition{5, -1}, penaltyKickGKPosition{13, -1};

private:
    void OnStart() override { OpenGoal(); }
    void OpenGoal() const;

    int penaltyRound = 1; // number of the next kick
    std::vector<Ref<Image>> player1Lights, player2Lights;
    std::vector<Picture> resultMat; // the pictures of a lamp: not yet kicked, scored, missed
    Needed<Object> playerGoalTrigger, opponentGoalTrigger;

    DESCRIBE(PenaltyController, Component, player1Lights, player2Lights, resultMat, playerGoalTrigger,
             opponentGoalTrigger)
};

/// Put this on the disc that a team uses in a shoot-out. The disc is the goalkeeper while the other team kicks. The
/// first team's goalkeeper follows the child's finger. The second team's goalkeeper moves to and fro by itself.
class GoalKeeperController final : public Component {
    void OnStart() override;
    Routine Keep();
    Routine CrossTheGoal();
    Routine FollowFinger();
    bool IsGoalkeeper() const;
    void PutAt(float y);

    float moveSpeed = 1.2f; // how many times a second the goalkeeper moves to the other side of the goal
    float startDelay = 3;
    Needed<PenaltyController> penalties;
    Ref<Object> penaltyHelperArrow; // shown until the keeper is first dragged

    DESCRIBE(GoalKeeperController, Component, moveSpeed, startDelay, penalties, penaltyHelperArrow)
};

}
