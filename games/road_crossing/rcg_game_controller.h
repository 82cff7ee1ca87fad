#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

namespace engine {
class Text;
}

namespace road_crossing {

class RCGGameBehaviour;
class RCGPlayer;

struct LaneKind {
    Ref<Object> _laneObject;
    int _laneChance = 1;
    float _laneWidth = 1;
    float _itemChance = 1;
    DESCRIBE_RECORD(LaneKind, _laneObject, _laneChance, _laneWidth, _itemChance)
};

struct RCGObjectDrop {
    Ref<Object> _droppedObject;
    int _dropChance = 1;
    DESCRIBE_RECORD(RCGObjectDrop, _droppedObject, _dropChance)
};

/// A power-up. It calls operations of RCGGameController by name, two when it starts and two when it ends.
struct RCGPowerup {
    std::string _startFunctionA = "SetScoreMultiplier", _startFunctionB = "SetScoreMultiplier";
    float _startParameterA = 2, _startParameterB = 2;
    std::string _endFunctionA = "SetScoreMultiplier", _endFunctionB = "SetScoreMultiplier";
    float _endParameterA = 1, _endParameterB = 1;
    float _duration = 10;
    Ref<Object> _icon; // its child object "FillAmount" shows the time left
    float _timeLeft = 0;
    DESCRIBE_RECORD(RCGPowerup, _startFunctionA, _startFunctionB, _startParameterA, _startParameterB, _endFunctionA,
                    _endFunctionB, _endParameterA, _endParameterB, _duration, _icon)
};

/// Runs one game: lays lanes ahead of the camera, and keeps score, lives and power-ups. Buttons, power-ups and things
/// on the road (RCGBlock) call its operations by name.
class RCGGameController final : public Component {
public:
    void MovePlayer(std::string_view direction);
    void ChangeScore(int change);
    Routine ChangeLives(int change);
    Routine ActivatePowerup(int index);
    void SetPlayerSpeed(float factor);
    void SetGameSpeed(float speed);
    void SetScoreMultiplier(int factor) { _scoreMultiplier = factor; }
    void SetHighScore(int score) { _highScore = score; }
    void ResetDeathLine();
    void Pause() { SetPaused(true); }
    void Unpause() { SetPaused(false); }

    // These two functions end the run after `delay` seconds. They do nothing if the run is already ending.
    Routine GameOver(float delay);
    Routine Victory(float delay);
    void EndRun(); // ends the run at once, without a popup, and adds the score to the game's coins

    int Score() const { return _score; }
    int Lives() const { return _lives; }
    bool IsGameOver() const { return _isGameOver; }
    RCGPlayer* Hopper() const; // returns the character, or the object that replaces it after a lost life

private:
    void OnStart() override;
    void OnFrame() override;
    void ChooseCharacter();
    void WarnOfVictorySettings() const;
    bool CanLayLane() const;
    void LayLane();
    void Drop();
    void ReadSwipes();
    void FollowHopper();
    void CreepUp();
    void BringBack();
    void StopPowerups();
    void SetPaused(bool isPaused);
    RCGPlayer& Character() const;

    Ref<RCGGameBehaviour> _behaviour;
    // One of these characters is chosen at random for each run. The last character in the list is never chosen, unless
    // it is the only one. This is intended, not an off-by-one error.
    std::vector<Ref<RCGPlayer>> _playerObjects;
    int _currentPlayer = 0;
    int _lives = 1;
    Ref<Text> _livesText;
    float _respawnTime = 1.2f;
    Ref<RCGPlayer> _respawnObject;
    Ref<Object> _cameraObject;

    Ref<Object> _moveButtonsObject;
    bool _swipeControls = false;
    float _swipeDistance = 10, _swipeTimeout = 1;
    Point _swipeStart;
    float _swipeTimeoutCount = 0;

    std::vector<RCGPowerup> _powerups;
    bool _stopPowerupsOnDeath = false;

    std::vector<LaneKind> _lanes, _lanesList;
    Ref<Object> _victoryLane;
    int _lanesToVictory = 0; // how many lanes come before _victoryLane; without a _victoryLane, the road has no end
    int _lanesCreated = 0;
    int _precreateLanes = 20;
    float _nextLanePosition = 1;
    std::vector<RCGObjectDrop> _objectDrops, _objectDropList;
    bool _dropInSequence = true;
    int _currentDrop = -1;
    int _objectDropOffset = 4;

    int _score = 0, _highScore = 0, _scoreMultiplier = 1;
    std::string _coinsPlayerPrefs = "Coins";
    float _gameSpeed = 1;
    int _levelUpEveryCoins = 5, _increaseCount = 0;

    // A line that slowly follows the character. If the line catches up, the character loses a life.
    Ref<Object> _deathLineObject;
    float _deathLineTargetPosX = 0;
    float _deathLineSpeed = 1, _deathLineSpeedIncrease = 1, _deathLineSpeedMax = 1.5f;

    Ref<Object> _gameCanvas, _pauseCanvas, _victoryCanvas;
    Clip _soundLevelUp, _soundGameOver, _soundVictory;
    bool _isPaused = false, _isEnding = false, _isGameOver = false;

    DESCRIBE(RCGGameController, Component, _behaviour, _playerObjects, _lives, _livesText, _respawnTime, _respawnObject,
             _cameraObject, _moveButtonsObject, _swipeControls, _swipeDistance, _swipeTimeout, _powerups,
             _stopPowerupsOnDeath, _lanes, _victoryLane, _lanesToVictory, _precreateLanes, _nextLanePosition,
             _objectDrops, _dropInSequence, _objectDropOffset, _coinsPlayerPrefs, _gameSpeed, _levelUpEveryCoins,
             _deathLineObject, _deathLineSpeed, _deathLineSpeedIncrease, _deathLineSpeedMax, _gameCanvas, _pauseCanvas,
             _victoryCanvas, _soundLevelUp, _soundGameOver, _soundVictory, MovePlayer, ChangeScore, ChangeLives,
             ActivatePowerup, SetPlayerSpeed, SetGameSpeed, SetScoreMultiplier, SetHighScore, ResetDeathLine, Pause,
             Unpause, GameOver, Victory)
};

}
