#include "games/unblock_the_ball/game_manager.h"
#include "backend/client/servers.h"
#include "core/arabic/rtl_text.h"
#include "engine/device/device.h"
#include <fmt/format.h>

namespace unblock_the_ball {

using namespace Identifiers;

COMPONENT(HandleUnblockTheBallBehaviour);
COMPONENT(GameManager);

int ReadOrCreate(std::string_view key, int first)
{
    if (!GameStore::Has(key))
        GameStore::Set(key, first);
    return GameStore::GetInt(key);
}

// ---- the host's side ----

void HandleUnblockTheBallBehaviour::OnStart()
{
    GameAdapter::OnStart();
    if (!IsRestart())
        return;
    StartGame();
    SwitchHud();
}

void HandleUnblockTheBallBehaviour::StartGame()
{
    GameManager& game = *GameManager::instance();
    if (_difficultyLevel == Difficulty::Hard)
        game.LoadRotationModePacks(1);
    else
        game.LoadStandartModePacks(_difficultyLevel == Difficulty::Easy ? 1 : 2);
    game.TotalCollectStars = game.PackKey(game.currentPack) + "stars";
}

void HandleUnblockTheBallBehaviour::Open(Object* menu)
{
    for (const Ref<Object>& each : {SplashMenu, LevelPackSelectMenu, LevelSelectionMenu})
        each->Hide(); // also the menu that opens, because a menu is only updated when it appears
    if (menu)
        menu->Show();
    ShowScore();
}

GameResult HandleUnblockTheBallBehaviour::Result() const
{
    return {GameStore::GetInt(Get<GameManager>()->TotalCollectStars)};
}

int HandleUnblockTheBallBehaviour::HeaderScore() const
{
    const GameManager& game = *Get<GameManager>();
    return GameStore::GetInt(game.PackKey(game.currentPack) + "stars");
}

// ---- from level to level ----

void GameManager::OnCreate()
{
    Singleton::OnCreate();
    ReadOrCreate(PLAYER_PREF_HINTS, PLAYER_PREF_DEFAULT_HINTS_COUNT);
    soundEnabled = ReadOrCreate(PLAYER_PREFS_SOUND, 1) == 1;
}

std::string GameManager::PackKey(int pack) const
{
    return fmt::format("{}_level_pack_{}", currentMode.levelMode, pack);
}

std::string GameManager::LevelKey(int level) const
{
    return fmt::format("{}{}_level-{}", currentMode.levelMode, currentPack, level);
}

const Level* GameManager::ChosenLevel() const
{
    if (currentPack < 1 || currentPack > currentMode.maxPacks)
        return nullptr;
    const int index = currentMode.firstLevel + (currentPack - 1) * currentMode.maxLevels + currentLevel - 1;
    return &_levels->StandardLevelsP1.at(size_t(index));
}

void GameManager::OpenPack(const Mode& mode, int pack)
{
    currentMode = mode;
    currentPack = pack;
    Adapter().OpenLevelSelectionMenu();
}

void GameManager::LoadSelectLevelScene()
{
    ClearGameplay();
    Adapter().OpenLevelSelectionMenu();
}

void GameManager::LoadHomeScene()
{
    ClearGameplay();
    Adapter().LoadSplashHeader();
    Adapter().OpenSplashMenu();
}

void GameManager::Exit() { Adapter().CloseGame(); }

void GameManager::ClearGameplay()
{
    if (CurrentGameLevelObj)
        CurrentGameLevelObj->Destroy();
    _play->Hide();
}

void GameManager::LoadGameLevel()
{
    const Level* level = ChosenLevel();
    if (!level)
        return;
    ClearGameplay();
    Adapter().CloseMenus();
    _play->Show();
    CurrentGameLevelObj = Copy(*_board, _field.Get()).Get<Board>();
    CurrentGameLevelObj->LoadLevel(*level, currentPack == 1 && currentLevel == 1);
    CurrentGameLevelObj->GoalAchieved.Add(this, [this](int stars) { FinishLevel(stars); });
    CurrentGameLevelObj->Finished.Add(this, [this](int stars) { ShowLevelCompletedDialog(stars); });
    _levelText->SetNumber(currentLevel);
    SetHintCountText();
    Adapter().SwitchHud();
}

void GameManager::PlayNextLevel()
{
    if (currentLevel >= currentMode.maxLevels)
        return LoadSelectLevelScene();
    ++currentLevel;
    LoadGameLevel();
}

void GameManager::FinishLevel(int stars)
{
    const std::string best = LevelKey(currentLevel) + "stars", pack = PackKey(currentPack);
    GameStore::Add(pack + "stars", std::max(stars - GameStore::GetInt(best), 0));
    GameStore::Raise(best, stars);
    if (currentLevel < currentMode.maxLevels)
        GameStore::Set(LevelKey(currentLevel + 1), 1);
    else {
        GameStore::Set(pack + "completed", 1);
        if (currentPack < currentMode.maxPacks)
            GameStore::Set(PackKey(currentPack + 1), 1);
    }
    Adapter().ShowScore();
}

void GameManager::ShowLevelCompletedDialog(int stars)
{
    Adapter().ShowLevelComplete(stars, {._close = [this] { LoadSelectLevelScene(); },
                                        ._again = [this] { RestartLevel(); },
                                        ._next = [this] { PlayNextLevel(); }});
}

// ---- hints ----

void GameManager::ShowHint()
{
    Hint& hint = *CurrentGameLevelObj->_hint;
    if (GameStore::GetInt(PLAYER_PREF_HINTS) <= 0 || hint.IsShowing() || CurrentGameLevelObj->IsWayMade())
        return;
    GameAudio().PlaySecondarySFXSound(SoundManager::instance()->hintSound);
    GameStore::Add(PLAYER_PREF_HINTS, -1);
    SetHintCountText();
    hint.Start(hint.ShowHintPath());
}

void GameManager::SetHintCountText()
{
    _hintText->SetText(
        fmt::format("{} ({})", RtlText::LookUp("KEY_UNBLOCK_HINT"), GameStore::GetInt(PLAYER_PREF_HINTS)));
}

// ---- out of the app; no button that a child sees leads here ----

void GameManager::RateUs() { Device::OpenAddress(Servers::Address("store")); }
void GameManager::ShareIt()
{
    Device::Share("", RtlText::LookUp("KEY_UNBLOCK_SHARE") + " " + Servers::Address("store"));
}
void GameManager::ShowPrivacyPolicy() { Device::OpenAddress(Servers::Address("privacy policy")); }

}
