#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/devices/joystick.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "games/coin_frenzy/player.h"
#include "games/host/game_adapter.h"
#include <cmath>

namespace CoinFrenzyGame {

struct Level {
    int scoreToNextLevel = 200;

    DESCRIBE_RECORD(Level, scoreToNextLevel)
};

struct Spawn {
    Ref<Object> spawnObject;
    int spawnChance = 1; // with 2, the object appears twice as often as with 1

    DESCRIBE_RECORD(Spawn, spawnObject, spawnChance)
};

/// A power-up. It calls one function of CFGGameController when it begins (startFunction), and one when its time is over
/// (endFunction).
struct Powerup {
    std::string startFunction = "SetScoreMultiplier";
    float startParameter = 2;
    float duration = 10;
    std::string endFunction = "SetScoreMultiplier";
    float endParameter = 1;
    Ref<Image> icon; // its fill shows the time left
    float _left = 0;

    DESCRIBE_RECORD(Powerup, startFunction, startParameter, duration, endFunction, endParameter, icon)
};

/// Runs a game: tutorial, countdown, items and enemies, score and levels, power-ups, and the end. Items and enemies can
/// call the functions that are listed in DESCRIBE, by their names.
class CFGGameController final : public GameAdapter {
public:
    void StartGame();
    void ChangeScore(int amount);
    void SetScoreMultiplier(int multiplier) { scoreMultiplier = float(multiplier); }
    void SetSpeedMultiplier(float multiplier) { TellPlayer("SetSpeedMultiplier", multiplier); }
    void RescalePlayer(float scale) { TellPlayer("Rescale", scale); }
    void ToggleImmortal() { TellPlayer("ToggleImmortal"); }
    void ToggleKiller() { TellPlayer("ToggleKiller"); }
    void SetGiant(float scale);
    Routine ActivatePowerup(int index); // if it is active already, its time starts again
    void IncreaseDifficulty() { ++_enemyLimit; }
    void DecrementEnemyCount();
    void LevelUp();
    Routine GameOver(float delay);
    void Pause(bool showMenu);
    void Unpause();

    GameResult Result() const override { return {int(std::ceil(scoreCount))}; }
    void OnClickSetting() override;
    void StopGameTimeUp() override;

    float score = 0;
    int currentLevel = 0;
    Limits gameAreaLimits;

private:
    void OnStart() override;
    void OnFrame() override;
    int HeaderScore() const override { return _isRunning ? Result()._coins : InputParameters()._coinsCollected; }
    void LeaveFromPlay() override { GameQuit(); }
    void TellPlayer(std::string_view operation, float value = 0);

    // Steering and the tutorial; defined in steering.cpp.
    void SetControlMode(UserControlMode mode);
    void Steer();
    void FollowKeysOrFinger();
    Routine Teach();

    Routine Begin();
    void SetUpRun();
    void StartSpawning();
    Routine Repeat(int leastSeconds, int belowSeconds, Action spawn);
    Object* SpawnOneOf(const std::vector<Spawn>& table);
    void SpawnEnemy();
    void UpdateScore();

    Needed<Joystick> _joyStick;
    Needed<Object> _hintObject, _splashObject, _playObject;
    float _tutorialDelayTime = 3;
    float topLimit = 6, bottomLimit = -3, sideMargin = 0.5f;
    Ref<CFGPlayer> playerObject;
    Needed<Object> startPosition;
    std::vector<Level> levels;
    std::vector<Spawn> enemies, items;
    std::vector<Powerup> powerups;
    float startDelay = 1;
    Ref<Slider> progressCanvas;
    Ref<Object> levelUpCanvas;
    Clip soundLevelUp, soundGameOver, _backgroundMusic, _clickSfx;

    UserControlMode _userControlMode = UserControlMode::Touch;
    Point3 targetPosition;
    int enemyCount = 0, _enemyLimit = 3;
    Ref<Job> _risingLimit;
    float scoreCount = 0; // the score that the child sees; after each gain it counts up to `score`
    float scoreMultiplier = 1;
    bool _isRunning = false, isGameOver = false;

    DESCRIBE(CFGGameController, GameAdapter, _joyStick, _hintObject, _splashObject, _playObject, _tutorialDelayTime,
             topLimit, bottomLimit, sideMargin, playerObject, startPosition, levels, enemies, items, powerups,
             startDelay, progressCanvas, levelUpCanvas, soundLevelUp, soundGameOver, _backgroundMusic, _clickSfx,
             StartGame, ChangeScore, SetScoreMultiplier, SetSpeedMultiplier, RescalePlayer, ToggleImmortal,
             ToggleKiller, SetGiant, ActivatePowerup, IncreaseDifficulty, DecrementEnemyCount, LevelUp, GameOver, Pause,
             Unpause)
};

}
