#pragma once
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "games/kit/meters.h"
#include "games/kit/timed_hand.h"

namespace OneTapSoccer {

/// Runs one match: counts the balls, the goals, and the goals in a row. Each attempt has a new obstacle, a pole between
/// the ball and the goal. The match ends when no ball is left.
class OTGameController final : public Component {
public:
    void CountKick();
    void CountGoal(Point onScreen);
    void CountMiss() { playerGoalStreak = 0; }
    void NextAttempt(); // sets up a new pole, or ends the match if no ball is left
    float rotationSpeedBooster() const { return 1 + 0.05f * float(playerGoals); }

    int playerGoals = 0, playerGoalStreak = 0;
    int playerCurrentBalls = 10;
    bool gameIsFinished = false;
    Needed<TimedHand> hudTapToShootHelper; // the hand that shows when to kick, until the child has scored a goal

private:
    void OnStart() override;
    void ShowCounts();
    void createPole();
    Routine gameOver();

    std::vector<Ref<Object>> availablePoles; // from easy to hard
    Needed<Tally> hudPlayerGoals, hudPlayerAvailableBalls;
    Clip startWistle, endWistle;
    Ref<Object> _pole;

    DESCRIBE(OTGameController, Component, availablePoles, hudPlayerGoals, hudPlayerAvailableBalls, hudTapToShootHelper,
             startWistle, endWistle)
};

}
