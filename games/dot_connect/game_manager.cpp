#include "games/dot_connect/game_manager.h"
#include "games/host/game_launcher.h"
#include "games/kit/meters.h"
#include "shell/screens/ui_manager.h"
#include <algorithm>

namespace dotconnect {

class DotConnectSplash final : public GameLauncher {
    LaunchRules Rules() const override { return {._prefix = "dcG", ._hasFirstRun = false, ._highscoreIsCoins = true}; }
    void OnClickStart() override
    {
        GameLauncher::OnClickStart();
        GameManager::Instance()->NextLevel();
    }
    DESCRIBE(DotConnectSplash, GameLauncher)
};

COMPONENT(DotConnectSplash);
COMPONENT(GameManager);

static int Difficulty() { return BaseGameBehaviour::InputParameters()._difficultyLevel; }

void GameManager::Initialize()
{
    if (!_progress.Load()) {
        _progress.hint_amount = startingHints;
        _progress.num_levels_till_ad = numLevelsBetweenAds;
    }
    if (startingStars >= 1)
        _progress.star_amount = startingStars;
    gameGrid->Changed.Add(this, [this] { _progress.Unfinished(_level->Id()) = gameGrid->GetBoard().Saved(); });
    gameGrid->ActiveLevelCompleted.Add(this, [this](int moves) { OnActiveLevelComplete(moves); });
    MiniGameHandler::StopAllSound.Add(this, [this] { Stop(_comingPopup); }); // the game is being left
}

// ---- levels ----

int GameManager::PackIndex() const { return _pack ? int(_pack - Packs().data()) : Difficulty(); }

/// Returns the key under which the highest level reached is stored. The pack that belongs to the host's difficulty uses
/// the game's usual key. Each other pack has its own key, so that the child keeps its level in every pack.
std::string GameManager::HighestKey() const
{
    return GameConstants::KeyOfGame(GameConstants::HIGHEST_LEVEL) + (PackIndex() == Difficulty() ? "" : _pack->packId);
}

int GameManager::NextIndex() const { return std::clamp(GameStore::GetInt(HighestKey()), 0, LastIndex()); }

std::vector<LevelData>& GameManager::LevelDatas(const PackInfo& pack)
{
    std::vector<LevelData>& levels = _levelsOfPacks[pack.packId];
    for (size_t i = levels.size(); i < pack.levelFiles.size(); ++i)
        levels.emplace_back(pack.levelFiles[i], pack.packId, int(i));
    return levels;
}

void GameManager::StartLevel(const PackInfo& pack, int level)
{
    Stop(_comingPopup);
    _pack = &pack;
    _level = &LevelDatas(pack)[size_t(level)];
    curntlvl->SetNumber(level + 1);
    lastLevelButton->SetShown(level > 0);
    nextLevelButton->SetShown(level < NextIndex());
    gameGrid->SetupLevel(*_level, _progress.Unfinished(_level->Id()));
    ShowAmounts();
    LevelStarted.Raise();
}

void GameManager::NextLevel()
{
    if (PackIndex() >= 0 && PackIndex() < int(Packs().size()))
        StartLevel(Packs().at(size_t(PackIndex())), NextIndex());
}

void GameManager::LastLevel()
{
    if (_level && _level->LevelIndex > 0)
        StartLevel(*_pack, _level->LevelIndex - 1);
}

void GameManager::OnActiveLevelComplete(int moves)
{
    constexpr float TimeToAdmire = 0.9f;
    const int number = _level->LevelIndex + 1;
    const bool isPerfect = moves <= int(_level->LinePositions().size());
    if (isPerfect && !HasEarnedStar(*_level))
        IncreaseStarAmount(1);
    _progress.hint_amount += number > GetNumCompletedLevels(*_pack) && number % std::max(numLevelsForGift, 1) == 0;
    _progress.Complete(_level->PackId, _level->LevelIndex, isPerfect ? SaveData::Starred : SaveData::Completed);
    std::erase_if(_progress.level_save_datas, [this](const LevelSaveData& level) { return level.id == _level->Id(); });
    --_progress.num_levels_till_ad;
    _progress.Save();
    ShowAmounts();

    GameStore::Set(HighestKey(), number);
    BaseGameBehaviour::KeepResult(number, number);
    AudioController::Current().PlayVictoryMsg();
    Burst("Confetti", gameGrid->Owner(), 2);
    _comingPopup = After(TimeToAdmire, [this] { ShowPopup(); });
}

void GameManager::ShowPopup()
{
    const bool hasNext = _level->LevelIndex < LastIndex();
    const auto close = [number = _level->LevelIndex + 1] {
        UIController::_uiController->OnQuitFunctions();
        UIController::_uiController->GameFinish(number, number);
    };
    const auto again = [this] {
        UIManager::DestroyAllUIs();
        ReplayLevel();
    };
    const auto next = [this] {
        UIManager::DestroyAllUIs();
        NextLevel();
    };
    UIManager::LoadUI<CustomPopup>(true).Show({._leadsOn = hasNext}, While(this, close), While(this, again),
                                              While(this, next));
}

// ---- hints and stars ----

void GameManager::ShowHint()
{
    if (!gameGrid->IsIdle())
        return;
    if (_progress.hint_amount <= 0 && !freeHints)
        return AudioController::Current().PlayError();
    GiveHints(_progress.hint_amount > 0 ? -1 : 0);
    gameGrid->ShowHint();
}

void GameManager::GiveHints(int count)
{
    _progress.hint_amount += count;
    ShowAmounts();
}

void GameManager::IncreaseStarAmount(int count)
{
    _progress.star_amount += count;
    StarsIncreased.Raise();
}

void GameManager::ShowAmounts()
{
    hintAmountText->SetText(_progress.hint_amount > 0 ? std::to_string(_progress.hint_amount) : "+");
    _starAmountText->SetNumber(_progress.star_amount);
}

// ---- what is reached ----

SaveData::Status GameManager::StatusOf(const LevelData& level) const
{
    return _progress.StatusOf(level.PackId, level.LevelIndex);
}

bool GameManager::IsLevelLocked(const LevelData& level) const
{
    return !unlockAllLevels && level.LevelIndex > _progress.LastCompleted(level.PackId) + 1;
}

bool GameManager::IsPackLocked(const PackInfo& pack) const
{
    return !unlockAllPacks && pack.unlockType == PackUnlockType::Stars &&
           _progress.star_amount < pack.unlockStarsAmount;
}

float GameManager::GetPackProgress(const PackInfo& pack) const
{
    return float(GetNumCompletedLevels(pack)) / float(pack.levelFiles.size());
}

}
