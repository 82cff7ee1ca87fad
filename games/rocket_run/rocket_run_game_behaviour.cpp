#include "games/rocket_run/rocket_run_game_behaviour.h"
#include "engine/draw/graphic.h"
#include "engine/ui/taps_in_vain.h"
#include "games/rocket_run/counters.h"
#include "games/rocket_run/enemy.h"
#include "games/rocket_run/player.h"
#include "games/rocket_run/rr_game_manager.h"
#include <algorithm>

namespace rocket_run {

COMPONENT(RRAudioManager);
COMPONENT(RocketSectionScreen);
COMPONENT(RocketRunGameBehaviour);

void RocketSectionScreen::OnPressRocket(int index)
{
    if (index == _selectedIndex)
        TapsInVain::NoteInVain(); // it is chosen already
    _selectedIndex = index;
    for (int number = 0; const Ref<Graphic>& button : _rocketButtons) {
        const bool isChosen = number++ == index;
        button->SetTint(isChosen ? _alphaShade : _alphaOne);
        button->Find("Tick")->SetShown(isChosen);
    }
}

GameResult RocketRunGameBehaviour::Result() const { return {ScoreManager::instance()->GetCurrentScore()}; }

int RocketRunGameBehaviour::HeaderScore() const
{
    return std::max(Result()._coins, ScoreManager::instance()->GetBestScore());
}

void RocketRunGameBehaviour::OnStart()
{
    RRConstants::StartGame = false;
    GameAdapter::OnStart();
    if (!IsRestart())
        return;
    SwitchHud(); // shows the header, so that the child can leave
    PopulateRocketSelectionUI();
}

void RocketRunGameBehaviour::PopulateRocketSelectionUI()
{
    _splashUI->Hide();
    _rocketSelectionScreen->Show();
}

void RocketRunGameBehaviour::InitiateGameSteps(int rocket)
{
    _rocketSelectionScreen->Hide();
    RRConstants::StartGame = true;
    _player->Show();
    ThemeManager::instance()->ChangeRocket(rocket);
    ScoreManager& score = *ScoreManager::instance();
    // The best score in the game's own store may be newer than the one that came from the school.
    score.SetBestScore(std::max(score.GetBestScore(), InputParameters()._coinsCollected));
    SwitchHud();
    RRGameManager::instance()->InitObstacles();
    ObjectPooler::instance()->StartPooler();
}

void RocketRunGameBehaviour::StopGameTimeUp()
{
    RRConstants::StartGame = false;
    GameAdapter::StopGameTimeUp();
}

}
