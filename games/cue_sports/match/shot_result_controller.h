#pragma once
#include "dependencies_container.h"
#include "player_string_helper.h"

namespace CueSports {

/// Base of all rules. It collects what happens during a shot. When the balls are at rest, the rules judge it and decide
/// who plays next. Balls are known by their numbers, because some are gone by then.
class ShotResultController : public MatchPart {
public:
    // ---- told by the balls during a shot ----
    void PassFirstBallHitInShot(int ballId); // only the first one counts
    void AddHitRailBall(int ballId);
    /// Call it for each moving ball except the cue ball. If no hit is reported, the ball that moved first counts
    /// as hit.
    void LowSpeedBallHit(int ballId);
    void AddPottedBall(int ballId) { BallsPottedThisShot.push_back(ballId); }

    virtual void OnPlayersAssigned() { UpdatePlayerTextFields(); }
    virtual void UpdatePlayerTextFields();
    Player& GetCurrentTurnPlayer() const;
    Player& GetNextTurnPlayer() const;

    Fouls FoulCommitted() const { return foulCommitted; }

protected:
    void OnStart() override; // derived classes call this, too

    virtual void CheckForFirstBallHitFoul(int ballId) = 0;
    virtual void ParseShotsResult() = 0; // must end with ResetPostShotVariables
    virtual void ParseShotFreeTable();
    virtual void ResetPostShotVariables();

    void Commit(Fouls foul); // only the first foul of a shot counts
    void RestoreCueBall();
    void GiveBallInHand();
    void UpdatePlayerBallType(int ballId); // from now on, both sides have to hit this ball
    void ShowWinText(bool playerOnesTurn, bool lostGame);
    bool WasPotted(int ballId) const;
    bool IsOnTable(BallType type) const;

    bool useRailRules = true;
    std::vector<int> BallsPottedThisShot; // in the order in which they fell, including the cue ball
    std::vector<int> BallsThatHitRail;    // each once

private:
    void TestFirstBallHitInShot();
    void ParseShotResults();

    Fouls foulCommitted = Fouls::None;
    bool FirstBallHitInShot = false;
    int LowSpeedBall = -1;

    DESCRIBE(ShotResultController, MatchPart, useRailRules)
};

}
