#pragma once
#include "content/activity/game_controls.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
}

namespace words_games {

/// Left and right; one is held at a time.
class ControlsButton final : public Component {
public:
    void OnLeftButtonDown() { Hold(-1); }
    void OnRightButtonDown() { Hold(1); }
    void OnButtonUp();

    Function<void(Point3)> OnAxisMove; // each frame while one is held

private:
    void OnFrame() override;
    void Hold(float direction);
    Object& Held() const;

    Needed<Object> _rightButton, _leftButton;
    float _pressedScale = 0.5f;
    float _scalingTime = 0.5f;
    float _direction = 0; // none is held

    DESCRIBE(ControlsButton, Component, _rightButton, _leftButton, _pressedScale, _scalingTime, OnLeftButtonDown,
             OnRightButtonDown, OnButtonUp)
};

/// The panel of one world. Its shot button is either tapped, or pressed and let go; then it rests a moment.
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
