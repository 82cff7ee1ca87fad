#include "games/wave_shooter/wave_shooter_menu.h"
#include "engine/ui/input.h"
#include "games/host/controls/common_user_controller.h"
#include "games/wave_shooter/sas_game_controller.h"

namespace wave_shooter {

COMPONENT(WaveShooterMenu);
COMPONENT(SASTutorialManager);

void WaveShooterMenu::StartGame(UIController::Headers scene)
{
    GameLauncher::StartGame(scene);
    const auto difficulty = size_t(UIController::_uiController->_difficultyLevel);
    if (scene != UIController::Headers::GamePlay || difficulty >= _stages.size())
        return;
    _stages.at(difficulty)->Show();
}

void SASTutorialManager::OnStart()
{
    TutorialCount = 2;
    MiniGameTutorialManager::OnStart();
    HintPointers->SetShown(CurrentTutorialCount < TutorialCount);
}

/// Counts the steps of the tutorial if the child steers without the joystick: each press beside the buttons is a step.
/// The joystick counts its own presses.
void SASTutorialManager::OnFrame()
{
    const bool hasJoystick = CommonUserController::instance()->GetActiveController() == InputModes::Joystick;
    if (!IsDone && !hasJoystick && Input::Pointer()._wentDown && !Input::IsOverUi())
        IncreaseCount();
}

void SASTutorialManager::OnCompleteTutorial()
{
    if (auto controller = FirstInScene<SASGameController>())
        controller->WaveCleared();
}

}
