#include "games/hexa_puzzle/game_play_ui.h"
#include "core/extensions/collections.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/text/numbers.h"
#include "engine/ui/input.h"
#include "games/hexa_puzzle/profile.h"
#include "games/hexa_puzzle/ui_controller.h"
#include "games/host/ui_controller.h"
#include <algorithm>
#include <utility>

namespace hexa_puzzle {

COMPONENT(TimeModeProgresssBar);
COMPONENT(ScoreManager);
COMPONENT(GamePlayUI);

static const GamePlaySettings& Rules() { return GamePlaySettings::Read(); }
static std::string BestScoreKey() { return GameConstants::KeyOfGame(GameConstants::HIGHSCORE); }

// ---- time ----

void TimeModeProgresssBar::SetTimer(int seconds)
{
    _shownTime = _tickGoal = remainingTime = std::clamp(seconds, 0, Rules().initialTime);
    _sinceTick = 0;
    imgTimerBar->SetSilently(float(remainingTime) / float(Rules().initialTime));
}

void TimeModeProgresssBar::AddTime(int seconds)
{
    remainingTime = std::clamp(remainingTime + seconds, 0, Rules().initialTime);
}

void TimeModeProgresssBar::OnFrame()
{
    if (!_isRunning || !UIController::Instance().IsGamePlay())
        return;
    if ((_sinceTick += Time::Frame()) >= 1) {
        --_sinceTick;
        AddTime(-1);
        _shownTime = std::exchange(_tickGoal, remainingTime);
        if (remainingTime == 0)
            return TimeOver.Raise();
    }
    imgTimerBar->SetSilently(Lerp(float(_shownTime), float(_tickGoal), _sinceTick) / float(Rules().initialTime));
}

// ---- score ----

int ScoreManager::PointsFor(int lines, int blocks)
{
    return blocks * Rules().blockScore +
           lines * (Rules().singleLineBreakScore + Rules().multiLineScoreMultiplier * (lines - 1));
}

void ScoreManager::SetScore(int score)
{
    Stop(_climbing);
    txtScore->SetText(Thousands(Score = score));
    txtBestScore->SetText(Thousands(GameStore::GetInt(BestScoreKey())));
}

void ScoreManager::AddScore(int lines, int blocks)
{
    constexpr Point AboveTheFinger{0, 260};
    const int points = PointsFor(lines, blocks);
    Score += points;
    Stop(_climbing);
    _climbing = Start(Climb(Score - points));
    Tween::Punch(txtScore->Owner(), 0.2f, 0.4f, 1);
    scoreAnimator->SetNumber(points);
    scoreAnimator->Owner().Parent()->SetWorldPosition(Input::Pointer()._position + AboveTheFinger);
    scoreAnimator->Owner().GetAbove<Animator>()->SetTrigger("Animate");
}

Routine ScoreManager::Climb(int from)
{
    for (int i = 1; i < 10; ++i) {
        txtScore->SetText(Thousands(from + i * ((Score - from) / 10)));
        AudioController::Play(&AudioController::addScoreSoundChord);
        co_await Seconds(0.02f);
    }
    txtScore->SetText(Thousands(Score));
}

// ---- a game ----

void GamePlayUI::OnCreate()
{
    blockShapeController->OnShapePlacedEvent.Add(this, [this](int lines, int blocks) { OnShapePlaced(lines, blocks); });
    blockShapeController->OnNothingFits.Add(this, [this] { TryRescueGame(GameOverReason::GRID_FILLED); });
    timeModeProgresssBar->TimeOver.Add(this, [this] { TryRescueGame(GameOverReason::TIME_OVER); });
}

void GamePlayUI::StartGamePlay(GameMode mode)
{
    const GameModeSettings& settings = Rules().Of(mode);
    ResetGame();
    currentGameMode = mode;
    progressData.remainingTimer = Rules().initialTime;
    progressData = GameProgressTracker::GetGameProgress(mode).value_or(progressData);

    gamePlay->GenerateBoard(settings);
    progressData.RestoreBoard(*gamePlay);
    blockShapeController->PrepareShapeContainer(settings, BlockShapesController::PoolOf(settings), true,
                                                progressData.currentShapesInfo);
    scoreManager->SetScore(progressData.score);
    timeModeProgresssBar->SetShown(mode == GameMode::Timed);
    timeModeProgresssBar->SetTimer(progressData.remainingTimer);
    timeModeProgresssBar->_isRunning = true;
    if (mode == GameMode::Timed && !GameStore::Has("timeTip"))
        Start(ShowTimeTips());
    // Perhaps none of the shapes in a saved game fits. Later, this is only checked after the child has placed a shape.
    if (!blockShapeController->CheckBlockShapeCanPlaced())
        TryRescueGame(GameOverReason::GRID_FILLED);
}

Routine GamePlayUI::ShowTimeTips()
{
    constexpr Point Place{0, -350}, Anchor{0.5f, 1};
    UIController::Instance().ShowTipAtPosition(Place, Anchor, "txtTimeTip1", 6);
    co_await Seconds(5);
    UIController::Instance().ShowTipAtPosition(Place, Anchor, "txtTimeTip2", 7);
    GameStore::Set("timeTip", 1);
}

void GamePlayUI::RestartGame()
{
    GameProgressTracker::DeleteProgress(currentGameMode);
    StartGamePlay(currentGameMode);
}

void GamePlayUI::ResetGame()
{
    StopAll();
    progressData = {};
    currentGameOverReason.reset();
    timeModeProgresssBar->_isRunning = false;
    blockShapeController->ResetGame();
    gamePlay->ResetGame();
    scoreManager->SetScore(0);
    UIController::Instance().tipView->Hide();
}

int GamePlayUI::GetRemainingTimer() const
{
    return currentGameMode == GameMode::Timed ? timeModeProgresssBar->GetRemainingTimer() : 0;
}

void GamePlayUI::OnPauseButtonPressed()
{
    if (currentGameOverReason || (currentGameMode == GameMode::Timed && GetRemainingTimer() < 5))
        return;
    SaveProgress();
    if (TakePress())
        UIController::Instance().Activate("PauseGame");
}

void GamePlayUI::OnShapePlaced(int lines, int blocks)
{
    ++progressData.totalShapesPlaced;
    progressData.totalLinesCompleted += lines;
    scoreManager->AddScore(lines, blocks);
    BaseGameBehaviour::KeepResult(scoreManager->Score);
    timeModeProgresssBar->AddTime(lines * Rules().addSecondsOnLineBreak);
    if (currentGameMode == GameMode::Blast)
        UpdateBombs();
    SaveProgress();
    After(1, [this] { SaveProgress(); }); // again, with the new shapes
}

void GamePlayUI::UpdateBombs()
{
    for (const Block* cell : gamePlay->allCells) {
        if (!cell->thisBomb)
            continue;
        cell->thisBomb->CountDown();
        if (cell->thisBomb->remainingCounter <= 0)
            TryRescueGame(GameOverReason::BOMB_BLAST);
    }
    Line empty = gamePlay->EmptyCells();
    if (progressData.totalShapesPlaced % Rules().addBombAfterMoves != 0 || empty.empty())
        return;
    gamePlay->PlaceBomb(*GetRandom(empty), Rules().blastModeCounter);
    if (GameStore::Raise("bombTip", 1))
        UIController::Instance().ShowTipAtPosition({0, 520}, {0.5f, 0}, "txtBombTip", 4.5f);
}

void GamePlayUI::SaveProgress()
{
    if (currentGameOverReason || progressData.totalShapesPlaced == 0)
        return;
    progressData.RecordBoard(*gamePlay);
    progressData.currentShapesInfo = blockShapeController->GetCurrentShapesInfo();
    progressData.score = scoreManager->Score;
    progressData.remainingTimer = GetRemainingTimer();
    GameProgressTracker::SaveProgress(currentGameMode, progressData);
}

void GamePlayUI::TryRescueGame(GameOverReason reason)
{
    if (currentGameOverReason)
        return;
    currentGameOverReason = reason;
    timeModeProgresssBar->_isRunning = false;
    blockShapeController->_takesShapes = false;
    AudioController::Current().PlayGameOver();
    After(1.5f, [this] { OnGameOver(); });
}

void GamePlayUI::OnGameOver()
{
    GameProgressTracker::DeleteProgress(currentGameMode);
    GameStore::Raise(BestScoreKey(), scoreManager->Score);
    ::UIController::_uiController->OpenPopup(GamePopups::HighScore, scoreManager->Score);
}

}
