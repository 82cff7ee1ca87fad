#pragma once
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

private:
    Screen currentScene = MainMenu;

    DESCRIBE(Panels, Component)
};

class MainScript;

class LevelMenu final : public Component {
public:
    void Open(); // from the main menu
    void refreshView();
    void clickLevel(int level);
    void continueLevel() { clickLevel(0); }
    void backMain();

private:
    Ref<LevelPages> _levels;
    Ref<MainScript> _play;
    bool enableLock = true;

    DESCRIBE(LevelMenu, Component, _levels, _play, enableLock, Open, clickLevel, continueLevel, backMain)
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
    void gameWin();

private:
    void NextLevel();

    Ref<blockout> _board;
    Ref<LevelMenu> _levelMenu;
    Ref<Text> lb_level;
    Ref<Button> btnTip;
    Ref<Object> _tipPanel;

    DESCRIBE(MainScript, Component, _board, _levelMenu, lb_level, btnTip, _tipPanel, OnRetryClick, loadLevelScene,
             showTipPanel, showTip, gameWin)
};

/// Asks whether a block shall be taken away. It covers the screen of play.
class TipPanel final : public Component {
public:
    void yesHandler();
    void noHandler();

private:
    void OnEnable() override;
    void Close(bool accepted);

    Ref<Object> bg;
    bool isShowed = false;
    Event<> _accepted;

    DESCRIBE(TipPanel, Component, bg, _accepted, yesHandler, noHandler)
};

}
