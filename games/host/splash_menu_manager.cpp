#include "games/host/splash_menu_manager.h"
#include "core/extensions/delays.h"
#include "engine/storage/settings.h"
#include "games/host/audio_controller.h"
#include "games/host/game_constants.h"
#include "games/host/game_headers.h"
#include "shell/screens/ui_manager.h"

using GameConstants::KeyOfGame;

void SplashMenuManager::StartGame(UIController::Headers scene)
{
    UIManager::DestroyAllUIs();
    const bool isSplash = scene == UIController::Headers::Splash;
    if (isSplash) {
        const GamePlayParams& start = BaseGameBehaviour::InputParameters();
        UIManager::LoadUI<SplashHeader>(true).Populate(GameConstants::PLAYER_NAME,
                                                       std::to_string(start._difficultyLevel),
                                                       std::to_string(start._coinsCollected), [] {
                                                           if (UIController* game = UIController::_uiController.Get())
                                                               game->OnClickQuit();
                                                       });
        PerformActionWithDelay(*this, 0.2f, [this] { PlayTitleName(); });
    }
    SplashScene->SetShown(isSplash);
    GamePlayScene->SetShown(!isSplash);
}

void SplashMenuManager::SetPref()
{
    Settings::Set(KeyOfGame(GameConstants::HIGHSCORE), 0);
    Settings::Set(KeyOfGame(GameConstants::TUTORIAL), 0);
    Settings::Set(KeyOfGame(GameConstants::FIRST_TIME_USER), 1);
    Settings::Set(KeyOfGame(GameConstants::DIFFICULTY), 1);
}

void SplashMenuManager::PlayTitleName()
{
    if (AudioController::_instance)
        AudioController::_instance->PlayTitle();
}
