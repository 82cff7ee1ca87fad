#pragma once
#include "engine/scene/needed.h"
#include "games/host/game_adapter.h"

namespace OneTapSoccer {

class OTGameController;

/// Decides whether a tap kicks the ball, and pauses the game when the device's back key is pressed.
class UserInputManager final : public Component {
public:
    // Sets whether taps kick the ball. `true` only takes effect after a moment: the tap on the button that begins the
    // match or ends a pause must not kick the ball.
    void SetUserInteraction(bool status);
    bool IsKickWanted() const; // returns true if the child kicks in this frame

    // Called by buttons.
    void TogglePause();
    void UnPauseGame() { pausePlane->Hide(); }

private:
    void OnFrame() override;

    Needed<Object> pausePlane; // stops time and sound while it is visible
    bool enableUserInput = false;
    Ref<Job> _enabling;

    DESCRIBE(UserInputManager, Component, pausePlane, TogglePause, UnPauseGame)
};

/// One-tap soccer: first the splash screen, then one match. Each goal is worth one coin.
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
