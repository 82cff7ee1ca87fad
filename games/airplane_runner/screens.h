#pragma once
#include "engine/motion/animation.h"
#include "engine/motion/animator.h"
#include "engine/scene/needed.h"
#include "games/host/base_game_behaviour.h"

namespace airplane_runner {

class AirPlaneGameSplash final : public Component {
    void OnStart() override;
    void OnPressStart();
    Needed<BaseGameBehaviour> _behaviour;
    Clip _clickSfx, _gameNameSfx;
    Needed<Animation> _aircraftAnimator;

    DESCRIBE(AirPlaneGameSplash, Component, _behaviour, _clickSfx, _gameNameSfx, _aircraftAnimator, OnPressStart)
};

/// The tutorial. It asks the child to tap twice, and the waiting plane hops at each tap.
class AirPlaneGameTutorial final : public Component {
public:
    void Show(Action finish);

private:
    void OnPressTutorialTap();
    Routine CheckTutorialOver();
    Needed<Animator> _animator;
    Action _finish;
    int _tapCount = 0;

    DESCRIBE(AirPlaneGameTutorial, Component, _animator, OnPressTutorialTap)
};

/// Lets the plane flap when the child presses anywhere on the screen, except on a button or popup.
class BtnJump final : public Component {
public:
    static constexpr int Order = -1; // runs before the plane looks for a press

private:
    void OnFrame() override;
    std::vector<Picture> _sprites; // the pictures for released and for pressed

    DESCRIBE(BtnJump, Component, _sprites)
};

/// Base of controls that show another picture for a moment when they are pressed.
class BtnCommon : public Component {
protected:
    void ChangeSpriteClick();
    void ChangeSpriteClick(Picture later);

private:
    Picture _spriteClick, _spriteOriginal;

    DESCRIBE(BtnCommon, Component, _spriteClick, _spriteOriginal)
};

}
