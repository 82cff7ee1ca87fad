#pragma once
#include "games/host/base_game_behaviour.h"

class GameHeader;
class ResultPopup;

/// What a game reports.
struct GameResult {
    int _coins = 0;
    int _level = 0;
};

/// What the buttons after a round do. The popup has closed and time runs again by then.
struct AfterRound {
    Action _close = nullptr; // none: CloseGame
    Action _again = nullptr; // none: StartAgain
    Action _next = nullptr;  // none: as again
};

/// Main component of a game that has menus and rounds of its own. It puts the host's camera away, shows the headers,
/// asks before the game is left, opens the settings and ends the game when the time is over. The game says its Result.
class GameAdapter : public BaseGameBehaviour {
public:
    virtual GameResult
    Result() const = 0; // so far; it is kept whenever the score changes, after each round and at the end

    void LoadSplashHeader(); // back at the game's own menu: in place of the game's header
    void SwitchHud();        // play begins: from the splash's header to the game's. A second call changes nothing
    void ShowScore();        // in the header, after it has changed; the result is kept
    void ExitPopup() { OnClickQuit(); }
    void OnSettingsClick() { OnClickSetting(); }

    // The game stands still while these are open.
    void ShowLevelComplete(int stars, AfterRound buttons = {});
    void ShowLastLevelComplete(AfterRound buttons = {}); // without stars and a way on
    void ShowGameOver(int score, AfterRound buttons = {}, std::string_view message = {});
    void ShowHighScore(int best, int score, AfterRound buttons = {});

    virtual void CloseGame(); // with the result
    void StartAgain();        // the host makes the whole game anew, and IsRestart holds

    void OnClickQuit() override;
    void StopGameTimeUp() override;

protected:
    void OnStart() override; // derived ones call this too; after a restart it shows no splash header
    virtual int HeaderScore() const { return Result()._coins; }
    virtual void LeaveFromSplash() { GameQuit(); }
    virtual void LeaveFromPlay() { CloseGame(); }
    void Keep() const;

    Ref<GameHeader> gamePlayHeader;

private:
    AfterRound EndRound(ResultPopup& popup, AfterRound buttons);

    DESCRIBE(GameAdapter, BaseGameBehaviour, SwitchHud, ExitPopup, OnSettingsClick, CloseGame, StartAgain)
};
