#include "games/rocket_run/rr_ui_manager.h"
#include "engine/draw/camera.h"
#include "engine/ui/button.h"
#include "engine/ui/input.h"
#include "games/rocket_run/counters.h"
#include "games/rocket_run/enemy.h"
#include "games/rocket_run/player.h"
#include "games/rocket_run/rewards_manager.h"
#include "games/rocket_run/rr_game_manager.h"
#include <utility>

namespace rocket_run {

COMPONENT(RRUIManager);

void RRUIManager::OnStart()
{
    MenuMainChangeState(true);
    CheckIfAllRocketsAreUnlocked();
}

void RRUIManager::OnFrame()
{
    if (_tapIndicator && Input::Pointer()._wentDown && RRConstants::StartGame)
        ObjectPooler::instance()->CreateTapEffect(Camera::Main()->ToWorld(Input::Pointer()._position).Flat());
}

// ---- panels ----

void RRUIManager::ChangeMenuState(GameState state, bool show)
{
    const bool isPopup = state == GameState::POPUP;
    if (show) {
        if (!isPopup || _numOfPopups++ == 0)
            _tempState = std::exchange(_gameState, state);
        return;
    }
    if (isPopup && _numOfPopups > 0)
        --_numOfPopups;
    if (_numOfPopups == 0)
        _gameState = std::exchange(_tempState, state);
}

void RRUIManager::ShowPopup(Object& panel, bool show)
{
    if (panel.IsOn() == show) // a second tap would spoil the count
        return;
    if (&panel != _freeSpin.Get())
        Sounds::Click();
    ChangeMenuState(GameState::POPUP, show);
    panel.SetShown(show);
}

void RRUIManager::MenuShopChangeState(bool show)
{
    ShowPopup(*_menuShop, show);
    _shopButton->SetUsable(!show);
}

void RRUIManager::MenuGiftChangeState(bool show)
{
    ShowPopup(*_menuGift, show);
    _shopButton->SetUsable(!show);
    if (show)
        RewardsManager::instance()->ResetGiftAnimation();
}

void RRUIManager::FreeSpinState(bool show)
{
    ShowPopup(*_freeSpin, show);
    _shopButton->SetUsable(!show);
}

void RRUIManager::MenuMainChangeState(bool show)
{
    ChangeMenuState(GameState::MENU, show);
    _menuMain->SetShown(show);
}

void RRUIManager::MenuPauseChangeState(bool show)
{
    Sounds::Click();
    _menuPause->SetShown(show);
}

void RRUIManager::ShowEnd(Object& panel, bool show)
{
    Sounds::Click();
    panel.SetShown(show);
    if (show)
        _shopButton->SetUsable(true);
}

void RRUIManager::SetRunning(bool isRunning)
{
    for (const Ref<Object>& panel : {_menuMain, _menuGameover, _menuPreGameover, _menuPause, _coins})
        panel->Hide();
    _gameplayUI->SetShown(isRunning);
    _playButton->SetShown(!isRunning);
    _gameState = isRunning ? GameState::PLAYING : GameState::MENU;
}

// ---- buttons ----

void RRUIManager::PauseGame()
{
    if (_gameState == GameState::PREGAMEOVER) // the end of a pause would revive the crashed rocket
        return;
    const bool pauses = _gameState != GameState::PAUSED;
    _shopButton->SetUsable(false);
    _gameState = pauses ? GameState::PAUSED : GameState::PLAYING;
    Time::Scale = pauses ? 0 : 1;
    MenuPauseChangeState(pauses);
}

void RRUIManager::Home()
{
    Time::Scale = 1;
    RRGameManager::instance()->ResetScene();
}

void RRUIManager::ShowGameoverMenu() { RRGameManager::instance()->ResetScene(); }

void RRUIManager::ContinueClicked()
{
    CoinManager& coins = *CoinManager::instance();
    coins.SpendCoins(coins._continuePlayPrice);
    Sounds::Play(&Sounds::_addMoney);
    _menuPreGameover->Hide();
}

void RRUIManager::ButtonWatchVideoForCoinsClicked()
{
    CoinManager& coins = *CoinManager::instance();
    coins.AddCoins(coins._videoRewardCoins);
    Sounds::Play(&Sounds::_addMoney);
}

bool RRUIManager::CheckIfAllRocketsAreUnlocked()
{
    bool areAll = true;
    for (int rocket = 0; rocket < ThemeManager::instance()->RocketCount(); ++rocket)
        areAll = areAll && GameStore::GetInt("RRRocket" + std::to_string(rocket)) == 1;
    if (areAll)
        GameStore::Set("RRAllRocketsUnlocked", 1);
    _priceRockets->SetShown(!areAll);
    return areAll;
}

}
