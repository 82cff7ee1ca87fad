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

/// What courses are built from.
class ObstacleManager final : public Component {
public:
    Object* Build(const ObstacleData& piece, Object& parent, Point3 offset = {}) const; // none: no such template
    std::vector<Ref<Object>> obstacles;
    DESCRIBE(ObstacleManager, Component, obstacles)
};

/// One course after the other, for as long as the ball finds the hole.
class BilliardGolf_GameManager final : public Component {
public:
    void PlayGame() { StartWithPrepare(); }
    void RestartGame(float delay); // on the course that was lost
    void Finish(bool win);
    void CreateLevel(const LevelData& level); // beside the last one
    Shot WinningShot() const;                 // on this course

    GameState GetGameState() const { return _gameState; }
    void SetGameState(GameState state);
    PlayerController* Ball() const { return playerController.Get(); }
    SoundManager& Sounds() const { return *_sounds; }
    CameraController& View() const { return *_view; }

    static inline Ref<BilliardGolf_GameManager> Instance;
    Event<GameState, GameState> GameStateChanged; // the new one, the old one
    Event<bool> e_GameFinished;                   // is it won?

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
    Point3 offset{20, 0, 0}; // between two courses
    Needed<SoundManager> _sounds;
    Needed<CameraController> _view;
    std::vector<Ref<Object>> _beside; // what floats around the first course, and around the second

    GameState _gameState = GameState::Prepare;
    std::vector<LevelData> cachedLevelData;
    std::vector<Shot> _winningShots;
    Ref<PlayerController> playerController;
    Ref<Object> hole;
    Ref<Object> newBox; // the pieces of this course
    int gameCount = 0;  // courses built

    DESCRIBE(BilliardGolf_GameManager, Component, playerPrefab, holePrefab, obstacleManager, gameMode, targetFrameRate,
             offset, _sounds, _view, _beside)
};

}
