#pragma once
#include "engine/scene/needed.h"
#include "games/host/ui_controller.h"

/// A game's splash and play screen, of which one shows. The launchers derive from it.
class SplashMenuManager : public Component {
public:
    virtual void StartGame(UIController::Headers scene);
    virtual void RestartLevel() {} // a completed level is about to be played again

protected:
    virtual void SetPref(); // settings of a child who never played this game
    void PlayTitleName();

private:
    Needed<Object> SplashScene;
    Needed<Object> GamePlayScene;

    DESCRIBE(SplashMenuManager, Component, SplashScene, GamePlayScene, RestartLevel, PlayTitleName)
};
