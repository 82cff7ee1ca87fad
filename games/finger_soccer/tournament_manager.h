#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "games/kit/tap_menu.h"

namespace FingerSoccer {

/// Shows which teams play against each other in a tournament, before and after each match.
class TournamentManager final : public TapMenu {
    void OnEnable() override;
    void OnFrame() override;
    Routine Answer(Name button) override;
    void ShowBracket();
    void LogBracket() const;

    std::vector<Ref<Image>> LevelATeams, LevelBTeams, LevelCTeams, LevelDTeams;
    Needed<Text> btnStartText;
    Needed<Object> btnExit;

    DESCRIBE(TournamentManager, TapMenu, LevelATeams, LevelBTeams, LevelCTeams, LevelDTeams, btnStartText, btnExit)
};

}
