#include "games/treasure_miner/manage.h"
#include "engine/draw/camera.h"
#include "games/host/guide/guide.h"
#include <algorithm>

namespace treasure_miner {

COMPONENT(HandleTreasureMinerBehavior);
COMPONENT(Manage);

constexpr std::string_view TreasureLockProgress = "TreasureLock";
constexpr int LevelsInAPack = 10, UnshuffledLevels = 3;

GameResult HandleTreasureMinerBehavior::Result() const { return {std::max(Manage::Lock() - 1, 0) * 100}; }

int StarsFor(int level, int moves)
{
    const int allowed = level <= 25 ? 20 : 25;
    return moves <= allowed ? 3 : moves <= allowed + 10 ? 2 : 1;
}

int Manage::Lock() { return std::clamp(GameStore::GetInt(TreasureLockProgress), 0, LevelsInAPack); }

const std::vector<Levels::Level>& Manage::CurrentLevelsPack() const
{
    const std::array packs{&_levels->EasyLevels, &_levels->MedLevels, &_levels->HardLevels};
    return *packs[std::min(size_t(Host()._difficultyLevel), packs.size() - 1)];
}

void Manage::OnStart()
{
    GameAudio().PlayMusic(SplashMusic);
    if (BaseGameBehaviour::IsRestart())
        ShowLevels();
}

void Manage::OnFrame()
{
    Mylevel->SetNumber(Level + 1);
    Moves->SetNumber(Move());
    const Home* next = Output2 ? Output2->NextToTurn() : nullptr;
    const bool isFirst = Level == 0 && Move() == 0 && Lock() == 0;
    _firstHelp->SetShown(next && (HasStoppedAt(Move()) || isFirst));
    if (_firstHelp->IsShown())
        _firstHelp->SetWorldPosition(Camera::Main()->ToScreen(next->Owner().WorldPosition()));
}

// ---- screens ----

void Manage::ShowOnly(Object& screen)
{
    for (const Ref<Object>& one : {SplashCanvas, LevelSelection, gameplayObject})
        one->SetShown(one.Get() == &screen);
}

void Manage::ShowSplash()
{
    Host().LoadSplashHeader();
    ShowOnly(*SplashCanvas);
}

void Manage::ShowLevels()
{
    Host().SwitchHud();
    ShowOnly(*LevelSelection);
    std::vector<int> tiles(LevelsInAPack, LevelTile::Locked);
    // Here, 1 only means that the level is won. The tiles of this game hide their stars.
    std::fill_n(tiles.begin(), std::min(Lock(), LevelsInAPack), 1);
    if (Lock() < LevelsInAPack)
        tiles[size_t(Lock())] = 0;
    _list->Fill(std::move(tiles));
}

void Manage::GoBackToLevelScreen()
{
    if (Output2)
        Output2->Destroy();
    ShowLevels();
}

void Manage::LoadGameplay(int level)
{
    Level = std::min(level, LevelsInAPack - 1);
    ShowOnly(*gameplayObject);
    GameAudio().PlayMusic(GameplayMusic);
    Start(Loading());
}

Routine Manage::Loading()
{
    Object& curtain = *gameplayObject->Find("Hud/Loading");
    curtain.Show();
    co_await Seconds(1);
    Startgame();
    co_await Seconds(1);
    curtain.Hide();
}

// ---- levels ----

void Manage::Startgame()
{
    if (Output2)
        Output2->Destroy();
    Output2 = Copy(*_mine, gameplayObject.Get()).Get<Mine>();
    Output2->GoldFound.Add(this, [this] { GameStore::Raise(TreasureLockProgress, Level + 1); });
    Output2->Won.Add(this, [this] { Winmenu(); });
    Output2->Dig(CurrentLevelsPack().at(size_t(Level)), Level >= UnshuffledLevels);
}

void Manage::Winmenu()
{
    Host().ShowScore();
    Host().ShowLevelComplete(StarsFor(Level, Move()), {._close = [this] { GoBackToLevelScreen(); },
                                                       ._again = [this] { Startgame(); },
                                                       ._next = [this] { LoadNextLevel(); }});
}

void Manage::LoadNextLevel() { ++Level < LevelsInAPack ? Startgame() : GoBackToLevelScreen(); }

}
