#pragma once
#include "engine/scene/needed.h"
#include "games/host/game_adapter.h"
#include "games/kit/sound_manager.h"
#include "games/memory_training/check_hit.h"

namespace MemoryTrainingGame {

/// Connects the game with the app around it, on the splash screen and during play. Reports the child's best score to
/// the school, and shows the present score at the top of the screen.
class Memory_Splash final : public GameAdapter {
public:
    GameResult Result() const override;

private:
    void OnStart() override;
    int HeaderScore() const override;
    void LeaveFromSplash() override { GameFinish(Result()._coins, InputParameters()._currentLevel); }

    DESCRIBE(Memory_Splash, GameAdapter)
};

class SoundManager final : public GameKit::SoundManager {
public:
    Sound coin, gameOver, correct, levelComplete, wrong, newBest;

    DESCRIBE(SoundManager, GameKit::SoundManager, coin, gameOver, correct, levelComplete, wrong, newBest)
};

enum class GameState { Prepare, Playing, GameOver };

/// Begins and ends a game, and holds all values that can be tuned.
class Memory_GameManager final : public Singleton<Memory_GameManager> {
public:
    void StartGame();
    void GameOver();
    Routine RestartGame(float delay);
    GameState State() const { return _state; }
    SoundManager& Sounds() const { return *Get<SoundManager>(); }

    Event<GameState, GameState> GameStateChanged; // raised with the new state, and the old one
    int GameCount = 0;                            // how many games the child has finished

    float gridEdgeSize = 420, space = 10;
    float resetLevel = 0.4f;          // seconds from the last tap of a turn until the tiles close
    float instantiateObjectAfter = 1; // seconds from the last tap of a turn until the grid grows
    float disappearTime = 0.8f;       // seconds for the whole slide of the tiles: out of the screen and back in
    float appearAfter = 0.8f;         // seconds from the end of the slide until the tiles open
    float changePicAfter = 0.8f;      // how many seconds the tiles stay open
    int maxScore = 100;               // after a game, a ring shows the score; this many points fill the ring
    bool showRemainedTilesCount = true;
    Picture defaultSprite, openedSprite;
    Colour defaultSpriteColor, openedSpriteColor, wrongSelectionColor{1, 0, 0, 1};
    Needed<CheckHit> checkHit;

private:
    void OnStart() override;
    void SetState(GameState state);

    int targetFrameRate = 30;
    GameState _state = GameState::Prepare;

    DESCRIBE(Memory_GameManager, Singleton<Memory_GameManager>, targetFrameRate, gridEdgeSize, space, resetLevel,
             instantiateObjectAfter, disappearTime, appearAfter, changePicAfter, maxScore, showRemainedTilesCount,
             defaultSprite, openedSprite, defaultSpriteColor, openedSpriteColor, wrongSelectionColor, checkHit,
             StartGame, GameOver, RestartGame)
};

inline Memory_GameManager& Manager() { return *Memory_GameManager::instance(); }

}
