#pragma once
#include "engine/scene/needed.h"
#include "games/host/game_adapter.h"
#include "games/kit/meters.h"

namespace engine {
class Animation;
}

namespace fisherman {

class FishController;

/// The lake, and the match on it: its clock and its coins.
class GameStarter final : public GameAdapter {
public:
    static GameStarter& Instance();
    GameResult Result() const override { return {_totalCoins}; }
    void ChangeLevel(int lake); // one that there isn't leaves none
    void StartGame();
    void Restart(); // banks the coins, and goes on at another lake
    void AddFish(const FishController& fish);
    bool IsPlaying() const { return _timer > 0; }
    float TotalWeight() const { return _totalWeight; }
    int SecondsLeft() const { return _timer; }

private:
    void OnStart() override;
    void LeaveFromPlay() override { GameQuit(); }
    Routine StartCountdown(int seconds);

    std::vector<Ref<Object>> _lakes;
    Needed<Object> _gamePlayUI, _mainMenuUI, _tutorial;
    Needed<Tally> _timerText;
    Needed<Animation> _fishInfo;
    Needed<Text> _fishInfoText;
    Ref<Object> _currentLevel;
    int _totalCoins = 0;
    int _banked = 0; // of them
    float _totalWeight = 0;
    int _timer = 0;

    DESCRIBE(GameStarter, GameAdapter, _lakes, _gamePlayUI, _mainMenuUI, _tutorial, _timerText, _fishInfo,
             _fishInfoText, ChangeLevel, StartGame, Restart)
};

}
