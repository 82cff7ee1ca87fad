#include "engine/motion/animation.h"
#include "engine/motion/tween.h"
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "games/kit/score_manager.h"
#include "games/memory_training/memory_game_manager.h"
#include "shell/language/localization_service.h"
#include <cmath>
#include <numbers>

namespace MemoryTrainingGame {

/// Shows one of three screens: the start, the game or the result. On the result screen, two circles show the score and
/// the best score.
class Memory_UIManager final : public Component {
    static GameKit::ScoreManager& Scores() { return *GameKit::ScoreManager::instance(); }

    void OnCreate() override
    {
        Manager().GameStateChanged.Add(this, [this](GameState state, GameState) {
            if (state == GameState::GameOver)
                Start(ShowGameOverUI());
            else if (state == GameState::Playing)
                ShowOnly(*_playScreen);
        });
        Scores().ScoreUpdated.Add(this, [this](int score) {
            _score->SetNumber(score);
            if (_score->IsShown())
                _score->Get<Animation>()->PlayClip("NewScore");
        });
    }

    void OnFrame() override
    {
        const CheckHit& turns = *Manager().checkHit;
        for (const Ref<Text>& best : _bestScores)
            best->SetNumber(Scores().HighScore());
        _tilesLeft->SetNumber(turns.TilesLeft());
        _counter->SetShown(Manager().showRemainedTilesCount && !turns.IsBetweenTurns());
        _watch->SetShown(!turns.CanClick());
        _touch->SetShown(turns.CanClick());
    }

    void ShowOnly(Object& screen)
    {
        for (const Ref<Object>& one : {_startScreen, _playScreen, _gameOverScreen})
            one->SetShown(one.Get() == &screen);
    }

    Routine ShowGameOverUI()
    {
        co_await Seconds(1);
        ShowOnly(*_gameOverScreen);
        _verdict->Hide();
        _bestCircle->SetFill(float(Scores().HighScore()) / float(Manager().maxScore));
        CountUp(0);
        co_await Tween::Value(*this, 0, 1, 1, [this](float time) { CountUp(time); }).Ease(Ease::Linear);

        const bool isBest = Scores().HasNewHighScore();
        _message->SetText(LocalizationService::Localize(isBest ? "KEY_MEMORY_NEW_BEST" : "KEY_MEMORY_TRY_AGAIN"));
        if (isBest)
            Manager().Sounds().PlaySound(Manager().Sounds().newBest);
        _verdict->Show();
    }

    void CountUp(float time)
    {
        const float score = std::sin(time * std::numbers::pi_v<float> / 2) * float(Scores().Score());
        _scoreCircle->SetFill(score / float(Manager().maxScore));
        _finalScore->SetNumber(int(std::lround(score)));
    }

    Needed<Object> _startScreen, _playScreen, _gameOverScreen;
    Needed<Object> _counter, _watch, _touch; // the last two tell whose turn it is
    Needed<Object> _verdict;                 // message, best score and the button to play again
    Needed<Text> _score, _tilesLeft, _finalScore, _message;
    std::vector<Ref<Text>> _bestScores;
    Needed<Image> _scoreCircle, _bestCircle;

    DESCRIBE(Memory_UIManager, Component, _startScreen, _playScreen, _gameOverScreen, _counter, _watch, _touch,
             _verdict, _score, _tilesLeft, _finalScore, _message, _bestScores, _scoreCircle, _bestCircle)
};

COMPONENT(Memory_UIManager);

}
