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

/// The three screens of the game: main menu, level list and play. They lie side by side and slide together. While they
/// slide, nothing on them reacts to taps.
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
    void Open(); // called by the main menu
    void refreshView();
    void clickLevel(int level);
    void continueLevel() { clickLevel(0); }
    void backMain();
    void chooseDiff();
    void selectDifficulty(int level); // 0 easy, 1 medium, 2 hard

private:
    void UseSetOf(int level);

    Needed<Object> difficultPanel;
    std::vector<Ref<Object>> _setSigns; // a picture for each difficulty; only the chosen difficulty's picture is shown
    Needed<LevelPages> _levels;
    Needed<MainScript> _play;
    bool enableLock = true;
    // The difficulty of the listed levels. While this is empty, Open() uses the difficulty in the game's data.
    std::optional<int> levelsDifficulty;

    DESCRIBE(LevelMenu, Component, difficultPanel, _setSigns, _levels, _play, enableLock, Open, clickLevel,
             continueLevel, backMain, chooseDiff, selectDifficulty)
};

/// The screen on which the child plays a level.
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
    void NextLevel(); // opens the next level; after the last level, opens the first one again

private:
    Needed<blockout> _board;
    Ref<LevelMenu> _levelMenu;
    Needed<Text> lb_level;
    Needed<Button> btnTip;
    Needed<Object> _tipPanel;

    DESCRIBE(MainScript, Component, _board, _levelMenu, lb_level, btnTip, _tipPanel, OnRetryClick, loadLevelScene,
             showTipPanel, showTip, KeepWin, gameWin)
};

/// A card for a won level. This game never shows the card: MainScript opens the popup that other games use, too.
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

/// Asks whether the child wants a block to be taken away. It covers the screen on which the child plays.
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
