#pragma once
#include "content/activity/game_controls.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
}

namespace words_games {

/// The buttons for left and right, of which one can be held at a time.
class ControlsButton final : public Component {
public:
    void OnLeftButtonDown() { Hold(-1); }
    void OnRightButtonDown() { Hold(1); }
    void OnButtonUp();

    Function<void(Point3)> OnAxisMove; // called every frame while a button is held

private:
    void OnFrame() override;
    void Hold(float direction);
    Object& Held() const;

    Needed<Object> _rightButton, _leftButton;
    float _pressedScale = 0.5f;
    float _scalingTime = 0.5f;
    float _direction = 0; // 0: none is held

    DESCRIBE(ControlsButton, Component, _rightButton, _leftButton, _pressedScale, _scalingTime, OnLeftButtonDown,
             OnRightButtonDown, OnButtonUp)
};

/// The control panel of one world (sea, space or safari). Depending on the world, its shot button is tapped, or pressed
/// and released; then it is disabled for a moment.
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
