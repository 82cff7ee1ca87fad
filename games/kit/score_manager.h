#pragma once
#include "core/single/scene_singleton.h"

namespace GameKit {

/// The points of one game, and the child's high score, which is stored as soon as it is beaten.
class ScoreManager final : public SceneSingleton<ScoreManager> {
public:
    void Reset(); // a new game
    void AddScore(int amount = 1);
    void UpdateHighScore(int newHighScore); // a lower one changes nothing

    int Score() const { return _score; }
    int HighScore() const { return _highScore; }
    bool HasNewHighScore() const { return _hasNewHighScore; } // true if the last points beat the old high score

    Event<int> ScoreUpdated, HighscoreUpdated;

private:
    void OnCreate() override;

    std::string _key = "HIGHSCORE"; // in the game's store
    int _score = 0, _highScore = 0;
    bool _hasNewHighScore = false;

    DESCRIBE(ScoreManager, SceneSingleton<ScoreManager>, _key)
};

}
