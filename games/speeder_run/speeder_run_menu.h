#pragma once
#include "engine/scene/needed.h"
#include "games/host/controls/mini_game_tutorial_manager.h"
#include "games/host/game_launcher.h"

namespace speeder_run {

class SpeederRunMenu final : public GameLauncher {
public:
    void StartGame(UIController::Headers scene) override;

private:
    LaunchRules Rules() const override { return {._prefix = "SRG", ._firstInput = FirstInput::Joystick}; }
    std::vector<Ref<Object>> _stages; // easy, medium, hard

    DESCRIBE(SpeederRunMenu, GameLauncher, _stages)
};

/// The tutorial. The child steers first to the right, then to the left. SRGGameController counts these steps.
class SRgTutorialManager final : public MiniGameTutorialManager {
    void OnStart() override;
    void OnIncreaseCount() override;
    void OnCompleteTutorial() override;

    Needed<Object> _leftHint, _rightHint, _leftArrow, _rightArrow;

    DESCRIBE(SRgTutorialManager, MiniGameTutorialManager, _leftHint, _rightHint, _leftArrow, _rightArrow)
};

}
