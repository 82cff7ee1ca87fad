#include "handle_cue_ball_behaviour.h"
#include "engine/device/device.h"
#include "engine/storage/settings.h"
#include "games/host/game_constants.h"
#include "games/host/game_headers.h"
#include "games/host/game_popups.h"
#include "games/host/mini_game_audio_manager.h"
#include "games/host/settings_popup.h"
#include "shell/screens/ui_manager.h"
#include <stdexcept>

namespace CueSports {

COMPONENT(HandleCueBallBehaviour);

constexpr std::string_view CueBilliardScore = "CueBilliardScore"; // matches won

void HandleCueBallBehaviour::OnCreate() { instance = this; }

void HandleCueBallBehaviour::OnStart()
{
    if (Object* camera = FindObject(GameConstants::HOST_MAIN_CAMERA))
        camera->Hide();
    Device::SetAwake(true); // children think long about a shot
    // What is stored may be another child's.
    gamesWon = InputParameters()._coinsCollected / 100;
    Settings::Set(CueBilliardScore, gamesWon);
    UIManager::LoadUI<SplashHeader>(true).Populate(GameConstants::PLAYER_NAME, "", std::to_string(Coins()),
                                                   While(this, [this] { AskToQuit([this] { GameQuit(); }); }));
    StopWatchWidget();
}

void HandleCueBallBehaviour::Populate() { throw std::logic_error("The billiard game has nothing to populate"); }

// ---- matches ----

void HandleCueBallBehaviour::DestroyMatch()
{
    if (currentGameplayObject)
        currentGameplayObject->Destroy();
}

void HandleCueBallBehaviour::LoadGame(const Ref<Object>& match, std::string_view mode)
{
    DestroyMatch();
    MainMenu->Hide();
    currentGameplayObject = &Copy(*match, &Owner());
    currentGameplayObject->Show();
    CurrentGameMode = mode;
}

void HandleCueBallBehaviour::RestartGame()
{
    if (CurrentGameMode == "8Ball")
        Load8BallGame();
}

void HandleCueBallBehaviour::LoadMainMenu()
{
    DestroyMatch();
    MainMenu->Show();
}

void HandleCueBallBehaviour::AddGameWon()
{
    Settings::Set(CueBilliardScore, ++gamesWon);
    if (gamePlayHeader)
        gamePlayHeader->SetScore(Coins());
}

// ---- headers and what they open ----

void HandleCueBallBehaviour::SwitchHud()
{
    if (!UIManager::IsShowingUI<SplashHeader>())
        return;
    UIManager::DestroyUI<SplashHeader>();
    gamePlayHeader = &UIManager::LoadUI<GameHeader>(true);
    gamePlayHeader->Populate("", std::to_string(Coins()), While(this, [this] { ExitPopup(); }),
                             While(this, [this] { OnSettingsClick(); }));
}

void HandleCueBallBehaviour::ExitPopup()
{
    AskToQuit([this] { GameFinish(Coins()); });
}

void HandleCueBallBehaviour::AskToQuit(Action quit)
{
    Time::Scale = 0;
    const Action goOn = [] {
        Time::Scale = 1;
        UIManager::DestroyUI<ExitGamePopup>();
    };
    const Action leave = While(this, [goOn, quit] {
        goOn();
        if (MiniGameAudioManager* audio = MiniGameAudioManager::instance())
            audio->StopMusic();
        quit();
    });
    UIManager::LoadUI<ExitGamePopup>(true).Show(leave, goOn);
}

/// Without the ways to steer: there is only the finger.
void HandleCueBallBehaviour::OnSettingsClick()
{
    Time::Scale = 0;
    const auto close = [] {
        Time::Scale = 1;
        UIManager::DestroyUI<SettingsPopup>();
    };
    UIManager::LoadUI<SettingsPopup>(true).Show(close, false);
}

}
