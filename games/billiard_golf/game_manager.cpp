#include "game_manager.h"
#include "core/extensions/collections.h"
#include "games/host/store/game_store.h"
#include "games/kit/score_manager.h"
#include "player_controller.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace BilliardGolf {

COMPONENT(ObstacleManager);
COMPONENT(BilliardGolf_GameManager);

constexpr std::string_view LoadedLevel = "loadedLevel"; // the course that the child has reached, from 1

Object* ObstacleManager::Build(const ObstacleData& piece, Object& parent, Point3 offset) const
{
    for (const Ref<Object>& original : obstacles)
        if (original->NameText() == piece.id) {
            Object& copy = CopyTo(*original, &parent, piece.position + offset, piece.rotation.AsTurn());
            copy.SetScale(piece.scale);
            return &copy;
        }
    return nullptr;
}

void BilliardGolf_GameManager::OnStart()
{
    Time::FrameRate = targetFrameRate;
    if (gameMode != GameMode::LevelEditor)
        InitializeGame();
}

void BilliardGolf_GameManager::InitializeGame()
{
    GameKit::ScoreManager::instance()->Reset();
    _sounds->PlayMusic(_sounds->background);
    SetGameState(GameState::Initialize);
    cachedLevelData = ReadLevels(levelJsonPath);
    _winningShots = WinningShots();
}

void BilliardGolf_GameManager::SetGameState(GameState state)
{
    if (const GameState old = std::exchange(_gameState, state); old != state)
        GameStateChanged.Raise(state, old);
}

// ---- from course to course ----

void BilliardGolf_GameManager::StartWithPrepare()
{
    if (cachedLevelData.empty())
        return LogError("There are no courses in " + std::string(levelJsonPath));
    SetGameState(GameState::Prepare);
    int loadedLevel = GameStore::GetInt(LoadedLevel);
    if (loadedLevel < 1 || loadedLevel > int(cachedLevelData.size()))
        GameStore::Set(LoadedLevel, loadedLevel = 1);
    CreateLevel(cachedLevelData[size_t(loadedLevel - 1)]);
    After(0.5f, [this] { SetGameState(GameState::Playing); });
}

Shot BilliardGolf_GameManager::WinningShot() const
{
    const auto course = size_t(GameStore::GetInt(LoadedLevel) - 1);
    return course < _winningShots.size() ? _winningShots[course] : Shot{};
}

void BilliardGolf_GameManager::RestartGame(float delay)
{
    GameKit::ScoreManager::instance()->Reset();
    After(delay, [this] { StartWithPrepare(); });
}

void BilliardGolf_GameManager::Finish(bool win)
{
    if (win) {
        Start(GoToNextLevel());
        return;
    }
    SetGameState(GameState::GameOver);
    e_GameFinished.Raise(false);
}

Routine BilliardGolf_GameManager::GoToNextLevel()
{
    // Count the hole and open the next course before the wait, because the child may leave while the confetti falls.
    GameKit::ScoreManager::instance()->AddScore();
    GameStore::Add(LoadedLevel, 1);
    co_await Seconds(2.5f);
    StartWithPrepare();
    SetGameState(GameState::GameOver);
    e_GameFinished.Raise(true);
}

/// How much of the view this course needs; the largest courses need all of it.
static float PartOfView(const LevelData& level)
{
    constexpr float Least = 0.62f, Width = 14, Depth = 8; // from the middle
    float part = Least;
    for (const ObstacleData& piece : level.obstacleData)
        part = std::max({part, (std::abs(piece.position._x) + piece.scale._x / 2) / Width,
                         (std::abs(piece.position._z) + piece.scale._z / 2) / Depth});
    return std::min(part, 1.0f);
}

void BilliardGolf_GameManager::CreateLevel(const LevelData& level)
{
    if (newBox)
        newBox->DestroyAfter(1); // when the camera has left it
    newBox = &Make("ObstacleBox", &Owner());
    const auto turn = size_t(gameCount++);
    const Point3 place = turn % 2 == 0 ? offset : Point3{};
    if (!playerController) {
        playerController = Copy(*playerPrefab, &Owner()).Get<PlayerController>();
        hole = &Copy(*holePrefab, &Owner());
    }
    playerController->PutAt(level.playerPosition + place);
    hole->SetPosition(level.holeData.position + place);
    hole->SetRotation(level.holeData.rotation.AsTurn());
    for (const ObstacleData& piece : level.obstacleData)
        obstacleManager->Build(piece, *newBox, place);
    _view->SetOffset(place, PartOfView(level));
    InTurn(_beside, turn)->SetScale(PartOfView(level));
}

}
