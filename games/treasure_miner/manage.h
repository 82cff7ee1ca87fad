#pragma once
#include "engine/scene/needed.h"
#include "games/host/game_adapter.h"
#include "games/kit/levels.h"
#include "games/treasure_miner/tunnel.h"

namespace treasure_miner {

/// Reports the child's coins to the school. Each level that the child has won brings 100 coins. Only the first level
/// brings none; this is intended.
class HandleTreasureMinerBehavior final : public GameAdapter {
public:
    GameResult Result() const override;

    DESCRIBE(HandleTreasureMinerBehavior, GameAdapter)
};

int StarsFor(int level, int moves);

/// Runs the game: shows the splash screen, the list of levels, or the level that the child plays. There is a pack of
/// levels for each difficulty. When the child wins a level, the next one is unlocked in all three packs.
class Manage final : public Singleton<Manage> {
public:
    void ShowSplash();
    void ShowLevels();
    void LoadGameplay(int level);
    void Startgame();
    void LoadNextLevel();
    void GoBackToLevelScreen();
    void loadmenu() { After(3, "GoBackToLevelScreen"); }
    bool HasNextLevel() const { return size_t(Level) + 1 < CurrentLevelsPack().size(); }

    static int Lock(); // returns how many levels the child has won; only these levels and the next one are open
    const std::vector<Levels::Level>& CurrentLevelsPack() const;
    int Move() const { return Output2 ? Output2->Move : 0; }

    int Level = 0;
    Ref<Mine> Output2; // the level that the child is playing

private:
    void OnStart() override;
    void OnFrame() override;
    void ShowOnly(Object& screen);
    Routine Loading();
    void Winmenu();
    GameAdapter& Host() const { return *Get<GameAdapter>(); }

    Needed<Levels> _levels;
    Needed<Object> SplashCanvas, LevelSelection, gameplayObject, _mine;
    Ref<Object> _firstHelp;
    Needed<LevelPages> _list;
    Needed<Text> Mylevel, Moves;
    Clip SplashMusic, GameplayMusic;

    DESCRIBE(Manage, Singleton<Manage>, _levels, SplashCanvas, LevelSelection, gameplayObject, _mine, _firstHelp, _list,
             Mylevel, Moves, SplashMusic, GameplayMusic, ShowSplash, ShowLevels, LoadGameplay, Startgame, LoadNextLevel,
             GoBackToLevelScreen, loadmenu)
};

}
