#include "games/fisherman/game_starter.h"
#include "engine/motion/animation.h"
#include "games/fisherman/fish.h"
#include "games/host/store/game_constants.h"
#include "games/host/store/game_store.h"
#include "shell/language/localized_text.h"
#include <cstdio>

namespace fisherman {

COMPONENT(GameStarter);

GameStarter& GameStarter::Instance() { return *FirstInScene<GameStarter>(); }

void GameStarter::OnStart()
{
    GameAdapter::OnStart();
    ChangeLevel(Random::Whole(0, int(_lakes.size())));
    if (IsRestart())
        StartGame();
}

void GameStarter::ChangeLevel(int lake)
{
    if (_currentLevel)
        _currentLevel->Destroy();
    if (size_t(lake) < _lakes.size())
        _currentLevel = &Copy(*_lakes.at(size_t(lake)), &Owner());
}

void GameStarter::StartGame()
{
    _mainMenuUI->Hide();
    _gamePlayUI->Show();
    SwitchHud();
    const std::string hasPlayed = std::string(GameConstants::PLAYER_NAME) + "Login";
    _tutorial->SetShown(GameStore::GetInt(hasPlayed) == 0);
    GameStore::Set(hasPlayed, 1);
    Start(StartCountdown(60));
}

void GameStarter::Restart()
{
    GameStore::Add("Coins", _totalCoins - _banked);
    _banked = _totalCoins;
    After(0.1f, [this] { ChangeLevel(Random::Whole(0, int(_lakes.size()))); });
}

Routine GameStarter::StartCountdown(int seconds)
{
    for (_timer = seconds; _timer > 0; --_timer) {
        _timerText->SetValue(_timer);
        co_await Seconds(1);
    }
    _timerText->SetValue(0);
    ShowGameOver(_totalCoins);
}

void GameStarter::AddFish(const FishController& fish)
{
    _totalCoins += fish.Coins();
    _totalWeight += fish.Weight();
    _timerText->SetValue(_timer += int(fish.Weight()));
    ShowScore();

    char weight[16];
    std::snprintf(weight, sizeof weight, "%.2f  ", double(fish.Weight()));
    _fishInfoText->SetText(weight + Localized("KEY_FISHERMAN_KILOS"));
    _fishInfo->Show();
    _fishInfo->Play();
    _tutorial->Hide();
}

}
