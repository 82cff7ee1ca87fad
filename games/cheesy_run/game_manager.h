#pragma once
#include "engine/scene/needed.h"
#include "games/host/game_adapter.h"

namespace engine {
class Slider;
class Text;
}

namespace cheesy_run {

class Mouse;

/// One run: its score, its time bar and what comes towards the mouse.
class GameManager final : public Component {
public:
    static Maybe<GameManager> instance();
    int Score() const { return int(_score); }
    float IncreaseSpeed() const; // units per 1/60 s, added to each thing's own speed
    void SetTime();              // fills the bar again
    void RestartGame();
    void ExitGame(); // ends the game with the score

    Needed<Mouse> _mouse;

private:
    void OnStart() override;
    void OnLateFrame() override;
    void ShowWhenToJump();
    void CreateEnemy();
    void Create(const std::vector<Ref<Object>>& kinds, float x, float y);

    std::vector<Ref<Object>> _enemy, _cheese;
    Needed<Slider> _timeBar;
    Needed<Text> _gameOverScoreText;
    Needed<Object> _things;
    Ref<Object> _hint; // shown until the first cat or trap has passed
    float _score = 0;
    double _lastTime = 0;

    DESCRIBE(GameManager, Component, _mouse, _enemy, _cheese, _timeBar, _gameOverScoreText, _things, _hint, RestartGame,
             ExitGame)
};

class CheesyRunHandleBehavior final : public GameAdapter {
public:
    GameResult Result() const override;
    void StartGameplay(); // begins a run; one that is under way ends
    void OnClickQuit() override;
    void OnClickSetting() override;

private:
    void OnStart() override;
    bool IsRunStopped() const;

    Needed<Object> _splash, _gamePlayPrefab;
    Clip _gameplayMusic;
    Ref<GameManager> _run;

    DESCRIBE(CheesyRunHandleBehavior, GameAdapter, _splash, _gamePlayPrefab, _gameplayMusic, StartGameplay)
};

/// A random element, but never the last one, which in these lists only repeats the one before it.
template <class T>
const T& AnyButLast(const std::vector<T>& list)
{
    return list.at(size_t(Random::Whole(0, int(list.size()) - 1)));
}

}
