#include "games/egg_up/game_manager.h"
#include "engine/ui/input.h"
#include "games/egg_up/tower.h"
#include "games/host/game_launcher.h"
#include "games/host/guide/guide.h"
#include <cmath>

using namespace EggConstantClass;

namespace Egg_up {

class EggSplashManager final : public GameLauncher {
    LaunchRules Rules() const override
    {
        return {._prefix = "EU", ._highscoreIsCoins = true, ._highest = Highest::Level};
    }
    void TakeFromHost() override
    {
        GameStore::Set(DIAMOND, 0);
        GameLauncher::TakeFromHost();
    }
    /// Called when the child plays a completed level again. Stores the level's number plus 1, because
    /// UIController::ReplayLevel then subtracts 1.
    void RestartLevel() override { GameStore::Set(LevelKey, FirstInScene<GameManager>()->Level() + 1); }

    DESCRIBE(EggSplashManager, GameLauncher)
};

COMPONENT(EggSplashManager);
COMPONENT(GameManager);

void GameManager::OnStart()
{
    _level = GameStore::GetInt(LevelKey);
    CurrentLevelText->SetValue(_level + 1);
    totalHeight = 5 * _level + 35;
    AddDiamonds(0);
    ShowProgress();
    Get<LevelGenerator>()->MakeLevel(totalHeight);
}

/// Shows how far the child must drag to bring the next leaf (platform) below the egg. The hint is there until the egg
/// has reached the second leaf, and later whenever the child stops playing.
void GameManager::ShowHint()
{
    constexpr float LengthOfClip = 400;
    const float turn = LevelGenerator::TurnToLeafAbove(landing);
    holdToRotate->SetShown(turn != 0 && (HasStoppedAt(currentHeight) || lastHeight <= 1));
    if (!holdToRotate->IsShown() || Input::Pointer()._isDown)
        return;
    const float way = turn / Owner().GetBelow<RotateLevel>()->sensitivity;
    const float stretch = way / LengthOfClip;
    holdToRotate->SetAnchored({-way / 2, holdToRotate->Anchored()._y});
    holdToRotate->SetScale({stretch, 1, 1});
    holdToRotate->Find("Hand")->SetScale({1 / std::abs(stretch), 1, 1});
}

void GameManager::OnFrame()
{
    constexpr float LongestFall = 4.5f;
    backgroundOverlay->SetOpacity(
        Towards(backgroundOverlay->Tint()._a, backgroundAlpha, backgroundAlphaSpeed * Time::Frame()));
    if (gameOver)
        return;
    ShowHint();
    const float height = player->WorldPosition()._y;
    if (height > finishLine->WorldPosition()._y)
        GameOver(true);
    else if (height < lastHeight - LongestFall)
        GameOver(false);
}

void GameManager::AddDiamonds(int count)
{
    const int diamonds = GameStore::Add(DIAMOND, count);
    diamondCount->SetValue(diamonds);
    BaseGameBehaviour::KeepResult(diamonds);
}

void GameManager::Jumped(Point3 position)
{
    AudioController::Current().PlayClip(jumpAudio);
    landing = position._y;
    if (position._y >= lastHeight + 0.2f) {
        lastHeight = position._y;
        ++currentHeight;
        ShowProgress();
        CopyTo(*plusEffect, &Owner(), position + Point3{0.7f, 0, 0}, plusEffect->Rotation());
    }
}

void GameManager::ShowProgress()
{
    const float part = float(currentHeight) / float(totalHeight);
    backgroundAlpha = 0.7f * part;
    progressBar->SetSilently(part);
    backgroundParticles->SetRate(4 * part);
}

void GameManager::GameOver(bool success)
{
    gameOver = true;
    UIController& host = *UIController::_uiController;
    const int diamonds = GameStore::GetInt(DIAMOND);
    if (!success) {
        DisablePlayer();
        holdToRotate->Hide();
        AudioController::Current().PlayGameOver();
        return host.OpenPopup(GamePopups::GameOver, diamonds, _level);
    }
    After(1.5f, [this] { DisablePlayer(); });
    const bool hasNext = _level + 1 < TOTAL_LEVEL;
    if (hasNext)
        GameStore::Set(LevelKey, _level + 1);
    AudioController::Current().PlayVictoryMsg();
    host.CreateCustomPopup({._showsScore = true, ._leadsOn = hasNext, ._score = diamonds}, GameStore::GetInt(LevelKey));
}

}
