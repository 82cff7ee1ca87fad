#pragma once
#include "shell/popups/shrinking_popup.h"

namespace engine {
class Image;
}

/// A button with one picture for on and another for off.
class CustomToggle final : public Component {
public:
    void SetStatus(bool value);
    void OnPressButton() { SetStatus(!isOn); }
    bool IsOn() const { return isOn; }

private:
    Ref<Image> _image;
    Picture _original;
    Picture _swapSprite;
    bool isOn = true;

    DESCRIBE(CustomToggle, Component, _image, _original, _swapSprite, isOn, SetStatus, OnPressButton)
};

/// One switch of a group of which only one is on.
class ToggleSwitch final : public Component {
public:
    void SetStatus(bool value);
    void OnPressButton();
    bool IsOn() const { return isOn; }

    bool isOn = false;

private:
    void ShowState(bool value);
    Ref<Object> _sel;
    Ref<Object> _unsel;
    std::vector<Ref<ToggleSwitch>> otherswitches;

    DESCRIBE(ToggleSwitch, Component, isOn, _sel, _unsel, otherswitches, SetStatus, OnPressButton)
};

/// Music, sounds, and how the child steers. Keeps the choices itself.
class SettingsPopup : public ShrinkingPopup {
public:
    void Show(Action onPressBack, bool isControllerEnabled = true);
    void Show(Action onPressBack, Action onPressjoystick, Action onPressTilt, Action onPressTouch,
              bool isControllerEnabled = true, bool _includejoystick = true, bool _includegyro = true,
              bool _includeTouch = true);

    void OnPressBack();
    void OnPressMusicButton(); // after the toggle has flipped
    void OnPressSoundButton();
    virtual void OnPressJoystick();
    virtual void OnPressGyro();
    virtual void OnPressTouch();

private:
    void ShowStatus();
    Ref<CustomToggle> _musicButton;
    Ref<CustomToggle> _soundButton;
    Ref<ToggleSwitch> _gyroButton;
    Ref<ToggleSwitch> _joystickButton;
    Ref<ToggleSwitch> _touchButton;
    Ref<Object> _bottomContainer;
    Action _onPressBack;
    Action _onPressjoystick;
    Action _onPressTilt;
    Action _onPressTouch;

    DESCRIBE(SettingsPopup, ShrinkingPopup, _musicButton, _soundButton, _gyroButton, _joystickButton, _touchButton,
             _bottomContainer, OnPressBack, OnPressMusicButton, OnPressSoundButton, OnPressJoystick, OnPressGyro,
             OnPressTouch)
};
