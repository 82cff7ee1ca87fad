#pragma once
#include "engine/scene/needed.h"
#include "games/host/game_adapter.h"
#include "games/kit/meters.h"

namespace color_master {

class CharacterController;

/// Starts and ends the run, and keeps its score and the cash.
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
    int _points = 0; // the cash; stored when a run ends

    DESCRIBE(ColorMasterGameBehaviour, GameAdapter, _character, _splashScreen, _gamePlayUI, _shopSceneObject,
             _gameSceneObject, _cashText, _menuCashText, _highScoreText, StartGame, SwitchScene)
};

}
