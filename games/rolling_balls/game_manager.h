#pragma once
#include "engine/scene/needed.h"
#include "engine/scene/pool.h"
#include "engine/sound/clip.h"
#include "games/host/store/game_constants.h"
#include "games/kit/meters.h"
#include "games/rolling_balls/framework.h"
#include "games/rolling_balls/maze.h"

namespace rolling_balls {

/// A mark that shows whether one maze of the level is active, completed or still to come.
class LevelNotch final : public Component {
public:
    Needed<Object> _active, _completed;
    DESCRIBE(LevelNotch, Component, _active, _completed)
};

/// Runs one game. The child plays level after level, and the points of all levels are added up.
class GameManager final : public Singleton<GameManager>, public ISaveable {
public:
    void StartLevel(int levelIndex, int objectIndex, int numSpheresToSpawn);
    void Clear();
    Object& ActiveMainLevelObject() const { return _mazes.at(size_t(_run.activeLevelObjIndex))->MainLevelObject(); }
    bool TakesInput() const { return _isLevelActive && !_isSliding; }
    void Knock(float speed); // plays the sound of a ball that has hit something at this speed

    struct Run {
        int activeLevelIndex = 0, activeLevelObjIndex = 0, numSpheresTotal = 0, numSpheresOut = 0, score = 0;
        int numLevelsLeftTillBallIncrease = 0;
        DESCRIBE_RECORD(Run, activeLevelIndex, activeLevelObjIndex, numSpheresTotal, numSpheresOut, score,
                        numLevelsLeftTillBallIncrease)
    };
    const Run& GetRun() const { return _run; }

    // With these functions, a SaveManager can store a run, and the child can continue the run later. So far, only tests
    // use them.
    std::string SaveId() const override { return "game"; }
    std::string Save() const override;
    bool LoadSave();

private:
    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void CreateLevelObjects(int activeObjectIndex);
    void SpawnSpheres(int count);
    void ReturnSpheres();
    Material* ColourOfBall(int number) const;
    void SetLevelNotches();
    void SetBallsLeftText();
    void OnSphereExitedLevel(Sphere& sphere);
    Routine ShowFloatingScoreIncText(Point3 place);
    Routine NextLevelObject();
    void ActiveLevelCompleted();
    void ShowResult();
    void Replay();
    void KeepLevel(int index);
    int LevelNumber() const { return _run.activeLevelIndex + 1; }

    std::vector<LevelInfo> _levelInfos;
    MazeSizes _sizes;
    float _rotationMultiplier = 1, _spaceBetweenLevelObjects = 30;
    int _startingBalls = 15, _numLevelsTillBallIncrease = 10, _numBallsToIncrease = 15, _maxNumBalls = 150;
    Needed<Object> _maze, _ball, _cylinder, _notch, _notchContainer;
    Ref<Object> _floatingScore, _floatingScoreContainer;
    Ref<Material> _wallMaterial;
    std::vector<Ref<Material>> _ballMaterials;
    Needed<Tally> _levelNumberText, _scoreText, _ballsLeftText;
    Ref<Object> _hint;      // a hand that shows how to turn the maze, for a child who is new or has stopped playing
    Needed<Object> _cheer;  // where confetti flies when a maze is empty
    Needed<Object> _carpet; // what the balls fall on
    Clip _knock;

    Run _run;
    Ref<Object> _levelContainer;
    std::vector<Ref<Maze>> _mazes;
    std::vector<Ref<Sphere>> _activeSpheres;
    Pool _balls, _floatingScores;
    bool _isLevelActive = false, _isSliding = false;
    std::optional<float> _lastFingerAngle;
    double _nextKnock = 0;

    DESCRIBE(GameManager, Singleton<GameManager>, _levelInfos, _sizes, _rotationMultiplier, _spaceBetweenLevelObjects,
             _startingBalls, _numLevelsTillBallIncrease, _numBallsToIncrease, _maxNumBalls, _maze, _ball, _cylinder,
             _notch, _notchContainer, _floatingScore, _floatingScoreContainer, _wallMaterial, _ballMaterials,
             _levelNumberText, _scoreText, _ballsLeftText, _hint, _cheer, _carpet, _knock)
};

}
