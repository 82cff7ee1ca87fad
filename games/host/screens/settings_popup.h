#pragma once
#include "engine/scene/needed.h"
#include "shell/popups/shrinking_popup.h"

/// A button that switches something on and off. It shows one picture for "on", and another one for "off".
class CustomToggle : public Component {
public:
    void SetStatus(bool value);
    virtual void OnPressButton() { SetStatus(!isOn); }
    bool IsOn() const { return isOn; }

    bool isOn = true;

private:
    Needed<Object> _original; // shown when it is on
    Needed<Object> _swapSprite;

    DESCRIBE(CustomToggle, Component, isOn, _original, _swapSprite, SetStatus, OnPressButton)
};

/// A toggle in a group in which only one toggle is on.
class ToggleSwitch final : public CustomToggle {
public:
    void OnPressButton() override;

private:
    std::vector<Ref<ToggleSwitch>> otherswitches;

    DESCRIBE(ToggleSwitch, CustomToggle, otherswitches)
};

/// Lets the child set music, sounds, and how to steer. The popup stores the choices itself.
class SettingsPopup : public ShrinkingPopup {
public:
    void Show(Action onPressBack, bool isControllerEnabled = true);
    void Show(Action onPressBack, Action onPressjoystick, Action onPressTilt, Action onPressTouch,
              bool isControllerEnabled = true, bool _includejoystick = true, bool _includegyro = true,
              bool _includeTouch = true);

    void OnPressBack();
    void OnPressMusicButton(); // call it after the toggle has flipped
    void OnPressSoundButton();
    virtual void OnPressJoystick();
    virtual void OnPressGyro();
    virtual void OnPressTouch();

private:
    void ShowStatus();
    Needed<CustomToggle> _musicButton;
    Needed<CustomToggle> _soundButton;
    Needed<ToggleSwitch> _gyroButton;
    Needed<ToggleSwitch> _joystickButton;
    Needed<ToggleSwitch> _touchButton;
    Needed<Object> _bottomContainer;
    Action _onPressBack;
    Action _onPressjoystick;
    Action _onPressTilt;
    Action _onPressTouch;

    DESCRIBE(SettingsPopup, ShrinkingPopup, _musicButton, _soundButton, _gyroButton, _joystickButton, _touchButton,
             _bottomContainer, OnPressBack, OnPressMusicButton, OnPressSoundButton, OnPressJoystick, OnPressGyro,
             OnPressTouch)
};
