#include "handle_finger_soccer_behavior.h"
#include "core/extensions/collections.h"
#include "games/host/screens/game_headers.h"
#include "rules/stored.h"
#include "shell/screens/ui_manager.h"

namespace FingerSoccer {

COMPONENT(HandleFingerSoccerBehavior);

constexpr int CoinsForAWin = 100;

void HandleFingerSoccerBehavior::OnCreate()
{
    instance = this;
    GameAdapter::OnCreate();
}

void HandleFingerSoccerBehavior::OnStart()
{
    // The coins that the school has stored include those for matches won on another tablet.
    GameStore::Raise(Stored::Wins, InputParameters()._coinsCollected / CoinsForAWin);
    GameAdapter::OnStart();
    GameAudio().PlayMusic(CrowdChant);
}

void HandleFingerSoccerBehavior::ShowOnly(const Object* panel)
{
    if (gameplayObject)
        gameplayObject->Destroy();
    for (const Ref<Object>& each : {Splash, ModeSelection, SetupPanel, TournamentPanel, CoinPanel})
        each->SetShown(each.Get() == panel);
}

void HandleFingerSoccerBehavior::LoadGameplay()
{
    UIManager::DestroyUI<SplashHeader>();
    ShowOnly(nullptr);
    gameplayObject = &Copy(Stored::IsSet(Stored::IsPenalty) ? *PenaltyPrefab : *GameplayPrefab, &Owner());
}

void HandleFingerSoccerBehavior::GoBacktoMenu()
{
    GameAudio().PlayMusic(CrowdChant);
    LoadModeSelection();
    LoadSplashHeader();
    Time::Scale = 1;
}

void HandleFingerSoccerBehavior::ExitGame(int score)
{
    ClearAway();
    GameFinish(score);
}

void HandleFingerSoccerBehavior::AddWin()
{
    GameStore::Add(Stored::Wins, 1);
    GameStore::Add(Stored::Money, CoinsForAWin);
    Keep();
}

GameResult HandleFingerSoccerBehavior::Result() const { return {GameStore::GetInt(Stored::Wins) * CoinsForAWin}; }

Picture HandleFingerSoccerBehavior::FlagOf(int team) const { return InTurn(availableFlags, team); }
}
