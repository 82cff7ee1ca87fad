#pragma once
#include "content/activity/game_controls.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
}

namespace words_games {

/// The two buttons that move the player to the left and to the right. Only one of them can be pressed at a time.
class ControlsButton final : public Component {
public:
    void OnLeftButtonDown() { Hold(-1); }
    void OnRightButtonDown() { Hold(1); }
    void OnButtonUp();

    Function<void(Point3)> OnAxisMove; // called in every frame while a button is pressed

private:
    void OnFrame() override;
    void Hold(float direction);
    Object& Held() const;

    Needed<Object> _rightButton, _leftButton;
    float _pressedScale = 0.5f;
    float _scalingTime = 0.5f;
    float _direction = 0; // -1: left, 1: right, 0: no button is pressed

    DESCRIBE(ControlsButton, Component, _rightButton, _leftButton, _pressedScale, _scalingTime, OnLeftButtonDown,
             OnRightButtonDown, OnButtonUp)
};

/// The control panel of one world (sea, space or safari). It has a button with which the child shoots. In the safari,
/// the child holds this button and then releases it; in the other worlds, the child taps it. After a shot, the button
/// is disabled for a moment.
class GameControlsUI final : public GameControls {
public:
    void OnShotButtonPressed();
    void OnShotButtonPointerDown();
    void OnShotButtonPointerUp();

    Action OnShotButtonClick, OnShotButtonPointerDownEvent, OnShotButtonPointerUpEvent;
    Needed<ControlsButton> _controlsButton;

private:
    void RestFor(float seconds);

    Needed<Button> _shotButton;
    Needed<Object> _shotButtonIcon;
    float _punchScaling = 0.5f;
    bool _isMouseDown = false;

    DESCRIBE(GameControlsUI, GameControls, _shotButton, _shotButtonIcon, _punchScaling, _controlsButton,
             OnShotButtonPressed, OnShotButtonPointerDown, OnShotButtonPointerUp)
};

}
