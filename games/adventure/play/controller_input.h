#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/canvas.h"
#include "games/adventure/base/contract.h"

namespace adventure {

/// Reads the buttons on the screen and the keyboard, and tells the hero what to do while the game is being played.
class ControllerInput final : public Component {
public:
    static inline Ref<ControllerInput> Instance;
    static inline Event<Point> inputEvent; // the direction that the child presses
    static constexpr int Order = -20;      // runs before the hero

    void MoveLeft();
    void MoveRight();
    void StopMove();
    void FallDown();
    void Jump();
    void JumpOff();
    void RangeAttack(bool power);

    // Letting go of one arrow doesn't stop the hero while another one is held.
    void ReleaseLeft();
    void ReleaseRight();
    void ReleaseDown();
    void PressAnew(); // held buttons have no effect until they are pressed again

    void ShowController(bool show);
    void TurnJump(bool isOn) { _btnJump->SetShown(isOn); }
    void TurnRange(bool isOn) { _btnRange->SetShown(isOn); }

private:
    void OnCreate() override { Instance = this; }
    void OnEnable() override;
    void OnStart() override;
    void OnFrame() override;
    void ReadKeys();

    Needed<Object> PLATFORM, RUNNER, _btnJump, _btnRange;
    Needed<CanvasGroup> _canvasGroup;
    int _held = 0;             // -1 left, 1 right
    bool _isGoingDown = false; // true while the down button overrides the left and right buttons on the screen
    bool _keysRest = false;    // true: held keys have no effect until the next press of a key that moves the hero

    DESCRIBE(ControllerInput, Component, PLATFORM, RUNNER, _btnJump, _btnRange, _canvasGroup, MoveLeft, MoveRight,
             StopMove, FallDown, Jump, JumpOff, RangeAttack, ReleaseLeft, ReleaseRight, ReleaseDown)
};

}
