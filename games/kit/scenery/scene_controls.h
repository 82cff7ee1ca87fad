#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

namespace engine {
class Button;
}

namespace GameKit {

/// One of its sounds, when it is made.
class SoundPlayer final : public Component {
public:
    void PlaySound(int index);

private:
    void OnStart() override;
    std::vector<Clip> _audioList;
    bool _playOnStart = true;
    float _playDelay = 0;
    Name _soundSourceTag; // of an object with a Speaker; none: the game's first channel

    DESCRIBE(SoundPlayer, Component, _audioList, _playOnStart, _playDelay, _soundSourceTag, PlaySound)
};

/// Beside a Button: calls an operation by its name in every frame in which the button is held and time runs.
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

/// Calls an operation by its name with a number, once for each ExecuteMouseDown.
class PressFunction final : public Component {
public:
    void ExecuteMouseDown();

private:
    Ref<Object> _targetObject; // none: the first with the tag
    Name _targetTag = "GameController";
    std::string _mouseDownFunction = "ChangeLane";
    int _parameter = 0;

    DESCRIBE(PressFunction, Component, _targetObject, _targetTag, _mouseDownFunction, _parameter, ExecuteMouseDown)
};

/// While this shows, the enter key presses its button.
class SelectButton final : public Component {
    void OnFrame() override;
    Ref<Button> _selectedButton;

    DESCRIBE(SelectButton, Component, _selectedButton)
};

/// Leads to a page of the web, after its effect and sound. Without an address these are all that comes.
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

/// Of all that have one tag, the first stays.
class GlobalMusic final : public Component {
    void OnCreate() override;
    Name _musicTag = "Music";

    DESCRIBE(GlobalMusic, Component, _musicTag)
};

/// Stops game time, and lets it go on as fast as it was.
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
