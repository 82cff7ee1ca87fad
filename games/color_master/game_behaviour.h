#pragma once
#include "engine/scene/needed.h"
#include "games/host/game_adapter.h"
#include "games/kit/meters.h"

namespace color_master {

class CharacterController;

/// In this game, a figure runs along a road until it bumps into something. This class starts and ends each run, and
/// keeps the score of the run and the cash for the shop.
class ColorMasterGameBehaviour final : public GameAdapter {
public:
    static ColorMasterGameBehaviour& instance();
    static constexpr std::string_view Cash = "SCORE", HighScore = "HighScore";

    GameResult Result() const override;
    void StartGame();
    void Earn(int score, int cash);
    void GameOver();
    void StopGameTimeUp() override;
    void SwitchScene(bool game); // true: shows the game; false: shows the shop
    int Score() const { return _gameScore; }

    Needed<CharacterController> _character;

private:
    void OnStart() override;
    int HeaderScore() const override { return _gameScore; }
    void LeaveFromPlay() override { GameQuit(); }

    Needed<Object> _splashScreen, _gamePlayUI, _shopSceneObject, _gameSceneObject;
    Needed<Tally> _cashText, _menuCashText, _highScoreText;
    int _gameScore = 0;
    int _points = 0; // not the score, but the child's cash, including this run's; stored when the run ends

    DESCRIBE(ColorMasterGameBehaviour, GameAdapter, _character, _splashScreen, _gamePlayUI, _shopSceneObject,
             _gameSceneObject, _cashText, _menuCashText, _highScoreText, StartGame, SwitchScene)
};

}
