#pragma once
#include "engine/scene/needed.h"
#include "games/kit/meters.h"

namespace racket_game {

class BallMovment;
class HandleSoccerBehaviour;

/// Goals, serves and the end of a game. A new game begins whenever the court is shown.
class ScoreController final : public Component {
public:
    void GoalPlayer1(); // the child has scored
    void GoalPlayer2();
    void RestartGame();

    int scorePlayer1 = 0, scorePlayer2 = 0;

private:
    void OnEnable() override
    {
        After(0, [this] { RestartGame(); }); // the ball is there by then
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
