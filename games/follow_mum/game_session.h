#pragma once
#include "engine/scene/needed.h"
#include "games/follow_mum/flock.h"

namespace follow_mum {

/// Put this on the camera. It keeps mum and her young in view, and moves back when the distance between them grows.
class FamilyCamera final : public Component {
public:
    void Frame(Object& leader, Object& flock); // moves the camera at once to where it sees both

private:
    void OnLateFrame() override;
    Point3 Goal() const;

    float _distance = 12, _widening = 1.2f, _smoothTime = 0.5f;
    Ref<Object> _leader, _flock;
    Point3 _speed;

    DESCRIBE(FamilyCamera, Component, _distance, _widening, _smoothTime)
};

/// One game, turn by turn. In each turn mum hops ahead, and then her young have to follow. The game is over when no
/// young are left.
class GameSessionController final : public Component {
public:
    void Reset(); // creates a new family on new ground; the family waits there until StartNewSession is called
    void StartNewSession();
    void StopTurns();
    bool IsSessionOver() const { return _sessionOver; }
    Routine AutoInput(); // for tests: leads the young along the right way by itself

    // How difficult mum's routes are. These values rise as the child plays, and the next game goes on with them.
    int PlayerUnlockedMaxStep() const;
    float PlayerChangeDirRate() const;

    Event<> GameOver;
    Ref<LeaderController> leader;
    Ref<FlockController> flock;

private:
    void OnStart() override;
    void OnFrame() override;
    Routine PlayTurns();
    bool SendLeaderAhead();
    Routine FollowLeader();
    void RaiseDifficulty();

    Needed<FamilyCamera> _leaderCam;
    Needed<InputHandler> _inputHandler;
    Needed<EnvironmentManager> _environmentManager;
    Needed<Object> _container;
    Cell _leaderInitPosition{3, 5};
    int _pregeneratedChunk = 1, _initFlockCount = 4, _turnPerDifficulty = 4;
    int _initStepCount = 3, _maxStepCount = 15, _maxStepIncreasePerDifficulty = 1;
    float _initChangeDirRate = 0.3f, _maxChangeDirRate = 0.8f, _changeDirRateIncreasePerDifficulty = 0.1f;
    float _stepRandomPercentage = 0.2f;
    bool _sessionOver = false;
    Ref<Job> _turns;

    DESCRIBE(GameSessionController, Component, _leaderCam, _inputHandler, _environmentManager, _container,
             _leaderInitPosition, _pregeneratedChunk, _initFlockCount, _turnPerDifficulty, _initStepCount,
             _maxStepCount, _maxStepIncreasePerDifficulty, _initChangeDirRate, _maxChangeDirRate,
             _changeDirRateIncreasePerDifficulty, _stepRandomPercentage)
};

}
