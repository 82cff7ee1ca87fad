#pragma once
#include "engine/scene/needed.h"
#include "games/host/game_adapter.h"
#include "games/kit/meters.h"

namespace engine {
class Animation;
}

namespace fisherman {

class FishController;

/// Shows a lake, and runs the game there: it counts down the time, and adds up the coins.
class GameStarter final : public GameAdapter {
public:
    static GameStarter& Instance();
    GameResult Result() const override { return {_totalCoins}; }
    void ChangeLevel(int lake); // removes the lake on screen, then shows the lake with this index if it exists
    void StartGame();
    void Restart(); // puts the coins into the child's purse, and goes on at another lake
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
    int _banked = 0; // the part of _totalCoins that is in the purse already
    float _totalWeight = 0;
    int _timer = 0;

    DESCRIBE(GameStarter, GameAdapter, _lakes, _gamePlayUI, _mainMenuUI, _tutorial, _timerText, _fishInfo,
             _fishInfoText, ChangeLevel, StartGame, Restart)
};

}
