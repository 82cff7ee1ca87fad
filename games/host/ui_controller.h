#pragma once
#include "games/host/base_game_behaviour.h"
#include "games/host/screens/game_popups.h"

/// Which of its two screens a SplashMenuManager shows.
enum class GameHeaders { Splash, GamePlay };

enum class GamePopups { LevelComplete, Quit, GameOver, Setting, HighScore };
DESCRIBE_ENUM(GamePopups, LevelComplete, Quit, GameOver, Setting, HighScore)

/// Main component of the games with a splash menu: opens their popups and does what the popups' buttons say. Game time
/// stands still while a popup is open, unless it is a CustomPopup.
class UIController : public BaseGameBehaviour {
public:
    using Headers = GameHeaders;
    using Popup = GamePopups;

    /// When the child closes a LevelComplete, GameOver or HighScore popup, the game ends. The other buttons of these
    /// popups restart the game. The score is kept either way.
    void OpenPopup(Popup name, int score = 0, int currentlevel = 0);
    void CreateCustomPopup(CustomPopup::Content content, int currentlevel); // shows as many stars as `stars` says
    void OnQuitFunctions(); // removes popups, stops sounds and lets the time run, before the game ends or restarts
    int GetDifficultyIndex() const;

    int stars = 0; // how many the child has won; shown by the popups at the end of a level

    static inline Ref<UIController> _uiController; // of the running game

protected:
    void OnCreate() override; // derived classes call these too
    void OnStart() override;

private:
    void LevelCompleted(int score, int currentlevel);
    void GameIsOver(int score, int currentlevel);
    void ShowHighScore(int score);

    void Finish(int coins, int currentlevel);
    void PlayOn();      // restarts the game, which has stored the next level already
    void ReplayLevel(); // restarts the game with the level that was just completed
    void RestartAfter(float seconds);
    void CallMiniGameHandler(); // restarts the game

    DESCRIBE(UIController, BaseGameBehaviour, stars, OnQuitFunctions, CallMiniGameHandler)
};
