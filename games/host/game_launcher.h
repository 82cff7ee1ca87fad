#pragma once
#include "games/host/splash_menu_manager.h"

/// How a child who has never played the game steers it at first.
enum class FirstInput : uint8_t { Unsaid, Joystick, Touch };

/// What is stored as the game's highest level when a child opens the game: nothing new, the child's level, or the
/// child's coins. A restart changes nothing.
enum class Highest : uint8_t { AsItWas, Level, Coins };

/// How one game begins. Level and coins are what the school knows of the child.
struct LaunchRules {
    std::string_view _prefix = {}; // begins the names of the game's settings
    bool _hasFirstRun = true;      // SetPref is called for a child who has never played the game
    FirstInput _firstInput = FirstInput::Unsaid;
    bool _highscoreIsCoins = false; // the child's coins are stored as its high score
    Highest _highest = Highest::AsItWas;
    int* _level = nullptr;   // is set to the child's level when it opens the game
    bool _stepsBack = false; // a replay lowers the level by one, because the game has raised it already
    int* _coins = nullptr;   // is set to the child's coins at the same time
};

/// Begins a game: with its splash (the start screen), or directly with play after a restart. Each game derives its own
/// launcher, which gives the rules.
class GameLauncher : public SplashMenuManager {
public:
    virtual void OnClickStart() { StartGame(UIController::Headers::GamePlay); } // the splash's button
    virtual void StartAt(int level); // from 0; called when a child who has finished all levels chooses one
    void RestartLevel() override;

    static constexpr int Order = -100; // created first: the rest of the game needs the prefix and the first settings

protected:
    virtual LaunchRules Rules() const = 0;
    virtual void TakeFromHost();                 // called before the splash; stores what the school knows of the child
    virtual void OnRestart() { OnClickStart(); } // called after a restart, instead of showing the splash
    void OnCreate() override;                    // derived classes call these too
    void OnStart() override;
    void SetPref() override;

private:
    DESCRIBE(GameLauncher, SplashMenuManager, OnClickStart, StartAt)
};
