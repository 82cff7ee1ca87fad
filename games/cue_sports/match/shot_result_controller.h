#pragma once
#include "dependencies_container.h"
#include "player_string_helper.h"

namespace CueSports {

/// Base of the rules of eight-ball, nine-ball and snooker. It collects what happens during a shot. When the balls are
/// at rest, the rules judge the shot, and decide who plays next. Balls are identified by their numbers, because a ball
/// that was potted may no longer exist by then.
class ShotResultController : public MatchPart {
public:
    // ---- the balls call these during a shot ----
    void PassFirstBallHitInShot(int ballId); // only the first call in a shot counts
    void AddHitRailBall(int ballId);
    /// Remembers which ball moved first. All balls except the cue ball call this while they move. If the hit was too
    /// gentle for PassFirstBallHitInShot to be called, the remembered ball counts as the ball that was hit first.
    void LowSpeedBallHit(int ballId);
    void AddPottedBall(int ballId) { BallsPottedThisShot.push_back(ballId); }

    virtual void OnPlayersAssigned() { UpdatePlayerTextFields(); }
    virtual void UpdatePlayerTextFields();
    Player& GetCurrentTurnPlayer() const;
    Player& GetNextTurnPlayer() const;

    Fouls FoulCommitted() const { return foulCommitted; }

protected:
    void OnStart() override; // if you override it, call the base class's version

    virtual void CheckForFirstBallHitFoul(int ballId) = 0;
    virtual void ParseShotsResult() = 0; // must call ResetPostShotVariables at its end
    virtual void ParseShotFreeTable();
    virtual void ResetPostShotVariables();

    void Commit(Fouls foul); // only the first foul of a shot counts
    void RestoreCueBall();
    void GiveBallInHand();
    void UpdatePlayerBallType(int ballId); // both players now have to hit balls of this ball's type
    void ShowWinText(bool playerOnesTurn, bool lostGame);
    bool WasPotted(int ballId) const;
    bool IsOnTable(BallType type) const;

    bool useRailRules = true;
    std::vector<int> BallsPottedThisShot; // in the order in which they fell, including the cue ball
    std::vector<int> BallsThatHitRail;    // each ball is listed only once

private:
    void TestFirstBallHitInShot();
    void ParseShotResults();

    Fouls foulCommitted = Fouls::None;
    bool FirstBallHitInShot = false;
    int LowSpeedBall = -1;

    DESCRIBE(ShotResultController, MatchPart, useRailRules)
};

}
