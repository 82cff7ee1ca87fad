#pragma once
#include "engine/scene/needed.h"
#include "games/follow_mum/flock.h"

namespace follow_mum {

/// Part of the camera. Keeps mum and her young in view, and moves back as they get farther apart.
class FamilyCamera final : public Component {
public:
    void Frame(Object& leader, Object& flock); // jumps to where both are in view

private:
    void OnLateFrame() override;
    Point3 Goal() const;

    float _distance = 12, _widening = 1.2f, _smoothTime = 0.5f;
    Ref<Object> _leader, _flock;
    Point3 _speed;

    DESCRIBE(FamilyCamera, Component, _distance, _widening, _smoothTime)
};

/// One game, turn by turn: mum goes ahead, the young follow, until none is left.
class GameSessionController final : public Component {
public:
    void Reset(); // a new family on new ground, which waits for StartNewSession
    void StartNewSession();
    void StopTurns();
    bool IsSessionOver() const { return _sessionOver; }
    Routine AutoInput(); // leads the young without the child, for tests

    // These rise with play, and stay for the next game.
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
