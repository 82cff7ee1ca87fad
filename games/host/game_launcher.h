#pragma once
#include "games/host/splash_menu_manager.h"

/// How a child who never played the game steers it.
enum class FirstInput : uint8_t { Unsaid, Joystick, Touch };

/// What the game keeps as its highest level at a fresh start.
enum class Highest : uint8_t { AsItWas, Level, Coins };

/// How one game begins. Level and coins are what the school knows of the child.
struct LaunchRules {
    std::string_view _prefix = {}; // of the game's keys
    bool _hasFirstRun = true;      // SetPref is called for a child who never played it
    FirstInput _firstInput = FirstInput::Unsaid;
    bool _highscoreIsCoins = false;
    Highest _highest = Highest::AsItWas;
    int* _level = nullptr;   // takes the level at a fresh start
    bool _stepsBack = false; // the game raises it before the child says "again"
    int* _coins = nullptr;
};

/// Begins a game: with its splash, or after a restart at once with play. Each game derives its own and gives its rules.
class GameLauncher : public SplashMenuManager {
public:
    virtual void OnClickStart() { StartGame(UIController::Headers::GamePlay); } // the splash's button
    virtual void StartAt(int level); // counted from 0; for who has finished all of them
    void RestartLevel() override;

    static constexpr int Order = -100; // all else in the game finds the prefix and the first settings

protected:
    virtual LaunchRules Rules() const = 0;
    virtual void TakeFromHost();                 // at a fresh start, before the splash
    virtual void OnRestart() { OnClickStart(); } // in place of the splash
    void OnCreate() override;                    // derived ones call these too
    void OnStart() override;
    void SetPref() override;

private:
    DESCRIBE(GameLauncher, SplashMenuManager, OnClickStart, StartAt)
};
