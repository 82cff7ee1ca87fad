#include "games/follow_mum/ui_manager.h"
#include "backend/client/servers.h"
#include "engine/device/device.h"
#include "games/follow_mum/game_manager.h"
#include "games/follow_mum/sound_manager.h"
#include "games/kit/score_manager.h"

namespace follow_mum {

COMPONENT(UIManager);

static void Switch(std::initializer_list<Ref<Object>> on, std::initializer_list<Ref<Object>> off)
{
    for (const Ref<Object>& object : on)
        object->Show();
    for (const Ref<Object>& object : off)
        object->Hide();
}

void UIManager::OnStart()
{
    ShowDailyRewardBtn();
    StartGame();
}

void UIManager::OnFrame()
{
    _score->SetValue(GameKit::ScoreManager::instance()->Score());
    _coinText->SetValue(CoinManager::instance()->Coins());
}

void UIManager::StartGame() { GameManager::Instance->StartGame(); }
void UIManager::EndGame() { GameManager::Instance->GameOver(); }
void UIManager::RestartGame() { GameManager::Instance->RestartGame(); }

void UIManager::ShowStartUI() { Switch({_header, _title, _playBtn}, {_settingsUI, _restartBtn}); }
void UIManager::ShowGameUI() { Switch({_header, &_score->Owner()}, {_title, _playBtn, _menuButtons, _dailyRewardBtn}); }
void UIManager::Reset() { Switch({_mainCanvas}, {_header, _title, &_score->Owner(), _newBestScore, _playBtn}); }
void UIManager::SwitchToSelection(bool selection)
{
    _mainCanvas->SetShown(!selection);
    _characterSelectionUI->SetShown(selection);
}

void UIManager::ShowGameOverUI()
{
    Switch({_header, &_score->Owner(), _restartBtn, _menuButtons}, {_title, _playBtn, _settingsUI});
    _newBestScore->SetShown(GameKit::ScoreManager::instance()->HasNewHighScore());
    ShowDailyRewardBtn();
}

void UIManager::ShowSettingsUI()
{
    _settingsUI->Show();
    UpdateSwitches();
}

void UIManager::ToggleSound()
{
    SoundManager::Instance().ToggleSound();
    UpdateSwitches();
}

void UIManager::ToggleMusic()
{
    SoundManager::Instance().ToggleMusic();
    UpdateSwitches();
}

void UIManager::UpdateSwitches()
{
    const SoundManager& sounds = SoundManager::Instance();
    _soundOnBtn->SetShown(!sounds.IsSoundOff());
    _soundOffBtn->SetShown(sounds.IsSoundOff());
    _musicOnBtn->SetShown(!sounds.IsMusicOff());
    _musicOffBtn->SetShown(sounds.IsMusicOff());
}

void UIManager::ButtonClickSound() { SoundManager::Play(&SoundManager::button); }

void UIManager::RateApp() { Device::OpenAddress(Servers::Address("store")); }
void UIManager::ContactUs() { Device::OpenAddress(Servers::Address("support")); }

void UIManager::ShowDailyRewardBtn()
{
    const DailyRewardController& gift = *DailyRewardController::instance();
    _dailyRewardBtn->SetShown(!gift.disable && gift.CanRewardNow());
}

void UIManager::GrabDailyReward()
{
    DailyRewardController& gift = *DailyRewardController::instance();
    if (!gift.CanRewardNow())
        return;
    _rewardUI->Show();
    _rewardUI->Reward(gift.GetRandomReward() / 5 * 5);
    gift.ResetNextRewardTime();
    ShowDailyRewardBtn();
}

void UIManager::ShowShareUI()
{
    const ScreenshotSharer& sharer = *Get<ScreenshotSharer>();
    if (sharer.disableSharing)
        return;
    _shareUI->ImgTex = sharer.CapturedScreenshot;
    _shareUI->Show();
}

}
