#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

namespace engine {
class Button;
}

namespace GameKit {

/// Plays one of its sounds, chosen at random, when it starts.
class SoundPlayer final : public Component {
public:
    void PlaySound(int index);

private:
    void OnStart() override;
    std::vector<Clip> _audioList;
    bool _playOnStart = true;
    float _playDelay = 0;
    Name _soundSourceTag; // tag of the object whose Speaker plays the sounds; if empty, GameAudio() plays them

    DESCRIBE(SoundPlayer, Component, _audioList, _playOnStart, _playDelay, _soundSourceTag, PlaySound)
};

/// Put this on the same object as a Button. While the button is held, the function _functionName of _functionTarget is
/// called in every frame. There are no calls while game time is stopped.
class ButtonFunction final : public Component {
public:
    void ExecuteFunction();

private:
    void OnFrame() override;
    Ref<Object> _functionTarget;
    std::string _functionName, _functionParameter;
    Clip _soundClick;

    DESCRIBE(ButtonFunction, Component, _functionTarget, _functionName, _functionParameter, _soundClick,
             ExecuteFunction)
};

/// Each call of ExecuteMouseDown calls a function of another object by its name, and passes it a number.
class PressFunction final : public Component {
public:
    void ExecuteMouseDown();

private:
    Ref<Object> _targetObject; // if empty, the first object with _targetTag is used
    Name _targetTag = "GameController";
    std::string _mouseDownFunction = "ChangeLane";
    int _parameter = 0;

    DESCRIBE(PressFunction, Component, _targetObject, _targetTag, _mouseDownFunction, _parameter, ExecuteMouseDown)
};

/// While this object is shown, the enter key presses the button.
class SelectButton final : public Component {
    void OnFrame() override;
    Ref<Button> _selectedButton;

    DESCRIBE(SelectButton, Component, _selectedButton)
};

/// All three functions show an effect, play a sound and end a pause of the game. LoadURL also opens the web page
/// _urlName, after _loadDelay seconds. LoadLevel and RestartLevel load nothing, in spite of their names: to restart a
/// game, use HostButtons.
class LevelLoader final : public Component {
public:
    void LoadLevel();
    void RestartLevel() { LoadLevel(); }
    void LoadURL();

private:
    Ref<Object> _transitionEffect;
    Clip _soundLoad;
    float _loadDelay = 1;
    std::string _urlName;

    DESCRIBE(LevelLoader, Component, _transitionEffect, _soundLoad, _loadDelay, _urlName, LoadLevel, RestartLevel,
             LoadURL)
};

/// Keeps its object, usually the music, when the scene changes. If another object already has the tag _musicTag, this
/// component destroys its own object instead.
class GlobalMusic final : public Component {
    void OnCreate() override;
    Name _musicTag = "Music";

    DESCRIBE(GlobalMusic, Component, _musicTag)
};

/// Stops game time. Resume() lets it go on at the speed that it had before.
class TimePause final : public Component {
public:
    void Pause();
    void Resume() { Time::Scale = _prevTimeScale; }

private:
    void OnStart() override;
    float _prevTimeScale = 1;
    bool _pauseOnStart = true;

    DESCRIBE(TimePause, Component, _pauseOnStart, Pause, Resume)
};

}
