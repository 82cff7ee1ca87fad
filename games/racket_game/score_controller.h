#pragma once
#include "engine/scene/needed.h"
#include "games/kit/meters.h"

namespace racket_game {

class BallMovment;
class HandleSoccerBehaviour;

/// Counts the goals, starts the ball again after each goal, and ends the game. A new game begins each time the court is
/// shown.
class ScoreController final : public Component {
public:
    void GoalPlayer1(); // the child has scored
    void GoalPlayer2();
    void RestartGame();

    int scorePlayer1 = 0, scorePlayer2 = 0;

private:
    void OnEnable() override
    {
        After(0, [this] { RestartGame(); }); // waits one frame, because the ball isn't there yet
    }
    void PlayOn(bool childReceives);
    Routine EndGame();

    int goalToWin = 5;
    Needed<Tally> scoreTxtPlayer1, scoreTxtPlayer2;
    Needed<BallMovment> ball;
    Ref<HandleSoccerBehaviour> SoccerBehaviourMgr;

    DESCRIBE(ScoreController, Component, goalToWin, scoreTxtPlayer1, scoreTxtPlayer2, ball, SoccerBehaviourMgr)
};

}
