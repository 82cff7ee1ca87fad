#pragma once
#include "camera_controller.h"
#include "engine/scene/needed.h"
#include "level_data.h"
#include "sound_manager.h"

namespace BilliardGolf {

class PlayerController;

enum class GameState { Initialize, Prepare, Playing, Paused, PreFinish, GameOver };

enum class GameMode { LevelEditor, Real };
DESCRIBE_ENUM(GameMode, LevelEditor, Real)

/// Builds the pieces of a course. `obstacles` has the originals that are copied.
class ObstacleManager final : public Component {
public:
    Object* Build(const ObstacleData& piece, Object& parent, Point3 offset = {}) const; // null: no obstacle has this id
    std::vector<Ref<Object>> obstacles;
    DESCRIBE(ObstacleManager, Component, obstacles)
};

/// Plays one course after the other, until the ball misses the hole.
class BilliardGolf_GameManager final : public Component {
public:
    void PlayGame() { StartWithPrepare(); }
    void RestartGame(float delay); // begins again with the course that was lost
    void Finish(bool win);
    void CreateLevel(const LevelData& level); // builds the course beside the previous one
    Shot WinningShot() const;                 // a shot that wins on this course

    GameState GetGameState() const { return _gameState; }
    void SetGameState(GameState state);
    PlayerController* Ball() const { return playerController.Get(); }
    SoundManager& Sounds() const { return *_sounds; }
    CameraController& View() const { return *_view; }

    static inline Ref<BilliardGolf_GameManager> Instance;
    Event<GameState, GameState> GameStateChanged; // raised with the new state and the old one
    Event<bool> e_GameFinished;                   // raised with true if the course was won

    Needed<Object> playerPrefab, holePrefab;
    Needed<ObstacleManager> obstacleManager;

private:
    void OnCreate() override { Instance = this; }
    void OnStart() override;
    void InitializeGame();
    void StartWithPrepare();
    Routine GoToNextLevel();

    GameMode gameMode = GameMode::Real;
    int targetFrameRate = 30;
    Point3 offset{20, 0, 0}; // from one course to the next
    Needed<SoundManager> _sounds;
    Needed<CameraController> _view;
    /// Two objects with scenery: the first is at `offset`, and the second is at 0. Courses are built at these two
    /// places in turn, so that the camera can move from the old course to the new one.
    std::vector<Ref<Object>> _beside;

    GameState _gameState = GameState::Prepare;
    std::vector<LevelData> cachedLevelData;
    std::vector<Shot> _winningShots;
    Ref<PlayerController> playerController;
    Ref<Object> hole;
    Ref<Object> newBox; // parent of this course's pieces
    int gameCount = 0;  // courses built so far

    DESCRIBE(BilliardGolf_GameManager, Component, playerPrefab, holePrefab, obstacleManager, gameMode, targetFrameRate,
             offset, _sounds, _view, _beside)
};

}
