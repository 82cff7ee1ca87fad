#include "games/hill_driving/menu_tools.h"
#include "backend/client/servers.h"
#include "engine/device/device.h"
#include "engine/scene/app.h"
#include "engine/ui/input.h"
#include "games/hill_driving/game_2d_car_manager.h"
#include "games/hill_driving/shop/stored.h"

namespace hill_driving {

COMPONENT(MenuTools);

// ---- start and end ----

void MenuTools::OnStart()
{
    GiveFirstThings();
    GameAudio().SetBGMusicVolume(GameStore::GetFloat(Stored::MusicVolume));
    if (IsRestart()) {
        SplashPanel->Hide();
        LevelSelectionPanel->Show();
    }
    GameAdapter::OnStart();
}

GameResult MenuTools::Result() const
{
    const Game2DCarManager* run = Game2DCarManager::Instance.Get();
    return {run ? run->LastCheckpoint() : 0, InputParameters()._currentLevel};
}

static bool IsFirst(std::string_view key)
{
    if (GameStore::GetText(key) == "True")
        return false;
    GameStore::Set(key, "True");
    return true;
}

void MenuTools::GiveFirstThings()
{
    if (IsFirst("FirstRun")) {
        AddCoins(startScore);
        GameStore::Set("Resolution", 2);
        GameStore::Set(Stored::EngineVolume, 0.74f);
        GameStore::Set(Stored::MusicVolume, 1.0f);
        for (const std::string& key : {std::string(Stored::ShowDistance), std::string(Stored::CoinAudio),
                                       Stored::Numbered(Stored::Car, 0), Stored::Numbered(Stored::Level, 0)})
            GameStore::Set(key, Stored::Yes);
    }
    if (IsFirst("Update"))
        AddCoins(startScore);
}

void MenuTools::AddCoins(int coins) { GameStore::Add(Stored::Coins, coins); }

void MenuTools::OnFrame()
{
    if (IsDevelopersKeyDown('V'))
        AddCoins(startScore);
}

void MenuTools::Exit() { App::Quit(); }

// ---- buttons ----

void MenuTools::SetTrue(Ref<Object> object)
{
    GameAudio().PlayPrimarySFXSound(clickSfx);
    object->Show();
}
void MenuTools::SetFalse(Ref<Object> object) { object->Hide(); }
void MenuTools::ToggleObject(Ref<Object> object) { object->SetShown(!object->IsOn()); }

void MenuTools::OpenURL(std::string_view address) { Device::OpenAddress(address); }
void MenuTools::OpenGooglePlay(std::string_view app) { OpenURL(Servers::Address("store") + "?id=" + std::string(app)); }

}
