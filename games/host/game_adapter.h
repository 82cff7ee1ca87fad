#pragma once
#include "games/host/base_game_behaviour.h"

class GameHeader;
class ResultPopup;

/// The result that a game reports to the school.
struct GameResult {
    int _coins = 0;
    int _level = 0;
};

/// What the buttons do in the popup after a round. Before one of these actions is called, the popup closes, and game
/// time goes on.
struct AfterRound {
    Action _close = nullptr; // if empty, the button calls CloseGame
    Action _again = nullptr; // if empty, the button calls StartAgain
    Action _next = nullptr;  // if empty, the button does the same as _again
};

/// Main component of a game that has menus and rounds of its own. It shows the headers (strips at the top of the
/// screen), opens the settings, and asks before the child leaves. It also hides the camera of the host (the app around
/// the game). Each game defines Result(). The result is stored at each new score, after each round and at the end.
class GameAdapter : public BaseGameBehaviour {
public:
    virtual GameResult Result() const = 0; // the result so far

    /// Shows the start screen's header instead of the game's. Call it when the child is back in the game's own menu.
    void LoadSplashHeader();
    void SwitchHud(); // call it when play begins: replaces the start screen's header with the game's
    void ShowScore(); // call it when the score has changed; also stores the result
    void ExitPopup() { OnClickQuit(); }
    void OnSettingsClick() { OnClickSetting(); }

    // Each of these opens a popup after a round. The game stands still while the popup is open.
    void ShowLevelComplete(int stars, AfterRound buttons = {});
    void ShowLastLevelComplete(AfterRound buttons = {}); // shows no stars, and has no button for a next level
    void ShowGameOver(int score, AfterRound buttons = {}, std::string_view message = {});
    void ShowHighScore(int best, int score, AfterRound buttons = {});

    virtual void CloseGame(); // ends the game with its result
    void StartAgain();        // the host makes a new copy of the game, for which IsRestart() is true

    void OnClickQuit() override;
    void StopGameTimeUp() override;

protected:
    /// Shows the start screen's header, but not after a restart: most games then skip the start screen, and call
    /// SwitchHud() at once. If you override OnStart, call the base class's version.
    void OnStart() override;
    virtual int HeaderScore() const { return Result()._coins; }
    virtual void LeaveFromSplash() { GameQuit(); }
    virtual void LeaveFromPlay() { CloseGame(); }
    void Keep() const; // calls KeepResult with the present Result

    Ref<GameHeader> gamePlayHeader;

private:
    AfterRound EndRound(ResultPopup& popup, AfterRound buttons);

    DESCRIBE(GameAdapter, BaseGameBehaviour, SwitchHud, ExitPopup, OnSettingsClick, CloseGame, StartAgain)
};
