#pragma once
#include "core/single/scene_singleton.h"

namespace GameKit {

/// Counts the points of one game, and knows the child's high score. A new high score is stored at once.
class ScoreManager final : public SceneSingleton<ScoreManager> {
public:
    void Reset(); // call it when a new game begins
    void AddScore(int amount = 1);
    void UpdateHighScore(int newHighScore); // does nothing if the present high score is higher

    int Score() const { return _score; }
    int HighScore() const { return _highScore; }
    bool HasNewHighScore() const { return _hasNewHighScore; } // true if the present score is a new high score

    Event<int> ScoreUpdated, HighscoreUpdated;

private:
    void OnCreate() override;

    std::string _key = "HIGHSCORE"; // the key under which the high score is stored
    int _score = 0, _highScore = 0;
    bool _hasNewHighScore = false;

    DESCRIBE(ScoreManager, SceneSingleton<ScoreManager>, _key)
};

}
