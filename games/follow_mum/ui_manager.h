#pragma once
#include "engine/scene/needed.h"
#include "games/follow_mum/coins.h"
#include "games/follow_mum/sharing.h"
#include "games/kit/meters.h"

namespace follow_mum {

/// Starts the game, shows the score and the coins, and switches between the game's own screens. The buttons of these
/// screens call its functions.
class UIManager final : public Component {
public:
    void StartGame();
    void EndGame();
    void RestartGame();

    void ShowStartUI();
    void ShowGameUI();
    void ShowGameOverUI();
    void Reset();

    void ShowSettingsUI();
    void HideSettingsUI() { _settingsUI->Hide(); }
    void ToggleSound();
    void ToggleMusic();
    void ButtonClickSound();
    void RateApp();   // opens the app's page in the store
    void ContactUs(); // opens the support page

    void ShowCharacterSelectionScene() { SwitchToSelection(true); }
    void CloseCharacterSelectionScene() { SwitchToSelection(false); }
    void ShowDailyRewardBtn();
    void GrabDailyReward(); // does nothing while no gift is due
    void HideRewardUI() { _rewardUI->Close(); }
    void ShowShareUI();
    void HideShareUI() { _shareUI->Hide(); }

private:
    void OnStart() override;
    void OnFrame() override;
    void SwitchToSelection(bool selection);
    void UpdateSwitches();

    Needed<Tally> _score, _coinText;
    Needed<Object> _mainCanvas, _characterSelectionUI, _newBestScore;
    Ref<Object> _header, _title, _playBtn, _restartBtn, _menuButtons;
    Needed<Object> _dailyRewardBtn, _settingsUI, _soundOnBtn, _soundOffBtn, _musicOnBtn, _musicOffBtn;
    Needed<RewardUIController> _rewardUI;
    Needed<ShareUIController> _shareUI;

    DESCRIBE(UIManager, Component, _score, _coinText, _mainCanvas, _characterSelectionUI, _header, _title,
             _newBestScore, _playBtn, _restartBtn, _menuButtons, _dailyRewardBtn, _settingsUI, _soundOnBtn,
             _soundOffBtn, _musicOnBtn, _musicOffBtn, _rewardUI, _shareUI, StartGame, EndGame, RestartGame, ShowStartUI,
             ShowGameUI, ShowGameOverUI, Reset, ShowSettingsUI, HideSettingsUI, ToggleSound, ToggleMusic,
             ButtonClickSound, RateApp, ContactUs, ShowCharacterSelectionScene, CloseCharacterSelectionScene,
             ShowDailyRewardBtn, GrabDailyReward, HideRewardUI, ShowShareUI, HideShareUI)
};

}
