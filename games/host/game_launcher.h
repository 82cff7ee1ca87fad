#pragma once
#include "games/host/splash_menu_manager.h"

/// How a child steers when playing this game for the first time. Unsaid: the launcher leaves that to the game.
enum class FirstInput : uint8_t { Unsaid, Joystick, Touch };

/// Where the game's highest level comes from when a child opens the game:
/// - AsItWas: from the game's own store, where it stays unchanged
/// - Level: from the level that the school has stored for the child
/// - Coins: from the number of coins that the school has stored for the child. This is for games that report their
///   highest level to the school as the number of coins.
enum class Highest : uint8_t { AsItWas, Level, Coins };

/// How one game begins. "The child's level" and "the child's coins" mean the values that the school has stored for this
/// game.
struct LaunchRules {
    std::string_view _prefix = {}; // the names of the game's settings begin with this
    bool _hasFirstRun = true;      // true: SetPref() stores the first settings for a child who is new to the game
    FirstInput _firstInput = FirstInput::Unsaid;
    bool _highscoreIsCoins = false; // the child's coins are stored as its high score
    Highest _highest = Highest::AsItWas;
    int* _level = nullptr; // set to the child's level when the child opens the game
    /// True if the game raises *_level as soon as the child completes a level. If the child then chooses to play the
    /// same level again, the launcher lowers *_level by 1.
    bool _stepsBack = false;
    int* _coins = nullptr; // set to the child's coins when the child opens the game
};

/// Begins a game. When a child opens it, the splash (the start screen) appears. After a restart, play begins directly.
/// Each game derives its own launcher from this class, and gives its rules in Rules().
class GameLauncher : public SplashMenuManager {
public:
    virtual void OnClickStart() { StartGame(UIController::Headers::GamePlay); } // called by the start button
    /// Starts the level that the child has chosen. Only a child who has finished all levels can choose. The first level
    /// is 0.
    virtual void StartAt(int level);
    void RestartLevel() override;

    static constexpr int Order = -100; // created first: the rest of the game needs the prefix and the first settings

protected:
    virtual LaunchRules Rules() const = 0;
    virtual void TakeFromHost();                 // called before the splash; stores what the school knows of the child
    virtual void OnRestart() { OnClickStart(); } // called after a restart, instead of showing the splash
    void OnCreate() override;                    // if you override OnCreate or OnStart, call the base class's version
    void OnStart() override;
    void SetPref() override;

private:
    DESCRIBE(GameLauncher, SplashMenuManager, OnClickStart, StartAt)
};
