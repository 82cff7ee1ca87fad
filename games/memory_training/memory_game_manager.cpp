#include "games/memory_training/memory_game_manager.h"
#include "games/kit/score_manager.h"
#include <utility>

namespace MemoryTrainingGame {

COMPONENT(Memory_Splash);
COMPONENT(SoundManager);
COMPONENT(Memory_GameManager);

using GameKit::ScoreManager;

GameResult Memory_Splash::Result() const { return {ScoreManager::instance()->HighScore()}; }
int Memory_Splash::HeaderScore() const { return ScoreManager::instance()->Score(); }

void Memory_Splash::OnStart()
{
    GameAdapter::OnStart();
    ScoreManager::instance()->ScoreUpdated.Add(this, [this](int) { ShowScore(); });
}

void Memory_GameManager::OnStart()
{
    Time::FrameRate = targetFrameRate;
    checkHit->LevelFailed.Add(this, [this] { GameOver(); });
    if (BaseGameBehaviour::IsRestart())
        StartGame();
}

void Memory_GameManager::SetState(GameState state)
{
    if (const GameState old = std::exchange(_state, state); old != state)
        GameStateChanged.Raise(state, old);
}

void Memory_GameManager::StartGame()
{
    ScoreManager::instance()->Reset();
    Get<Memory_Splash>()->SwitchHud();
    SetState(GameState::Playing);
    Sounds().PlayMusic(Sounds().background);
    checkHit->Restart();
}

void Memory_GameManager::GameOver()
{
    Sounds().StopMusic();
    SetState(GameState::GameOver);
    ++GameCount;
}

Routine Memory_GameManager::RestartGame(float delay)
{
    co_await Seconds(delay);
    if (_state == GameState::GameOver) // a second tap doesn't start another
        StartGame();
}

}
