#include "config_controller.h"
#include "engine/motion/tween.h"
#include "handle_finger_soccer_behavior.h"
#include "rules/stored.h"
#include "rules/teams.h"
#include "rules/tournament.h"
#include <algorithm>

namespace FingerSoccer {

COMPONENT(ConfigController);

void SketchFormation(const std::vector<Ref<Object>>& dots, int formation, Point scale)
{
    constexpr Point MiddleOfHalf{-8.25f, -0.75f};
    for (size_t unit = 0; unit < dots.size(); ++unit)
        dots.at(unit)->SetAnchored((FormationManager::getPositionInFormation(formation, int(unit)) - MiddleOfHalf) *
                                   scale);
}

void ConfigController::OnEnable()
{
    TapMenu::OnEnable();
    const bool isTournamentMode = Stored::IsSet(Stored::IsTournament);
    // In a tournament, the screen before this one has already shown which team the child has.
    if (isTournamentMode)
        p1._team = GameStore::GetInt(Stored::PlayerFlag);
    p1._panel->SetAnchored((isTournamentMode ? p1Alone : p1Beside)->Anchored());
    p2._panel->SetShown(!isTournamentMode);
    timeSel->SetShown(!isTournamentMode && !Stored::IsSet(Stored::IsPenalty));
    fieldIcon->Owner().Parent()->SetShown(!isTournamentMode); // a tournament picks its field at random
    ShowChoices();
}

Routine ConfigController::Answer(Name button)
{
    if (button == "Btn-Start") {
        Store();
        co_await Seconds(0.5f);
        Soccer().LoadGameplay();
    } else if (button == "Btn-Back") {
        co_await Seconds(0.5f);
        Soccer().LoadModeSelection();
    } else {
        Turn(button.Text());
        ShowChoices();
    }
}

void ConfigController::Turn(std::string_view arrow)
{
    const int step = arrow.ends_with("R") || arrow.ends_with("Right") ? 1 : -1;
    const auto turn = [step](int& counter, size_t size) {
        const int count = std::max(int(size), 1);
        counter = (counter + count + step) % count;
    };
    SideSetup& side = arrow.starts_with("p2") ? p2 : p1;

    if (arrow.starts_with("durationBtn"))
        turn(timeCounter, availableTimes.size());
    else if (arrow.starts_with("Field"))
        turn(selectedFieldIndex, Soccer().availableFields.size());
    else if (arrow.substr(2).starts_with("-FB"))
        turn(side._formation, FormationManager::formations);
    else {
        turn(side._team, Soccer().availableFlags.size());
        Tween::Punch(side._flag->Owner(), 0.1f).Delay(0.07f);
    }
}

void ConfigController::ShowChoices()
{
    ShowSide(p1);
    ShowSide(p2);
    gameTimeLabel->SetText(availableTimes.at(size_t(timeCounter)));
    fieldIcon->SetPicture(Soccer().availableFields.at(size_t(selectedFieldIndex)));
}

void ConfigController::ShowSide(const SideSetup& side) const
{
    const TeamSettings team = TeamsManager::getTeamSettings(side._team);
    side._flag->SetPicture(Soccer().FlagOf(side._team));
    side._powerBar->SetScale({float(team._power) / barScaleDivider, 1, 1});
    side._timeBar->SetScale({float(team._time) / barScaleDivider, 1, 1});
    side._aimBar->SetScale({float(team._aim) / barScaleDivider, 1, 1});
    side._formationLabel->SetText(FormationManager::getFormationString(side._formation));
    SketchFormation(side._formationDots, side._formation, sketchScale);
}

void ConfigController::Store() const
{
    GameStore::Set(Stored::PlayerFlag, p1._team);
    GameStore::Set(Stored::PlayerFormation, p1._formation);
    GameStore::Set(Stored::Player2Flag, p2._team);
    GameStore::Set(Stored::Player2Formation, p2._formation);
    GameStore::Set(Stored::OpponentFlag, p2._team);
    GameStore::Set(Stored::OpponentFormation, p2._formation);
    GameStore::Set(Stored::GameTime, timeCounter);
    GameStore::Set(Stored::GameField, selectedFieldIndex);
    if (Stored::IsSet(Stored::IsTournament))
        Tournament::EnterAs(p1._team);
}

}
