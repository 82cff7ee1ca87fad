#pragma once
#include "games/cue_sports/handle_cue_ball_behaviour.h"
#include "games/cue_sports/match/free_ball_controller.h"
#include "games/cue_sports/match/shot_progress_controller.h"
#include "games/cue_sports/match/turn_controller.h"
#include "games/cue_sports/match/ui_foul_popup.h"
#include "games/host/screens/game_headers.h"
#include "games/host/testing/hosted.h"
#include "player_of_tests.h"

namespace CueSports {

/// Base class for tests of billiards. The tests open the game as a child does: from the app's map of games.
class Billiards : public Hosted {
protected:
    Billiards() : Hosted("Games/cue_sports/CueSportsBilliard") {}

    static void BeginMatch(std::string_view players = "TwoChildren", std::vector<std::string_view> game = {"btn8Ball"})
    {
        game.insert(game.begin(), players);
        if (players != "Start")
            game.insert(game.begin(), "WhoPlays");
        for (const std::string_view button : game) {
            Run(0.5f);
            Touch(button);
        }
        Run(0.1f);
    }
    static const DependenciesContainer& Match()
    {
        return *HandleCueBallBehaviour::instance->Owner().GetBelow<DependenciesContainer>();
    }
    static bool IsOver()
    {
        return UIManager::IsShowingUI<LevelCompletePopup>() || UIManager::IsShowingUI<GameOverPopup>();
    }
    void PlayToTheEnd()
    {
        const PlayerOfTests player(Match());
        for (int shots = 0; shots < 200 && !IsOver(); ++shots) {
            if (Match().uiFoulPopup->IsShown()) {
                Match().uiFoulPopup->Continue();
                Run(0.1f);
                ASSERT_TRUE(Match().freeBallController->TryPlaceBall());
            }
            player.AimAndShoot(shots == 0 ? 0.8f : 0.4f);
            for (int i = 0; i < 30 && Match().shotProgressController->ShotIsInProgress; ++i)
                Run(1);
            ASSERT_FALSE(Match().shotProgressController->ShotIsInProgress) << "the balls never come to rest";
            if (!Match().turnController->IsTurnOpen() && !Match().uiFoulPopup->IsShown())
                Run(3); // at the end of a match, the popup opens after 2.5 seconds
        }
        ASSERT_TRUE(IsOver());
        Run(1);
    }
};

}
