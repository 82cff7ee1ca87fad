#include "games/kit/score_manager.h"
#include "games/host/store/game_store.h"

namespace GameKit {

COMPONENT(ScoreManager);

void ScoreManager::OnCreate()
{
    SceneSingleton::OnCreate();
    Reset();
}

void ScoreManager::Reset()
{
    _score = 0;
    _highScore = GameStore::GetInt(_key);
    _hasNewHighScore = false;
    ScoreUpdated.Raise(_score);
    HighscoreUpdated.Raise(_highScore);
}

void ScoreManager::AddScore(int amount)
{
    _score += amount;
    _hasNewHighScore = _score > _highScore;
    UpdateHighScore(_score);
    ScoreUpdated.Raise(_score);
}

void ScoreManager::UpdateHighScore(int newHighScore)
{
    if (newHighScore <= _highScore)
        return;
    _highScore = newHighScore;
    GameStore::Set(_key, _highScore);
    HighscoreUpdated.Raise(_highScore);
}

}
