#include "one_tap_soccer_game_behaviour.h"
#include "engine/ui/input.h"
#include "games/host/screens/game_headers.h"
#include "ot_game_controller.h"

namespace OneTapSoccer {

COMPONENT(OneTapSoccerGameBehaviour);
COMPONENT(UserInputManager);

void OneTapSoccerGameBehaviour::OnStart()
{
    GameAdapter::OnStart();
    if (IsRestart())
        InitiateGame();
}

void OneTapSoccerGameBehaviour::InitiateGame()
{
    _splashUI->Hide();
    _match->Show();
    SwitchHud();
    gamePlayHeader->Populate(While(this, [this] { OnClickQuit(); }), While(this, [this] { OnClickSetting(); }));
    _inputManager->SetUserInteraction(true);
}

GameResult OneTapSoccerGameBehaviour::Result() const { return {_match->playerGoals}; }

// ---- taps and the pause ----

void UserInputManager::SetUserInteraction(bool status)
{
    Stop(_enabling);
    enableUserInput = false;
    if (status)
        _enabling = After(0.25f, [this] { enableUserInput = true; });
}

bool UserInputManager::IsKickWanted() const
{
    const bool isTapped = enableUserInput && Input::Pointer()._wentUp && !Input::IsOverUi();
    return Time::Scale > 0 && (isTapped || Input::WentUp(Key::Space));
}

void UserInputManager::OnFrame()
{
    if (Time::Scale == 0)
        SetUserInteraction(true); // restarts the delay in each frame: taps count again a moment after the pause
    if (Input::WentDown(Key('P')) || Input::TakeBackKey())
        TogglePause();
}

void UserInputManager::TogglePause()
{
    if (pausePlane->IsShown())
        return UnPauseGame();
    if (Time::Scale == 0) // a popup is open
        return;
    Log("Game is Paused...");
    pausePlane->Show();
}

}
