#include "games/cheesy_run/game_manager.h"
#include "engine/text/text.h"
#include "engine/ui/slider.h"
#include "games/cheesy_run/mouse.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "games/host/store/game_constants.h"
#include <algorithm>

namespace cheesy_run {

COMPONENT(GameManager);
COMPONENT(CheesyRunHandleBehavior);

constexpr float Floor = -2.58f, CheeseHeight = 0.7f;
constexpr float SecondsOfFullBar = 40;

Maybe<GameManager> GameManager::instance() { return FirstInScene<GameManager>(); }
float GameManager::ExtraSpeed() const { return std::min(_score / 100000, 0.15f); }
void GameManager::SetTime() { _lastTime = Time::Now(); }
void GameManager::RestartGame() { Owner().GetAbove<CheesyRunHandleBehavior>()->StartGameplay(); }
void GameManager::ExitGame() { Owner().GetAbove<GameAdapter>()->CloseGame(); }

void GameManager::OnStart()
{
    SetTime();
    Create(_enemy, 13, Floor);
    Every(3, 1, [this] { CreateEnemy(); });
}

void GameManager::Create(const std::vector<Ref<Object>>& kinds, float x, float y)
{
    CopyTo(*AnyButLast(kinds), _things.Get(), {x, y, 0});
}

void GameManager::CreateEnemy()
{
    Create(_enemy, float(Random::Whole(26, 30)), Floor);
    if (Random::Whole(0, 2) == 0)
        Create(_cheese, float(Random::Whole(26, 30)), CheeseHeight);
}

void GameManager::ShowWhenToJump()
{
    constexpr float Passed = -1, Near = 1,
                    HandBegins = 7.2f; // the hand taps 0.5 s after it appears, and the child another 0.5 s later
    if (!_hint)
        return;
    bool isComing = false;
    for (size_t i = 0; i < _things->ChildCount(); ++i) {
        const Object& thing = _things->Child(i);
        const float ahead = thing.Position()._x - _mouse->Owner().Position()._x;
        if (thing.NameText().starts_with("Cheese"))
            continue;
        if (ahead < Passed)
            return _hint->Destroy();
        isComing |= ahead > Near && ahead < HandBegins;
    }
    _hint->SetShown(isComing);
}

void GameManager::OnLateFrame()
{
    if (Time::Scale <= 0 || _mouse->IsStopped()) // while the game closes, Time::Scale is 1 even if the run has stopped
        return;
    ShowWhenToJump();
    _score += 30 * Time::Frame();
    Owner().GetAbove<GameAdapter>()->ShowScore();
    _gameOverScoreText->SetNumber(Score());
    const float left = 1 - float(Time::Now() - _lastTime) / SecondsOfFullBar;
    _timeBar->SetSilently(left);
    if (left < 0.01f)
        _mouse->TimesUp();
}

// ---- connection to games/host ----

void CheesyRunHandleBehavior::OnStart()
{
    GameAdapter::OnStart();
    if (IsRestart())
        StartGameplay();
}

GameResult CheesyRunHandleBehavior::Result() const { return {_run ? _run->Score() : 0}; }

void CheesyRunHandleBehavior::StartGameplay()
{
    Keep();
    if (_run)
        _run->Destroy();
    Time::Scale = 1;
    _splash->Hide();
    _run = Copy(*_gamePlayPrefab, &Owner()).Get<GameManager>();
    GameAudio().PlayMusic(_gameplayMusic);
    SwitchHud();
}

bool CheesyRunHandleBehavior::IsRunStopped() const { return _run && _run->_mouse->IsStopped(); }

void CheesyRunHandleBehavior::OnClickQuit()
{
    if (!IsRunStopped()) // a stopped run has its own menu, where the child can find a heart and play on, or leave
        GameAdapter::OnClickQuit();
}

void CheesyRunHandleBehavior::OnClickSetting()
{
    if (!IsRunStopped())
        GameAdapter::OnClickSetting();
}

}
