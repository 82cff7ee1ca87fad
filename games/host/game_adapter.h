#pragma once
#include "games/host/base_game_behaviour.h"

class GameHeader;
class ResultPopup;

/// What a game reports.
struct GameResult {
    int _coins = 0;
    int _level = 0;
};

/// What the buttons of the popup after a round do. Before one of these actions is called, the popup closes and time
/// runs again.
struct AfterRound {
    Action _close = nullptr; // if empty, the button calls CloseGame
    Action _again = nullptr; // if empty, the button calls StartAgain
    Action _next = nullptr;  // if empty, the button does the same as _again
};

/// Main component of a game that has menus and rounds of its own. It hides the camera of the host (the app around the
/// game), shows the headers, asks before the child leaves, opens the settings, and ends the game when the time is over.
/// The game provides its Result.
class GameAdapter : public BaseGameBehaviour {
public:
    virtual GameResult Result() const = 0; // the result so far; kept at each new score, after each round and at the end

    void LoadSplashHeader(); // replaces the game's header when the child is back in the game's own menu
    void SwitchHud();        // call it when play begins: replaces the start screen's header with the game's
    void ShowScore();        // call it when the score has changed; also keeps the result
    void ExitPopup() { OnClickQuit(); }
    void OnSettingsClick() { OnClickSetting(); }

    // The game stands still while these are open.
    void ShowLevelComplete(int stars, AfterRound buttons = {});
    void ShowLastLevelComplete(AfterRound buttons = {}); // shows no stars, and has no button for a next level
    void ShowGameOver(int score, AfterRound buttons = {}, std::string_view message = {});
    void ShowHighScore(int best, int score, AfterRound buttons = {});

    virtual void CloseGame(); // ends the game with its result
    void StartAgain();        // the host makes a new copy of the game, for which IsRestart() is true

    void OnClickQuit() override;
    void StopGameTimeUp() override;

protected:
    void OnStart() override; // derived classes call this too; after a restart it shows no splash header
    virtual int HeaderScore() const { return Result()._coins; }
    virtual void LeaveFromSplash() { GameQuit(); }
    virtual void LeaveFromPlay() { CloseGame(); }
    void Keep() const; // calls KeepResult with the present Result

    Ref<GameHeader> gamePlayHeader;

private:
    AfterRound EndRound(ResultPopup& popup, AfterRound buttons);

    DESCRIBE(GameAdapter, BaseGameBehaviour, SwitchHud, ExitPopup, OnSettingsClick, CloseGame, StartAgain)
};
