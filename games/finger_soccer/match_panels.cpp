#include "match_panels.h"
#include "config_controller.h"
#include "engine/ui/input.h"
#include "games/host/screens/game_popups.h"
#include "global_game_manager.h"
#include "handle_finger_soccer_behavior.h"
#include "rules/stored.h"
#include "shell/language/localized_text.h"
#include "shell/screens/ui_manager.h"
#include <algorithm>
#include <fmt/format.h>

namespace FingerSoccer {

COMPONENT(PauseManager);
COMPONENT(IngameFormation);
COMPONENT(GameSummaryManager);

// ---- pause ----

void PauseManager::OnFrame()
{
    if (Soccer().IsPause) // a popup of the host is open
        return;
    if (Input::WentDown(Key('P')) || Input::TakeBackKey())
        TogglePause();
}

void PauseManager::TogglePause() { pausePlane->IsShown() ? Resume() : Pause(); }

void PauseManager::Pause()
{
    pausePlane->Show();
    UIManager::LoadUI<ExitGamePopup>(true).Show(While(this, [this] { GoToMenu(); }), While(this, [this] { Resume(); }));
}

void PauseManager::Resume()
{
    pausePlane->Hide();
    if (formationPlane)
        formationPlane->Hide();
    UIManager::DestroyUI<ExitGamePopup>();
}

void PauseManager::Restart()
{
    Resume();
    Soccer().RestartGame();
}

void PauseManager::GoToMenu()
{
    Resume();
    Soccer().GoBacktoMenu();
}

void PauseManager::ContinueTournament()
{
    GoToMenu();
    Soccer().LoadTournament();
}

// ---- formations ----

std::string_view IngameFormation::StoredAs() const
{
    return formationChangeRequestID == 1 ? Stored::PlayerFormation : Stored::Player2Formation;
}

void IngameFormation::Open(int player)
{
    formationChangeRequestID = player;
    requestByLabel->SetText(fmt::format("{} {}", Localized("KEY_SOCCER_PLAYER"), player));
    for (int formation = 0; const Ref<Object>& button : availableFormationButtons) {
        const Object& sketch = *button->Find("Sketch");
        std::vector<Ref<Object>> dots;
        for (size_t i = 0; i < sketch.ChildCount(); ++i)
            dots.push_back(&sketch.Child(i));
        SketchFormation(dots, formation++, sketchScale);
    }
    Choose(std::clamp(GameStore::GetInt(StoredAs()), 0, FormationManager::formations - 1));
    Show();
}

void IngameFormation::Choose(int formation)
{
    GameStore::Set(StoredAs(), formation);
    tickGo->SetAnchored(availableFormationButtons.at(size_t(formation))->Anchored());
}

void IngameFormation::OnFrame()
{
    if (Match().gameIsFinished)
        Hide();
}

// ---- after the match ----

void GameSummaryManager::OnStart()
{
    for (const Side side : {Side::First, Side::Second}) {
        const SideSummary& column = sides.at(size_t(side));
        const SideRecord& record = Match().RecordOf(side);
        column._flag->SetPicture(Soccer().FlagOf(Match().TeamOf(side)));
        column._goals->SetNumber(record._goals);
        column._passes->SetNumber(record._passes);
        column._shoots->SetNumber(record._shoots);
        column._shootsToGate->SetNumber(record._shootsToGate);
    }
}

}
