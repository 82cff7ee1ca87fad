#include "handle_cue_ball_behaviour.h"
#include "engine/device/device.h"
#include "games/cue_sports/match/player_string_helper.h"
#include "games/cue_sports/match/turn_controller.h"

namespace CueSports {

COMPONENT(HandleCueBallBehaviour);

constexpr std::string_view CueBilliardScore = "CueBilliardScore"; // matches won

void HandleCueBallBehaviour::OnCreate()
{
    instance = this;
    GameAdapter::OnCreate();
}

void HandleCueBallBehaviour::OnStart()
{
    Device::SetAwake(true);                                                      // children think long about a shot
    GameStore::Raise(CueBilliardScore, InputParameters()._coinsCollected / 100); // won on another tablet
    gamesWon = GameStore::GetInt(CueBilliardScore);
    GameAdapter::OnStart();
    if (IsRestart()) // after a restart no header is shown yet, but the menu needs the header's Back button
        SwitchHud();
}

// ---- matches ----

void HandleCueBallBehaviour::DestroyMatch()
{
    Stop(_ending);
    if (currentGameplayObject)
        currentGameplayObject->Destroy();
}

static GameType TypeOf(CueMatch match)
{
    return match == CueMatch::EightBall  ? GameType::EightBall
           : match == CueMatch::NineBall ? GameType::NineBall
                                         : GameType::Snooker;
}

void HandleCueBallBehaviour::LoadGame(CueMatch match)
{
    DestroyMatch();
    MainMenu->Hide();
    CurrentGameMode = match;
    TurnController::gameType = TypeOf(match);
    currentGameplayObject = &Copy(*_matches.at(size_t(match)), &Owner());
    currentGameplayObject->Show();
    currentGameplayObject->Get<DependenciesContainer>()->OnMatchOver.Add(
        this, [this](bool isOnesWin) { _ending = Start(EndMatch(isOnesWin)); });
}

void HandleCueBallBehaviour::RestartGame()
{
    if (CurrentGameMode)
        LoadGame(*CurrentGameMode);
}

void HandleCueBallBehaviour::LoadMainMenu()
{
    DestroyMatch();
    MainMenu->Show();
}

// ---- the end ----

/// The child who is signed in is the first player, but the second one against the computer.
static bool IsChildsWin(bool isOnesWin)
{
    switch (TurnController::gameMode) {
    case GameMode::PlayerVSPlayer: return isOnesWin;
    case GameMode::PlayerVSAI: return !isOnesWin;
    default: return false;
    }
}

Routine HandleCueBallBehaviour::EndMatch(bool isOnesWin)
{
    const bool isChildsWin = IsChildsWin(isOnesWin);
    if (isChildsWin)
        AddGameWon();
    const bool isPraised = isChildsWin || TurnController::gameMode == GameMode::PlayerVSPlayer; // one child has won
    isPraised ? AudioController::Current().PlayCoinCollected() : AudioController::Current().PlayGameOver();
    co_await Seconds(2.5f);
    const Action toMenu = [this] { LoadMainMenu(); };
    const AfterRound buttons{toMenu, [this] { RestartGame(); }, toMenu};
    isPraised ? ShowLevelComplete(3, buttons)
              : ShowGameOver(0, buttons, PlayerStringHelper::Current().GetEndGameText(isOnesWin));
}

void HandleCueBallBehaviour::AddGameWon()
{
    GameStore::Set(CueBilliardScore, ++gamesWon);
    ShowScore();
}

}
