#include "games/host/splash_menu_manager.h"
#include "core/extensions/delays.h"
#include "games/host/screens/game_headers.h"
#include "games/host/sound/audio_controller.h"
#include "games/host/store/game_constants.h"
#include "games/host/store/game_store.h"
#include "shell/screens/ui_manager.h"

using GameConstants::KeyOfGame;

void SplashMenuManager::StartGame(UIController::Headers scene)
{
    UIManager::DestroyAllUIs();
    const bool isSplash = scene == UIController::Headers::Splash;
    if (isSplash) {
        const GamePlayParams& start = BaseGameBehaviour::InputParameters();
        const std::string level = start._currentLevel > 0 ? std::to_string(start._currentLevel) : "";
        UIManager::LoadUI<SplashHeader>(true).Populate(GameConstants::PLAYER_NAME, level,
                                                       std::to_string(start._coinsCollected), [] {
                                                           if (auto game = BaseGameBehaviour::Running())
                                                               game->OnClickQuit();
                                                       });
        PerformActionWithDelay(*this, 0.2f, [this] { PlayTitleName(); });
    }
    SplashScene->SetShown(isSplash);
    GamePlayScene->SetShown(!isSplash);
}

void SplashMenuManager::SetPref()
{
    GameStore::Set(KeyOfGame(GameConstants::HIGHSCORE), 0);
    GameStore::Set(KeyOfGame(GameConstants::TUTORIAL), 0);
    GameStore::Set(KeyOfGame(GameConstants::FIRST_TIME_USER), 1);
    GameStore::Set(KeyOfGame(GameConstants::DIFFICULTY), 1);
}

void SplashMenuManager::PlayTitleName() { AudioController::Current().PlayTitle(); }
