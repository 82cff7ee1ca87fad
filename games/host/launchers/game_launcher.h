#pragma once
#include "games/host/splash_menu_manager.h"

struct LaunchRules;

/// Begins a game: with its splash, or after a restart at once with play. What differs between the games stands in one
/// table (game_launcher.cpp), found by the name of the launcher's class; what only one game needs is its launcher's
/// own.
class GameLauncher : public SplashMenuManager {
public:
    virtual void OnClickStart() { StartGame(UIController::Headers::GamePlay); } // the splash's button
    void RestartLevel() override;

protected:
    void OnStart() override; // derived ones call this too
    void SetPref() override;

private:
    const LaunchRules& Rules() const;
    void TakeFromHost() const;

    DESCRIBE(GameLauncher, SplashMenuManager, OnClickStart)
};
