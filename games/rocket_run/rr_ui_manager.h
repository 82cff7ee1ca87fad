#pragma once
#include "engine/scene/needed.h"
#include "games/rocket_run/rr_constants.h"

namespace engine {
class Button;
}

namespace rocket_run {

/// Keeps the state of the game, and shows and hides its panels. While one of the popups is open, the state is POPUP.
class RRUIManager final : public Singleton<RRUIManager> {
public:
    void ChangeMenuState(GameState state, bool show);

    // These six functions open (true) or close (false) a popup.
    void MenuSettingsChangeState(bool show) { ShowPopup(*_menuSettings, show); }
    void MenuColorSelectorChangeState(bool show) { ShowPopup(*_menuRocketSelector, show); }
    void MenuPrivacyPolicyChangeState(bool show) { ShowPopup(*_menuPrivacyPolicy, show); }
    void MenuShopChangeState(bool show);
    void MenuGiftChangeState(bool show);
    void FreeSpinState(bool show);

    void MenuMainChangeState(bool show);
    void MenuPauseChangeState(bool show);
    void MenuGameoverChangeState(bool show) { ShowEnd(*_menuGameover, show); }
    void MenuPreGameoverChangeState(bool show) { ShowEnd(*_menuPreGameover, show); }
    void GameplayUIChangeState(bool show) { _gameplayUI->SetShown(show); }
    void CoinsChangeState(bool show) { _coins->SetShown(show); }
    // Hides all menus. If `isRunning` is true, shows the score and the gauges of the run. If it is false, shows a hint
    // that explains how to begin a run.
    void SetRunning(bool isRunning);

    void PauseGame(); // pauses the game, or goes on if it is paused
    void Home();
    void ShowGameoverMenu();
    void ContinueClicked();
    void ButtonWatchVideoForCoinsClicked();
    bool CheckIfAllRocketsAreUnlocked();

    GameState _gameState = GameState::MENU;

private:
    void OnStart() override;
    void OnFrame() override;
    void ShowPopup(Object& panel, bool show);
    void ShowEnd(Object& panel, bool show);

    // When a menu or popup opens, the old _gameState is kept here. When the menu or popup closes, _gameState gets this
    // value back.
    GameState _tempState = GameState::MENU;
    int _numOfPopups = 0;
    bool _tapIndicator = false;
    Needed<Object> _menuMain, _menuPause, _menuPreGameover, _menuGameover, _gameplayUI, _playButton, _coins;
    Ref<Object> _menuSettings, _menuRocketSelector, _menuShop, _menuGift, _menuPrivacyPolicy, _freeSpin, _priceRockets;
    Needed<Button> _shopButton;

    DESCRIBE(RRUIManager, Singleton<RRUIManager>, _tapIndicator, _menuSettings, _menuRocketSelector, _menuShop,
             _menuGift, _menuPreGameover, _menuGameover, _menuPause, _menuMain, _menuPrivacyPolicy, _gameplayUI,
             _freeSpin, _priceRockets, _playButton, _coins, _shopButton, MenuSettingsChangeState,
             MenuColorSelectorChangeState, MenuPrivacyPolicyChangeState, MenuShopChangeState, MenuGiftChangeState,
             FreeSpinState, MenuMainChangeState, MenuPauseChangeState, MenuGameoverChangeState,
             MenuPreGameoverChangeState, GameplayUIChangeState, CoinsChangeState, PauseGame, Home, ShowGameoverMenu,
             ContinueClicked, ButtonWatchVideoForCoinsClicked)
};

inline GameState& State() { return RRUIManager::instance()->_gameState; }
inline bool IsPlaying() { return State() == GameState::PLAYING; }

}
