#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

class MiniGameTutorialManager;
namespace engine {
class Particles;
class Text;
}

namespace speeder_run {

class SRGPlayer;

struct Spawn {
    Ref<Object> _spawnObject;
    int _spawnChance = 1;
    DESCRIBE_RECORD(Spawn, _spawnObject, _spawnChance)
};

/// Shows a text on the banner, and plays the recording of this text. The first time, it takes the first text in the
/// list. After that, it takes a random text.
class SRGRandomText final : public Component {
public:
    void LevelUpEffect();

private:
    std::vector<std::string> _textList;
    std::vector<Clip> _audioclips;
    bool _first = true;

    DESCRIBE(SRGRandomText, Component, _textList, _audioclips)
};

/// Runs one game. The glider and the camera are on a "rig". This component turns the rig around the tube's axis, moves
/// it forward, and adds new sections of the tube ahead. When the glider touches an item (SRGBlock), a function of this
/// component is called, such as ChangeScore. The item's data file names the function.
class SRGGameController final : public Component {
public:
    void ChangeScore(int change);
    void LevelUp();
    void LevelUpEffect();
    void ActivateShield(float seconds);
    void ActivateSlowmotion(float seconds);
    Routine GameOver(float delay);
    void Continue(); // after a crash, the glider flies on from a little further back
    void Pause(bool showMenu);
    void Unpause() { Time::Scale = 1; }

    int Score() const { return _score; }
    float Gap() const; // the distance between two sections at the present speed
    bool IsGameOver() const { return _isGameOver; }
    Object& Rig() const { return *_playerController; }

private:
    void OnCreate() override;
    void OnFrame() override;
    void UpdateLevel();
    void ShowScore();
    void Steer();
    void ShowSteering();
    void Fly();
    void LaySection();

    Needed<Object> _playerObject;     // copied to the child object "StartPosition" of the rig
    Needed<Object> _playerController; // the rig, which moves along the tube's axis
    Ref<SRGPlayer> _player;
    Ref<Object> _tubeObject;
    bool _rotateCamera = false;

    float _moveSpeed = 0, _targetSpeed = 5, _speedIncrease = 3;
    Ref<Particles> _highSpeedEffect;
    float _highSpeedAt = 40;

    // At full steering, the rig turns by _rotateSpeed degrees a second, and the glider tilts by _tiltRange degrees.
    float _rotateSpeed = 50, _tiltRange = 30;
    float _touchSensitivity = 1;
    bool _stiffKeyboardInput = false;
    float _rotateDirection = 0; // -1 left, 1 right
    bool _usingGamepad = false;
    Ref<MiniGameTutorialManager> _tutorial;
    Ref<Object> _lHint, _rHint;

    std::vector<Spawn> _sections, _sectionsList;
    float _sectionGap = 10, _gapToSpeedRatio = 0.5f, _minimumGap = 10;
    float _sectionPosition = 20;

    Ref<Text> _levelText, _scoreText;
    int _score = 0, _scoreChanges = 0;
    float _scoreCount = 0; // the shown score, which catches up with the real one
    int _currentLevel = 0, _scoreToLevelUp = 500, _levelUpCount = 0;
    Ref<Object> _levelUpCanvas;
    Ref<SRGRandomText> _srgtext;
    bool _isGameOver = false;

    DESCRIBE(SRGGameController, Component, _playerObject, _playerController, _tubeObject, _rotateCamera, _moveSpeed,
             _targetSpeed, _speedIncrease, _highSpeedEffect, _highSpeedAt, _rotateSpeed, _tiltRange, _touchSensitivity,
             _stiffKeyboardInput, _tutorial, _lHint, _rHint, _sections, _sectionGap, _gapToSpeedRatio, _minimumGap,
             _sectionPosition, _levelText, _scoreText, _scoreToLevelUp, _levelUpCanvas, _srgtext, ChangeScore, LevelUp,
             ActivateShield, ActivateSlowmotion, GameOver, Continue, Pause, Unpause)
};

}
