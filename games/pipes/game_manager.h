#pragma once
#include "engine/scene/needed.h"
#include "games/host/game_launcher.h"
#include "games/kit/meters.h"
#include "games/pipes/board.h"
#include "games/pipes/data_manager.h"
#include "games/pipes/timer.h"
#include "games/pipes/win_dialog.h"

namespace pipes {

inline ThisSitting<int> CURRENT_LEVEL; // counted from 0

class PipesMainMenu final : public GameLauncher {
public:
    static PipesMainMenu& instance() { return *FirstInScene<PipesMainMenu>(); }
    const LevelsManager& Mission() const { return *_missions.at(size_t(selectedMission - 1))->Get<LevelsManager>(); }

    int selectedMission = 1, selectedLevel = 1;
    Needed<DataManager> _data;

private:
    LaunchRules Rules() const override { return {._prefix = "PF", ._level = &*CURRENT_LEVEL, ._stepsBack = true}; }
    void OnStart() override;
    void TakeFromHost() override;

    std::vector<Ref<Object>> _missions; // one for each difficulty

    DESCRIBE(PipesMainMenu, GameLauncher, _missions, _data)
};

/// Runs one level: the countdown, the board, the clock, and the win or the loss.
class GameManager final : public Component {
public:
    const Level& CurrentLevel() const { return PipesMainMenu::instance().Mission().levels.at(size_t(_id - 1)); }
    bool IsRunning() const { return !_timer->isPaused; }
    void Pause();
    void Resume(); // closes the open dialog, and goes on with the level
    void NextLevel();

    Needed<Board> _board;
    Needed<Timer> _timer;

private:
    void OnStart() override;
    void OnFrame() override;
    void PopulateGame();
    void OnPipeClick(int index);
    void CheckLevelComplete();
    bool LiesRight(size_t index) const;
    void ShowFirstHelp();
    Routine HandOver();
    void OnTimeOut();
    void ShowDialog(Object& dialog);
    void IncreaseTime();
    void OnConnectionKnown(bool isConnected);
    void RefillExtensions();

    Needed<Tally> levelText, movesText;
    Needed<WinDialog> _completed;
    Needed<Object> _firstHelp; // a hand that shows a new child which pipe to turn
    Needed<Object> _pauseDialog, increaseTimeDialog, noConnectionDialog;
    Ref<Object> _hint, _openDialog;
    Clip dropStarSFX, increaseSFX, lockedSFX, completedSFX, rotateSFX;
    int pointsFactor = 4, scorePeriod = 2;
    int _id = 1, moves = 0;

    DESCRIBE(GameManager, Component, _board, _timer, levelText, movesText, _firstHelp, _hint, _completed, _pauseDialog,
             increaseTimeDialog, noConnectionDialog, dropStarSFX, increaseSFX, lockedSFX, completedSFX, rotateSFX,
             pointsFactor, scorePeriod, Pause, Resume, NextLevel, IncreaseTime, RefillExtensions)
};

}
