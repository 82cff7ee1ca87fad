#pragma once
#include "engine/scene/needed.h"
#include "games/host/base_game_behaviour.h"
#include "games/host/screens/game_headers.h"

namespace airplane_runner {

class AirPlaneGameTutorial;

/// Shows the start screen, then the tutorial, then the flight. During the flight it creates rocks, enemies and pickups
/// at regular intervals.
class QSAirplaneGameBehaviour final : public BaseGameBehaviour {
public:
    const Picture& ScorePicture() const { return _scorePicture; }
    void StartGame();
    void StopGameTimeUp() override;
    void ShowScore(int score);
    void clearAllGeneratedObjects();
    void Finish(int best);
    void Restart();
    static float SpawnIntervalValue(int difficulty) { return difficulty == 0 ? 1.5f : difficulty == 1 ? 1 : 0.5f; }

private:
    void OnStart() override;
    void OnPhysicsStep() override;
    void SetUpGame();
    void FinishTutorial();
    void CountDownToPlay();
    void PopulateCommonUI();
    void CreateObstacle();
    void CreateEnemy();
    void CreateHealtAndPowerUp(Point place);
    void Scatter(const Object& pickup, Point place);

    Needed<Object> _rocks, _enemies, _coins, _healts, _powerUps; // originals to copy
    Needed<Object> _generated;                                   // the copies become its child objects
    Ref<Object> _rockDown;                                       // a marker; pickups appear a little to its right
    Ref<Object> _splash;
    Needed<AirPlaneGameTutorial> _tutorial;
    int _createCoinsAfterNObstacles = 30;

    int _countObstacles = 0;
    double _nextSpawn = 0;
    Ref<GameHeader> _gameHeader;

    DESCRIBE(QSAirplaneGameBehaviour, BaseGameBehaviour, _rocks, _enemies, _coins, _healts, _powerUps, _generated,
             _rockDown, _splash, _tutorial, _createCoinsAfterNObstacles, StartGame)
};

}
