#include "games/archery/scores.h"
#include "games/host/ui_controller.h"

namespace archery {

COMPONENT(DataManager);
COMPONENT(GameManager);
COMPONENT(ScorePanel);
COMPONENT(AudioClips);

constexpr std::string_view BestScore = "ARCHighscore", LastScore = "ARCscore";

void DataManager::OnStart()
{
    SetCurrentScore(_currentScore);
    SetNumberOfArrows(_numberOfArrows);
}

void DataManager::SetCurrentScore(int score)
{
    _currentScore = score;
    _scoreText->SetValue(score);
    BaseGameBehaviour::KeepResult(score); // not only at the end, because time may run out before the arrows do
}

void DataManager::SetNumberOfArrows(int arrows)
{
    _numberOfArrows = arrows;
    _arrowsText->SetValue(arrows);
}

PlayerData DataManager::LoadPlayerData()
{
    Log("Loading Player Data...");
    return {GameStore::GetInt(BestScore), GameStore::GetInt(LastScore)};
}

void DataManager::SavePlayerData(PlayerData data)
{
    Log("Saving Player Data...");
    GameStore::Set(BestScore, data._bestScore);
    GameStore::Set(LastScore, data._previousScore);
}

void DataManager::SaveNewScore() const
{
    SavePlayerData({std::max(LoadPlayerData()._bestScore, _currentScore), _currentScore});
}

void GameManager::CheckArrowsNumber()
{
    if (DataManager::instance()->NumberOfArrows() != 0)
        return;
    DataManager::instance()->SaveNewScore();
    After(3, [] { UIController::_uiController->OpenPopup(GamePopups::HighScore, GameStore::GetInt(LastScore)); });
}

void ScorePanel::OnStart()
{
    const PlayerData data = DataManager::LoadPlayerData();
    _previousScoreText->SetNumber(data._previousScore);
    _bestScoreText->SetNumber(data._bestScore);
}

}
