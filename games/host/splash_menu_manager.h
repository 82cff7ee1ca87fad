#pragma once
#include "engine/scene/needed.h"
#include "games/host/ui_controller.h"

/// Switches between a game's splash (the start screen) and its play screen. GameLauncher derives from it.
class SplashMenuManager : public Component {
public:
    virtual void StartGame(UIController::Headers scene);
    virtual void RestartLevel() {} // called when the child chooses to replay the level that it has just completed

protected:
    virtual void SetPref(); // stores the first settings for a child who has never played this game
    void PlayTitleName();

private:
    Needed<Object> SplashScene;
    Needed<Object> GamePlayScene;

    DESCRIBE(SplashMenuManager, Component, SplashScene, GamePlayScene, RestartLevel, PlayTitleName)
};
