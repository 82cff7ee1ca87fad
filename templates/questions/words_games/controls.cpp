#include "templates/questions/words_games/controls.h"
#include "engine/motion/tween.h"
#include "engine/ui/button.h"

namespace words_games {

COMPONENT(ControlsButton);
COMPONENT(GameControlsUI);

Object& ControlsButton::Held() const { return _direction < 0 ? *_leftButton : *_rightButton; }

void ControlsButton::Hold(float direction)
{
    if (_direction != 0)
        return;
    _direction = direction;
    Tween::ScaleTo(Held(), _pressedScale, _scalingTime);
}

void ControlsButton::OnButtonUp()
{
    Tween::ScaleTo(Held(), 1, _scalingTime);
    _direction = 0;
}

void ControlsButton::OnFrame()
{
    if (_direction != 0 && OnAxisMove)
        OnAxisMove({_direction, 0, 0});
}

// ---- the shot button ----

void GameControlsUI::RestFor(float seconds)
{
    _shotButton->SetUsable(false);
    After(seconds, [this] { _shotButton->SetUsable(true); });
}

void GameControlsUI::OnShotButtonPressed()
{
    Tween::Punch(*_shotButtonIcon, -_punchScaling, 0.5f, 1, 1);
    if (OnShotButtonClick)
        OnShotButtonClick();
    RestFor(1);
}

void GameControlsUI::OnShotButtonPointerDown()
{
    if (_isMouseDown || !_shotButton->IsUsable())
        return;
    _isMouseDown = true;
    _shotButton->SetUsable(false);
    _shotButtonIcon->SetScale(0.9f);
    if (OnShotButtonPointerDownEvent)
        OnShotButtonPointerDownEvent();
}

void GameControlsUI::OnShotButtonPointerUp()
{
    if (!_isMouseDown)
        return;
    _isMouseDown = false;
    _shotButtonIcon->SetScale(1);
    if (OnShotButtonPointerUpEvent)
        OnShotButtonPointerUpEvent();
    RestFor(1.6f);
}

}
