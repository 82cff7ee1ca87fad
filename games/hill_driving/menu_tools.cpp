#include "games/hill_driving/menu_tools.h"
#include "backend/client/servers.h"
#include "engine/device/device.h"
#include "engine/scene/app.h"
#include "engine/ui/input.h"
#include "games/hill_driving/checkpoints.h"
#include "games/hill_driving/stored.h"
#include "games/host/game_constants.h"
#include "games/host/game_headers.h"
#include "games/host/game_popups.h"
#include "games/host/mini_game_audio_manager.h"
#include "shell/screens/ui_manager.h"

namespace hill_driving {

COMPONENT(MenuTools);

/// Of this game only: it speaks to the sound of all games.
static void SetMusicVolume(float volume)
{
    if (MiniGameAudioManager* audio = MiniGameAudioManager::instance())
        audio->SetBGMusicVolume(volume);
}

// ---- start and end ----

void MenuTools::OnStart()
{
    GiveFirstThings();
    SetMusicVolume(Settings::GetFloat(Stored::MusicVolume));
    const bool isRestart = MiniGameHandler::instance()->IsRestart();
    if (isRestart) {
        SplashPanel->Hide();
        LevelSelectionPanel->Show();
    } else {
        const int coins = InputParameters()._coinsCollected;
        Checkpoints::ForgetBeyond(coins, _roads);
        UIManager::LoadUI<SplashHeader>().Populate(GameConstants::PLAYER_NAME, "", std::to_string(coins),
                                                   While(this, [this] { AskToLeave(); }));
    }
    StopWatchWidget();
}

void MenuTools::OnDestroy()
{
    SetMusicVolume(1);
    BaseGameBehaviour::OnDestroy();
}

static bool IsFirst(std::string_view key)
{
    if (Settings::GetText(key) == "True")
        return false;
    Settings::Set(key, "True");
    return true;
}

void MenuTools::GiveFirstThings()
{
    if (IsFirst("FirstRun")) {
        AddCoins(startScore);
        Settings::Set("Resolution", 2);
        Settings::Set(Stored::EngineVolume, 0.74f);
        Settings::Set(Stored::MusicVolume, 1.0f);
        for (const std::string& key : {std::string(Stored::ShowDistance), std::string(Stored::CoinAudio),
                                       Stored::Numbered(Stored::Car, 0), Stored::Numbered(Stored::Level, 0)})
            Settings::Set(key, Stored::Yes);
    }
    if (IsFirst("Update"))
        AddCoins(startScore);
}

void MenuTools::AddCoins(int coins) { Settings::Set(Stored::Coins, Settings::GetInt(Stored::Coins) + coins); }

void MenuTools::OnFrame()
{
    if (Input::WentDown(Key('V')))
        AddCoins(startScore);
}

// ---- leaving ----

void MenuTools::AskToLeave()
{
    UIManager::LoadUI<ExitGamePopup>().Show(While(this,
                                                  [this] {
                                                      if (MiniGameAudioManager* audio =
                                                              MiniGameAudioManager::instance())
                                                          audio->StopMusic();
                                                      UIManager::DestroyUI<ExitGamePopup>();
                                                      GameQuit();
                                                  }),
                                            [] { UIManager::DestroyUI<ExitGamePopup>(); });
}

void MenuTools::StopGameTimeUp()
{
    Time::Scale = 0; // nothing goes on behind the popup, and no other one opens
    UIManager::DestroyAllUIs();
    MiniGameHandler::StopAllSound.Raise();
    TriggerTimeOutPopup();
}

void MenuTools::Exit() { App::Quit(); }

// ---- buttons ----

void MenuTools::SetTrue(Ref<Object> object)
{
    if (MiniGameAudioManager* audio = MiniGameAudioManager::instance())
        audio->PlayPrimarySFXSound(clickSfx);
    object->Show();
}
void MenuTools::SetFalse(Ref<Object> object) { object->Hide(); }
void MenuTools::ToggleObject(Ref<Object> object) { object->SetShown(!object->IsOn()); }

void MenuTools::OpenURL(std::string_view address) { Device::OpenAddress(address); }
void MenuTools::OpenGooglePlay(std::string_view app) { OpenURL(Servers::Address("store") + "?id=" + std::string(app)); }

}
