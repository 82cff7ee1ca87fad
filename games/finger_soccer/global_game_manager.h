#pragma once
#include "disc.h"
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "games/kit/leading_hand.h"
#include "rules/teams.h"

namespace FingerSoccer {

class BallManager;
class PenaltyController;

struct SideRecord {
    int _goals = 0, _passes = 0, _shoots = 0, _shootsToGate = 0;
};

/// What the top of the screen shows about one side.
struct SideDisplay {
    Needed<Image> _flag;
    Needed<Text> _goals;
    Ref<Object> _timeBar, _formationButton; // empty in a shoot-out
    DESCRIBE_RECORD(SideDisplay, _flag, _goals, _timeBar, _formationButton)
};

/// One match. It knows whose turn it is, runs the clocks, counts the goals, and ends the match.
class GlobalGameManager final : public Component {
public:
    bool IsPenaltyKick() const { return bool(penalties); }
    bool IsInPlay() const { return !gameIsFinished && !goalHappened; }
    bool IsWaitingForShot() const { return IsInPlay() && !shootHappened; }
    bool IsTurnOf(Side side) const { return side == _turn; }
    int TeamOf(Side side) const;
    TeamSettings SettingsOf(Side side) const;
    SideRecord& RecordOf(Side side) { return _records[int(side)]; }

    void CountShot(Side side, float impulse);
    void CountGoal(Side side);
    void manageGameFinishState();

    bool goalHappened = false; // true while a goal is celebrated
    bool gameIsFinished = false;
    float maxDistance = 3; // how far a finger pulls for the strongest shot; pulling farther adds no power

    static inline Ref<GlobalGameManager> instance;

private:
    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;

    void RunClock();
    void RunTimeBar();
    void ShowHint() const;
    void roundTurnManager(Side next);
    Routine managePostShoot(Side shootBy);
    Routine managePostGoal(Side goalBy);
    Routine SlideBanner();
    Routine Chant();
    void PlaceAll(Side next, int secondFormation, float speed);
    Team& SecondTeam() const { return _isTwoPlayers ? *player2Team : *cpuTeam; }

    float gameTimer = 180, baseShootTime = 15, timeStepToAdvanceRound = 3; // seconds
    int goalLimit = 10; // the match ends when a side has more goals than this
    Point ballStartingPosition{0, -0.81f};

    Needed<Team> playerTeam, cpuTeam;
    Ref<Team> player2Team;
    Ref<BallManager> ball;
    Ref<PenaltyController> penalties; // only in a shoot-out
    Needed<Sprite> field;
    std::vector<SideDisplay> displays;
    Needed<Text> timeText;
    Needed<Object> goalPlane, gameStatusPlane, continueTournamentBtn, restartBtn;
    Needed<LeadingHand> hint; // shows how to pull a disc away from the ball, until the child has shot
    Needed<Image> statusTextureObject;
    // Five pictures that say who has won: the child, the computer, the first of two children, the second of two
    // children, nobody.
    std::vector<Picture> statusModes;
    Clip crowdBg, startWistle, finishWistle;
    std::vector<Clip> goalSfx, goalHappenedSfx, crowdChants;

    bool _isTwoPlayers = false;
    bool shootHappened = false; // true from a shot until the next turn begins
    Side _turn = Side::First;
    float _timeForShot = 1; // how much time is left for this shot: goes down from 1 to 0
    float timeCounter = 0;
    SideRecord _records[2];

    DESCRIBE(GlobalGameManager, Component, gameTimer, baseShootTime, timeStepToAdvanceRound, goalLimit, maxDistance,
             playerTeam, player2Team, cpuTeam, ball, penalties, field, displays, timeText, goalPlane, gameStatusPlane,
             continueTournamentBtn, restartBtn, hint, statusTextureObject, statusModes, crowdBg, startWistle,
             finishWistle, goalSfx, goalHappenedSfx, crowdChants)
};

inline GlobalGameManager& Match() { return *GlobalGameManager::instance; }

}
