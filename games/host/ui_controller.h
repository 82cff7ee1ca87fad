#pragma once
#include "games/host/base_game_behaviour.h"
#include "games/host/screens/game_popups.h"

/// The two screens of a game: the splash (the start screen), and the one for play.
enum class GameHeaders { Splash, GamePlay };

enum class GamePopups { LevelComplete, Quit, GameOver, Setting, HighScore };
DESCRIBE_ENUM(GamePopups, LevelComplete, Quit, GameOver, Setting, HighScore)

/// Main component of the games that have a splash (a start screen) and a GameLauncher. It opens their popups, and does
/// what the buttons of the popups say. Game time stands still while a popup is open, unless it is a CustomPopup.
class UIController : public BaseGameBehaviour {
public:
    using Headers = GameHeaders;
    using Popup = GamePopups;

    /// The popups LevelComplete, GameOver and HighScore have a close button, which ends the game. Their other buttons
    /// restart the game. In both cases, the school gets the child's best result.
    void OpenPopup(Popup name, int score = 0, int currentlevel = 0);
    /// Opens a CustomPopup. You needn't set content._stars, because the popup shows the member `stars` of this class.
    void CreateCustomPopup(CustomPopup::Content content, int currentlevel);
    void OnQuitFunctions(); // removes popups and sounds, and lets time go on; called before the game ends or restarts
    int GetDifficultyIndex() const;

    int stars = 0; // how many the child has won; shown by the popups at the end of a level

    static inline Ref<UIController> _uiController; // of the running game

protected:
    void OnCreate() override; // if you override OnCreate or OnStart, call the base class's version
    void OnStart() override;

private:
    void LevelCompleted(int score, int currentlevel);
    void GameIsOver(int score, int currentlevel);
    void ShowHighScore(int score);

    void Finish(int coins, int currentlevel);
    void PlayOn();      // restarts the game at the stored level; after a completed level, this is the next level
    void ReplayLevel(); // restarts the game with the level that was just completed
    void RestartAfter(float seconds);
    void CallMiniGameHandler(); // restarts the game

    DESCRIBE(UIController, BaseGameBehaviour, stars, OnQuitFunctions, CallMiniGameHandler)
};
