#include "games/follow_mum/game_manager.h"
#include "games/host/guide/guide.h"
#include "games/kit/score_manager.h"
#include <utility>

namespace follow_mum {

COMPONENT(followmumsplash);
COMPONENT(FollowMumTutorial);
COMPONENT(GameManager);

using GameKit::ScoreManager;

void FollowMumTutorial::OnStart()
{
    _Myinstance = this;
    if (GameStore::GetInt(GameConstants::KeyOfGame(GameConstants::TUTORIAL)) != 1)
        return AudioController::Current().PlayTutorialAudio(0);
    CurrentTutorialCount = TutorialCount;
    IsDone = true;
}

void FollowMumTutorial::OnFrame()
{
    const GameSessionController& session = *GameManager::Instance->gameSession;
    HintPointers->SetShown(!IsDone || HasStopped());
    _swipe->SetShown(session.flock->allowToMove);
    if (!session.flock->allowToMove)
        ExpectNothing(); // the child should only watch mum
    if (!_swipe->IsShown())
        return;
    const Cell step = session.leader->GetNextPosition() - session.flock->Position();
    const float degrees = DegreesOf({float(step._x), float(step._y)});
    _swipe->SetAngle(degrees);
    _hand->SetAngle(-degrees);
}

void FollowMumTutorial::Warn()
{
    Warningtext->Show();
    AudioController::Current().PlayTutorialAudio(1);
}

void GameManager::OnStart()
{
    Time::FrameRate = _targetFrameRate;
    gameSession->GameOver.Add(this, [this] { GameOver(); });
    ScoreManager::instance()->ScoreUpdated.Add(this, [](int turns) { UIController::KeepResult(turns); });
    ScoreManager::instance()->Reset();
    PrepareGame();
}

void GameManager::SetState(GameState state)
{
    if (state != _state)
        GameStateChanged.Raise(state, std::exchange(_state, state));
}

void GameManager::PrepareGame()
{
    SetState(GameState::Prepare);
    if (std::exchange(_isRestart, false))
        StartGame();
}

void GameManager::StartGame()
{
    After(0.05f, [this] { StartNewSession(); });
}

void GameManager::StartNewSession()
{
    if (gameSession->IsSessionOver())
        gameSession->Reset();
    gameSession->StartNewSession();
    SetState(GameState::Playing);
}

void GameManager::CreateNewCharacter()
{
    ScoreManager::instance()->Reset(); // a new family begins with a score of 0
    gameSession->Reset();
    if (_state == GameState::Playing)
        gameSession->StartNewSession();
}

void GameManager::GameOver()
{
    if (_state == GameState::GameOver)
        return;
    gameSession->StopTurns();
    SetState(GameState::GameOver);
    ++*GameCount;
    const int score = ScoreManager::instance()->Score();
    UIController::_uiController->OpenPopup(score != 0 ? GamePopups::HighScore : GamePopups::GameOver, score);
}

}
