#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/canvas.h"
#include "games/adventure/base/contract.h"

namespace adventure {

/// Pad and keys. They reach the hero only while the game is being played.
class ControllerInput final : public Component {
public:
    static inline Ref<ControllerInput> Instance;
    static inline Event<Point> inputEvent; // the direction asked for
    static constexpr int Order = -20;      // before the hero

    void MoveLeft();
    void MoveRight();
    void StopMove();
    void FallDown();
    void Jump();
    void JumpOff();
    void RangeAttack(bool power);

    // A thumb that leaves one arrow doesn't stop what another one holds.
    void ReleaseLeft();
    void ReleaseRight();
    void ReleaseDown();
    void PressAnew(); // what is held now doesn't count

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
    bool _isGoingDown = false; // meanwhile the held arrow waits
    bool _keysRest = false;    // until one is pressed anew

    DESCRIBE(ControllerInput, Component, PLATFORM, RUNNER, _btnJump, _btnRange, _canvasGroup, MoveLeft, MoveRight,
             StopMove, FallDown, Jump, JumpOff, RangeAttack, ReleaseLeft, ReleaseRight, ReleaseDown)
};

}
