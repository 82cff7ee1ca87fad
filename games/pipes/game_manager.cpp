#include "games/pipes/game_manager.h"
#include "backend/client/online.h"
#include "core/extensions/collections.h"
#include "engine/scene/tried.h"
#include "engine/ui/input.h"
#include "games/host/screens/count_down.h"
#include "shell/screens/ui_manager.h"
#include <algorithm>

namespace pipes {

COMPONENT(PipesMainMenu);
COMPONENT(GameManager);

namespace {

constexpr int TOTAL_LEVEL = 10; // the last level that is played, counted from 0 like CURRENT_LEVEL

UIController& Host() { return *UIController::_uiController; }
void Play(const Clip& clip) { AudioController::Current().PlayEffect(clip); }
std::string HighestKey() { return GameConstants::KeyOfGame(GameConstants::HIGHEST_LEVEL); }

}

void PipesMainMenu::OnStart()
{
    selectedMission = Host().GetDifficultyIndex() + 1;
    std::vector<int> levelCounts;
    for (const Ref<Object>& mission : _missions)
        levelCounts.push_back(int(mission->Get<LevelsManager>()->levels.size()));
    _data->InitGameData(levelCounts);
    GameLauncher::OnStart();
}

void PipesMainMenu::TakeFromHost()
{
    GameLauncher::TakeFromHost();
    *CURRENT_LEVEL = std::min(*CURRENT_LEVEL, TOTAL_LEVEL);
}

void GameManager::OnStart()
{
    const LevelsManager& mission = PipesMainMenu::instance().Mission();
    *CURRENT_LEVEL = NearestPlace(*CURRENT_LEVEL, mission.levels.size());
    PipesMainMenu::instance().selectedLevel = _id = *CURRENT_LEVEL + 1;
    levelText->SetValue(_id);
    _timer->SetUp(mission.starsTimePeriod);
    _timer->_starDropped.Add(this, [this] { Play(dropStarSFX); });
    _timer->_ranOut.Add(this, [this] { OnTimeOut(); });
    _board->_pipePressed.Add(this, [this](int index) { OnPipeClick(index); });
    UIManager::LoadUI<CountDown>(true).Show(3, While(this, [this] { PopulateGame(); }));
}

void GameManager::PopulateGame()
{
    UIManager::DestroyUI<CountDown>();
    if (CurrentLevel().paths.empty())
        LogError("You need to define at least one path in level{}", _id);
    _board->BuildTheGrid(PipesMainMenu::instance().Mission(), CurrentLevel());
    _hint->Hide();
    _timer->isPaused = false;
    CheckLevelComplete();
}

void GameManager::OnFrame()
{
    if (_openDialog && Input::TakeBackKey())
        Resume();
}

void GameManager::OnPipeClick(int index)
{
    if (!IsRunning() || Host().IsPause)
        return;
    Play(rotateSFX);
    movesText->SetValue(++moves);
    _board->gridCells[size_t(index)]->DelayedRotation();
    CheckLevelComplete();
}

// ---- first help, and the end of a level ----

/// Returns true if water would reach every flower with this pipe as it is now and all others as in the solution. This
/// pipe may differ from the solution: a pipe with three openings can be right in two positions.
bool GameManager::LiesRight(size_t index) const
{
    const LevelsManager& mission = PipesMainMenu::instance().Mission();
    GridUtil::GridCells openings;
    for (const Level::Cell& cell : CurrentLevel().cells) {
        const PipesManager::Pipe* right = GridUtil::GetPipeByIdentifier(cell.solution);
        openings.push_back(right ? std::optional(right->openings) : std::nullopt);
    }
    openings[index] = _board->gridCells[index]->pipe;
    return std::ranges::all_of(CurrentLevel().paths, [&](const Level::Path& path) {
        const GridUtil::HashPath reached = GridUtil::FindPath(openings, path.sourceIndex, path.destinationIndex,
                                                              mission.numberOfRows, mission.numberOfCols, false);
        return !GridUtil::GetGridPath(reached, path.sourceIndex, path.destinationIndex).empty();
    });
}

/// In the first level a hand taps the pieces that don't lie right yet.
void GameManager::ShowFirstHelp()
{
    _firstHelp->Hide();
    for (size_t index = 0; _id == 1 && index < _board->gridCells.size(); ++index) {
        if (CurrentLevel().cells.at(index).solution.empty() || LiesRight(index))
            continue;
        _firstHelp->SetWorldPosition(_board->gridCells[index]->Owner().WorldPosition());
        return _firstHelp->Show();
    }
}

void GameManager::CheckLevelComplete()
{
    if (!_board->CheckLevelComplete())
        return ShowFirstHelp();
    _firstHelp->Hide();
    _timer->isPaused = true;
    const int steps = (_timer->TimeLeft() + scorePeriod - 1) / std::max(scorePeriod, 1);
    const PipesMainMenu& menu = PipesMainMenu::instance();
    menu._data->SaveCompletion(menu.selectedMission, _id, _timer->starsCount, steps * pointsFactor);
    GameStore::Set(HighestKey(), _id);
    BaseGameBehaviour::KeepResult(steps * pointsFactor, *CURRENT_LEVEL = _id);
    _completed->Show();
    _completed->SetLevelTitle(std::to_string(_id));
    _completed->SetTime(_timer->TimeLeft());
    _completed->SetBestScore(
        menu._data->FindMissionDataById(menu.selectedMission).levelsData[size_t(_id - 1)].bestScore);
    Burst("Confetti", _completed->Owner(), 2);
    Play(completedSFX);
    Log("Level completed");
    Start(HandOver());
}

Routine GameManager::HandOver()
{
    co_await Seconds(2);
    co_await Tried(_completed->CountUp(_timer->TimeLeft(), scorePeriod, pointsFactor));
    _completed->Hide();
    Host().stars = _timer->starsCount;
    Host().CreateCustomPopup({._showsStars = true,
                              ._showsScore = true,
                              ._leadsOn = *CURRENT_LEVEL <= TOTAL_LEVEL,
                              ._score = _completed->FinalScore},
                             *CURRENT_LEVEL);
}

void GameManager::OnTimeOut()
{
    _timer->isPaused = true;
    After(2, [] { Host().OpenPopup(GamePopups::GameOver, GameStore::GetInt(HighestKey())); });
}

void GameManager::NextLevel()
{
    if (_id >= TOTAL_LEVEL)
        return Play(lockedSFX);
    Host().OnQuitFunctions();
    MiniGameHandler::instance()->RestartLevel();
}

// ---- dialogs ----

void GameManager::ShowDialog(Object& dialog)
{
    _timer->isPaused = true;
    _openDialog = &dialog;
    dialog.Show();
}

void GameManager::Pause()
{
    if (IsRunning())
        ShowDialog(*_pauseDialog);
}

void GameManager::Resume()
{
    if (!_openDialog)
        return;
    _openDialog->Hide();
    _openDialog = nullptr;
    _timer->isPaused = false;
}

void GameManager::IncreaseTime()
{
    if (IsRunning())
        CheckInternetConnection(While(this, [this](bool isConnected) { OnConnectionKnown(isConnected); }));
}

void GameManager::OnConnectionKnown(bool isConnected)
{
    if (!IsRunning())
        return;
    if (!isConnected)
        return ShowDialog(*noConnectionDialog);
    if (_timer->incCount > 0)
        return Play(_timer->IncreaseTime() ? increaseSFX : lockedSFX);
    Play(lockedSFX);
    ShowDialog(*increaseTimeDialog);
}

void GameManager::RefillExtensions()
{
    _timer->ResetIncCounter();
    Resume();
}

}
