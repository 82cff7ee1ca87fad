#include "games/color_master/game_behaviour.h"
#include "games/color_master/character_controller.h"
#include "games/host/store/game_constants.h"
#include "games/host/store/game_store.h"

namespace color_master {

COMPONENT(ColorMasterGameBehaviour);

ColorMasterGameBehaviour& ColorMasterGameBehaviour::instance() { return *FirstInScene<ColorMasterGameBehaviour>(); }
GameResult ColorMasterGameBehaviour::Result() const { return {GameStore::GetInt(Cash) + _gameScore}; }

void ColorMasterGameBehaviour::OnStart()
{
    GameAdapter::OnStart();
    _menuCashText->SetValue(GameStore::GetInt(Cash));
    _highScoreText->SetValue(GameStore::GetInt(HighScore));
    if (IsRestart())
        StartGame();
}

void ColorMasterGameBehaviour::SwitchScene(bool game)
{
    _shopSceneObject->SetShown(!game);
    _gameSceneObject->SetShown(game);
    _splashScreen->SetShown(game);
}

void ColorMasterGameBehaviour::StartGame()
{
    _splashScreen->Hide();
    _gamePlayUI->Show();
    _cashText->SetValue(_points = GameStore::GetInt(Cash));
    SwitchHud();
    _character->StartRunning();
}

void ColorMasterGameBehaviour::Earn(int score, int cash)
{
    _gameScore += score;
    _cashText->SetValue(_points += cash);
    ShowScore();
}

void ColorMasterGameBehaviour::GameOver()
{
    constexpr float SecondsDizzy = 0.8f;
    _gamePlayUI->Hide();
    GameStore::Set(Cash, _points);
    GameStore::Raise(HighScore, _gameScore);
    Keep();
    After(SecondsDizzy, [this] { ShowGameOver(_gameScore); });
}

void ColorMasterGameBehaviour::StopGameTimeUp()
{
    _character->GameOverParams();
    GameAdapter::StopGameTimeUp();
}

}
