#pragma once
#include "engine/scene/needed.h"
#include "games/rocket_run/rr_constants.h"

class GameAdapter;
namespace engine {
class Text;
}

namespace rocket_run {

class ScoreManager final : public Singleton<ScoreManager> {
public:
    void UpdateScore(int points);
    void ResetCurrentScore() { UpdateScore(-_currentScore); }
    void UpdateScoreTexts(); // shows the present and the best score, and stores a new best score
    // Changes only the stored best score. GetBestScore() returns the new value only after the next start of the game.
    void SetBestScore(int score);
    bool HasNewHighScore() const { return _bestScore < _currentScore; }
    int GetCurrentScore() const { return _currentScore; }
    int GetBestScore() const { return _bestScore; }

private:
    void OnCreate() override;
    Needed<GameAdapter> _behaviour;
    Needed<Text> _scoreLabel, _bestScoreText, _currentScoreText;
    int _currentScore = 0, _bestScore = 0;

    DESCRIBE(ScoreManager, Singleton<ScoreManager>, _behaviour, _scoreLabel, _bestScoreText, _currentScoreText)
};

/// The game's own coins, and what things cost.
class CoinManager final : public Singleton<CoinManager> {
public:
    int Coins() const;
    void AddCoins(int amount);
    void SpendCoins(int amount) { AddCoins(-amount); } // this can leave the child with less than 0 coins

    int _rocketUnlockPrice = 80, _continuePlayPrice = 10, _boostPrice = 30;
    int _giftRewardCoins = 40, _videoRewardCoins = 20;

private:
    void OnStart() override { AddCoins(0); }
    int _startCoins = 0;
    std::vector<Ref<Text>> _coinTexts;

    DESCRIBE(CoinManager, Singleton<CoinManager>, _startCoins, _coinTexts, _rocketUnlockPrice, _continuePlayPrice,
             _boostPrice, _giftRewardCoins, _videoRewardCoins)
};

}
