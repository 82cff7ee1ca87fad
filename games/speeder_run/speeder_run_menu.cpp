#include "games/speeder_run/speeder_run_menu.h"
#include "games/host/controls/common_user_controller.h"
#include "games/speeder_run/srg_game_controller.h"

namespace speeder_run {

COMPONENT(SpeederRunMenu);
COMPONENT(SRgTutorialManager);

void SpeederRunMenu::StartGame(UIController::Headers scene)
{
    GameLauncher::StartGame(scene);
    const auto difficulty = size_t(UIController::_uiController->_difficultyLevel);
    if (scene == UIController::Headers::GamePlay && difficulty < _stages.size())
        _stages.at(difficulty)->Show();
}

void SRgTutorialManager::OnStart()
{
    MiniGameTutorialManager::OnStart();
    OnIncreaseCount();
}

void SRgTutorialManager::OnIncreaseCount()
{
    _rightHint->SetShown(CurrentTutorialCount == 0);
    _leftHint->SetShown(CurrentTutorialCount == 1);
    _leftArrow->SetShown(CurrentTutorialCount >= 1);
    _rightArrow->Show();
}

void SRgTutorialManager::OnCompleteTutorial()
{
    CommonUserController::instance()->SetActiveController();
    FirstInScene<SRGGameController>()->LevelUpEffect();
}

}
