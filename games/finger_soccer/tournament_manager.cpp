#include "tournament_manager.h"
#include "engine/ui/input.h"
#include "games/kit/meters.h"
#include "handle_finger_soccer_behavior.h"
#include "rules/tournament.h"
#include <fmt/ranges.h>

namespace FingerSoccer {

COMPONENT(TournamentManager);

static std::string_view WayOn(int stage, bool isWon)
{
    if (stage == 0)
        return "KEY_SOCCER_START";
    if (stage == Tournament::Over)
        return isWon ? "KEY_SOCCER_FINISH" : "KEY_SOCCER_OH_NO";
    return isWon ? "KEY_SOCCER_CONTINUE" : "KEY_SOCCER_EXIT";
}

void TournamentManager::OnEnable()
{
    TapMenu::OnEnable();
    ShowBracket();
}

void TournamentManager::ShowBracket()
{
    Tournament::Update();
    const int reached = Tournament::Stage();
    const bool isWon = Tournament::HasWonLastMatch();
    int stage = 0;
    for (const auto* flags : {&LevelATeams, &LevelBTeams, &LevelCTeams, &LevelDTeams}) {
        const std::vector<int> teams = Tournament::Teams(stage);
        for (size_t slot = 0; slot < teams.size(); ++slot) {
            flags->at(slot)->SetShown(stage <= reached);
            flags->at(slot)->SetPicture(Soccer().FlagOf(teams[slot]));
        }
        ++stage;
    }
    btnStartText->SetText(WayOn(reached, isWon));
    btnExit->SetShown(reached == 0 || (isWon && reached < Tournament::Over));
    if (isWon && reached == Tournament::Over)
        Burst("Confetti", LevelDTeams.at(0)->Owner(), 3);
}

Routine TournamentManager::Answer(Name button)
{
    if (button == "BtnExit")
        Tournament::Reset();
    co_await Seconds(0.5f);
    if (button != "BtnStart" || !Tournament::GoOn())
        Soccer().LoadModeSelection();
    else if (Tournament::Stage() == 0)
        Soccer().LoadSetupPanel();
    else
        Soccer().LoadGameplay();
}

void TournamentManager::OnFrame()
{
    if (Tournament::Stage() < Tournament::Over && (IsDevelopersKeyDown('W') || IsDevelopersKeyDown('L'))) {
        Tournament::RecordMatch(IsDevelopersKeyDown('W'));
        ShowBracket();
    }
    if (IsDevelopersKeyDown('P') && Input::TakeBackKey())
        LogBracket();
}

void TournamentManager::LogBracket() const
{
    for (int stage = 0; stage <= Tournament::Stage(); ++stage)
        Log("Tournament, stage {}: {}", stage, fmt::format("{}", fmt::join(Tournament::Teams(stage), " ")));
}

}
