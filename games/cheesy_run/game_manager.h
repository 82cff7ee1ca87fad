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
    float IncreaseSpeed() const; // units in 1/60 s, on top of each thing's own
    void SetTime();              // the bar is full again
    void RestartGame();
    void ExitGame(); // with the score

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
    Ref<Object> _hint; // until the first cat or trap has passed
    float _score = 0;
    double _lastTime = 0;

    DESCRIBE(GameManager, Component, _mouse, _enemy, _cheese, _timeBar, _gameOverScoreText, _things, _hint, RestartGame,
             ExitGame)
};

class CheesyRunHandleBehavior final : public GameAdapter {
public:
    GameResult Result() const override;
    void StartGameplay(); // also in place of a run that is under way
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

/// Any but the last, which lists repeat.
template <class T>
const T& AnyButLast(const std::vector<T>& list)
{
    return list.at(size_t(Random::Whole(0, int(list.size()) - 1)));
}

}
