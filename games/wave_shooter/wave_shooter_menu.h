#pragma once
#include "games/host/controls/mini_game_tutorial_manager.h"
#include "games/host/game_launcher.h"

namespace wave_shooter {

/// Shows the splash screen, and then the stage for the game's difficulty.
class WaveShooterMenu final : public GameLauncher {
public:
    void StartGame(UIController::Headers scene) override;

private:
    LaunchRules Rules() const override { return {._prefix = "SAS", ._firstInput = FirstInput::Joystick}; }
    std::vector<Ref<Object>> _stages; // easy, medium, hard

    DESCRIBE(WaveShooterMenu, GameLauncher, _stages)
};

/// The tutorial. The first wave starts when the child has pressed the joystick twice. If the child steers without the
/// joystick, two presses anywhere on the sky do the same.
class SASTutorialManager final : public MiniGameTutorialManager {
    void OnStart() override;
    void OnFrame() override;
    void OnCompleteTutorial() override;

    DESCRIBE(SASTutorialManager, MiniGameTutorialManager)
};

}
