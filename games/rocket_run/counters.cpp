#include "games/rocket_run/counters.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "games/host/game_adapter.h"

namespace rocket_run {

COMPONENT(ScoreManager);
COMPONENT(CoinManager);

constexpr std::string_view BestScore = "RRBestScore", TotalCoins = "RRTotalCoins";

void ScoreManager::OnCreate()
{
    Singleton::OnCreate();
    _bestScore = GameStore::GetInt(BestScore);
}

void ScoreManager::UpdateScore(int points)
{
    _scoreLabel->SetNumber(_currentScore += points);
    _behaviour->ShowScore();
}

void ScoreManager::UpdateScoreTexts()
{
    if (HasNewHighScore())
        SetBestScore(_bestScore = _currentScore);
    _currentScoreText->SetNumber(_currentScore);
    _bestScoreText->SetNumber(_bestScore);
}

void ScoreManager::SetBestScore(int score) { GameStore::Set(BestScore, score); }

int CoinManager::Coins() const { return GameStore::GetInt(TotalCoins, _startCoins); }

void CoinManager::AddCoins(int amount)
{
    const int before = Coins();
    GameStore::Set(TotalCoins, before + amount);
    Tween::Value(*this, float(before), float(before + amount), 0.3f, [this](float shown) {
        for (const Ref<Text>& text : _coinTexts)
            text->SetNumber(int(shown));
    }).Ease(Ease::Linear);
}

}
