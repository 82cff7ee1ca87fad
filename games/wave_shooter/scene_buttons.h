#pragma once
#include "engine/sound/speaker.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"

namespace wave_shooter {

/// Calls an operation by name, when its object's button or a key is pressed.
class SASButtonFunction final : public Component {
public:
    void ExecuteFunction();

private:
    void OnFrame() override;
    std::string _buttonName;     // the key on the keyboard: a letter or digit
    Ref<Object> _functionTarget; // the object that has the operation; if null, the running stage's SASGameController
    std::string _functionName;
    float _functionParameter = 0;
    Clip _soundClick;

    DESCRIBE(SASButtonFunction, Component, _buttonName, _functionTarget, _functionName, _functionParameter, _soundClick,
             ExecuteFunction)
};

/// A component for a button that leaves a paused stage, for example to start again. A click ends the pause, and can
/// delete the stage's progress. Despite the name, this class loads nothing: a data file connects the event `_done` to
/// the operation that opens the next screen.
class SASButtonLoadLevel final : public Component, public HearsClick {
public:
    void loadEndless();
    void ClearProgress() const;
    void HearClick(const PointerEvent&) override { loadEndless(); }

private:
    std::string _levelName; // the stage whose progress is deleted; empty: the running stage
    float _delay = 0.5f;
    Clip _soundClick;
    bool _clearProgress = false;
    Event<> _done;

    DESCRIBE(SASButtonLoadLevel, Component, _levelName, _delay, _soundClick, _clearProgress, _done, loadEndless)
};

struct SoundState {
    float _soundVolume = 1;
    Picture _soundSprite;
    DESCRIBE_RECORD(SoundState, _soundVolume, _soundSprite)
};

/// Changes the volume of one speaker with each tap, and remembers the last volume.
class SASToggleSound final : public Component, public HearsClick {
public:
    void ToggleSound();
    void SetSound();
    void StartSound();
    void HearClick(const PointerEvent&) override;

private:
    void OnCreate() override;
    Ref<Speaker> _soundObject;
    std::string _playerPref = "MusicVolume";
    std::vector<SoundState> _soundStates;
    int _currentState = 0;
    Clip _soundClick;

    DESCRIBE(SASToggleSound, Component, _soundObject, _playerPref, _soundStates, _currentState, _soundClick,
             ToggleSound, SetSound, StartSound)
};

/// Lets the child use a menu with the keyboard: the arrow keys go from button to button, and Enter presses the button.
class SASButtonMenu final : public Component {
public:
    void GetInFocus() { _isInFocus = true; }
    void GetOutOfFocus() { _isInFocus = false; }

private:
    void OnStart() override;
    void OnFrame() override;
    void Select(int button);
    bool _isInFocus = false;
    std::vector<Ref<Object>> _menuButtons;
    int _currentButton = 0;
    Colour _selectColor;
    // The shortest time from one button to the next, in an unusual unit: a value of 3 means one second.
    float _buttonDelay = 0.5f;
    bool _loopMenu = false;
    Colour _defaultColor;
    float _buttonDelayCount = 0;

    DESCRIBE(SASButtonMenu, Component, _isInFocus, _menuButtons, _currentButton, _selectColor, _buttonDelay, _loopMenu,
             GetInFocus, GetOutOfFocus)
};

}
