#pragma once
#include "engine/scene/needed.h"
#include "games/host/game_adapter.h"

namespace OneTapSoccer {

class OTGameController;

/// Says whether a tap may kick, and pauses on the device's back key.
class UserInputManager final : public Component {
public:
    void SetUserInteraction(bool status); // true takes effect a moment later, so that the tap on a button doesn't kick
    bool IsKickWanted() const;            // in this frame

    // bound to buttons
    void TogglePause();
    void UnPauseGame() { pausePlane->Hide(); }

private:
    void OnFrame() override;

    Needed<Object> pausePlane; // stops time and sound while it shows
    bool enableUserInput = false;
    Ref<Job> _enabling;

    DESCRIBE(UserInputManager, Component, pausePlane, TogglePause, UnPauseGame)
};

/// One-tap soccer: the splash, then one match. Each goal is worth one coin.
class OneTapSoccerGameBehaviour final : public GameAdapter {
public:
    void InitiateGame();
    GameResult Result() const override;

private:
    void OnStart() override;

    Needed<UserInputManager> _inputManager;
    Needed<OTGameController> _match;
    Needed<Object> _splashUI;

    DESCRIBE(OneTapSoccerGameBehaviour, GameAdapter, _inputManager, _match, _splashUI, InitiateGame)
};

}
