#pragma once
#include "engine/scene/needed.h"
#include "games/host/game_adapter.h"
#include "games/kit/levels.h"
#include "games/sliding_blocks/blockout.h"
#include "games/sliding_blocks/game_data.h"

namespace sliding_blocks {

class HandleBlockoutBehavior final : public GameAdapter {
public:
    GameResult Result() const override { return {GameData::bestScore()}; }
    GameData gameDataInstance;

    DESCRIBE(HandleBlockoutBehavior, GameAdapter)
};

/// Main menu, level list and play lie side by side, and slide together. Nothing on them takes a tap meanwhile.
class Panels final : public Component {
public:
    enum Screen { MainMenu, LevelList, Play };
    void SlideTo(Screen screen, float delay = 0, Action arrived = nullptr);

    int mode = 0; // 1: the screens fade through black instead of sliding

private:
    void OnStart() override { Start(fadeOut()); }
    Routine Change(Screen from, float delay, Action arrived);
    Routine fadeIn();
    Routine fadeOut();
    void Place(float at) { Owner().SetAnchors({-at, 0}, {1 - at, 1}); }

    Needed<Object> mask;
    Screen currentScene = MainMenu;

    DESCRIBE(Panels, Component, mode, mask)
};

class MainScript;

class LevelMenu final : public Component {
public:
    void Open(); // from the main menu
    void refreshView();
    void clickLevel(int level);
    void continueLevel() { clickLevel(0); }
    void backMain();
    void chooseDiff();
    void selectDifficulty(int level); // 0 easy, 1 medium, 2 hard

private:
    void UseSetOf(int level);

    Needed<Object> difficultPanel;
    std::vector<Ref<Object>> _setSigns; // one for each set; only that of the chosen set shows
    Needed<LevelPages> _levels;
    Needed<MainScript> _play;
    bool enableLock = true;
    std::optional<int> levelsDifficulty; // while unset, the game's own difficulty is used

    DESCRIBE(LevelMenu, Component, difficultPanel, _setSigns, _levels, _play, enableLock, Open, clickLevel,
             continueLevel, backMain, chooseDiff, selectDifficulty)
};

/// The screen of play.
class MainScript final : public Component {
public:
    void init();
    void refreshView();
    void OnRetryClick();
    void loadLevelScene();
    void showTipPanel();
    void showTip();
    void KeepWin();
    void gameWin();
    void NextLevel(); // after the last comes the first

private:
    Needed<blockout> _board;
    Ref<LevelMenu> _levelMenu;
    Needed<Text> lb_level;
    Needed<Button> btnTip;
    Needed<Object> _tipPanel;

    DESCRIBE(MainScript, Component, _board, _levelMenu, lb_level, btnTip, _tipPanel, OnRetryClick, loadLevelScene,
             showTipPanel, showTip, KeepWin, gameWin)
};

/// The game's own card for a won level, in place of the popup that other games use.
class WinPanel final : public Component {
public:
    void showHidePanel();
    void OnRetryEventHandler();
    void OnContinueEventHandler();
    void OnBackHandler();

private:
    void OnEnable() override;
    void OnHideCompleted();
    MainScript& Play() const { return *Owner().GetAbove<MainScript>(); }

    Ref<Object> bg, btnBack, btnConti;
    bool isShowed = false, canShow = true, isOver = false;

    DESCRIBE(WinPanel, Component, bg, btnBack, btnConti, showHidePanel, OnRetryEventHandler, OnContinueEventHandler,
             OnBackHandler)
};

/// Asks the child whether to take a block away. It covers the screen of play.
class TipPanel final : public Component {
public:
    void yesHandler();
    void noHandler();

private:
    void OnEnable() override;
    void Close(bool accepted);

    Needed<Object> bg;
    bool isShowed = false;
    Event<> _accepted;

    DESCRIBE(TipPanel, Component, bg, _accepted, yesHandler, noHandler)
};

}
