#pragma once
#include "engine/scene/needed.h"
#include "games/host/game_adapter.h"

namespace engine {
class Slider;
class Text;
}

namespace cheesy_run {

class Mouse;

/// One run of the mouse. It keeps the score and the time bar, and creates the cats, traps and cheeses that come towards
/// the mouse.
class GameManager final : public Component {
public:
    static Maybe<GameManager> instance();
    int Score() const { return int(_score); }
    /// Returns how much faster things move towards the mouse than at the start, in units per frame of 1/60 s.
    float ExtraSpeed() const;
    void SetTime(); // fills the time bar again
    void RestartGame();
    void ExitGame(); // leaves the game; the score becomes its result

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
    void StartGameplay(); // begins a new run, and ends the present one if there is one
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

/// Returns a random element of the list, but never the last one. This is intended: in
/// assets/Games/cheesy_run/Run.json, the last element of such a list is only a copy of the element before it.
template <class T>
const T& AnyButLast(const std::vector<T>& list)
{
    return list.at(size_t(Random::Whole(0, int(list.size()) - 1)));
}

}
