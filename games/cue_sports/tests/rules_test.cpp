#include "billiards.h"
#include "games/cue_sports/generic_ball_behaviour.h"
#include "games/cue_sports/player.h"
#include "games/cue_sports/shot_result_controller.h"

namespace CueSports {

/// What the rules hear of one shot: the ball touched first (-1: none), those at the cushions, those in the pockets.
struct Told {
    int _first;
    std::vector<int> _rails, _potted;
};

struct Verdict {
    Fouls _foul;
    int _next; // who plays; 0: nobody before the foul was read
    BallType _one, _two;
    int _winner = 0;
};

class Rules : public Billiards {
protected:
    Rules()
    {
        OpenPath();
        StartGame();
        BeginMatch();
    }
    static void Tell(const Told& shot)
    {
        ShotResultController& rules = *Match().shotResultController;
        if (shot._first >= 0)
            rules.PassFirstBallHitInShot(shot._first);
        for (const int ball : shot._rails)
            rules.AddHitRailBall(ball);
        for (const int number : shot._potted)
            for (const auto balls = Match().shotProgressController->Balls; const auto& ball : balls)
                if (ball->BallId() == number)
                    ball->Pot({0, 0, 0.63f});
        Match().shotProgressController->OnShotOver.Raise();
    }
    static std::string TextAt(std::string_view path)
    {
        const Object* text = Match().Owner().Find(path);
        return text->IsShown() ? std::string(text->Get<Text>()->Written()) : "";
    }
};

TEST_F(Rules, OfEightBall)
{
    using enum BallType;
    const Told Break{1, {0, 1, 2, 3}, {}};               // the first player's; then the second one plays
    const Told Takes{9, {}, {9}};                        // the second one has the striped balls
    const Told Clears{10, {}, {10, 11, 12, 13, 14, 15}}; // ... and only the eight left
    const struct {
        const char* _name;
        std::vector<Told> _shots;
        Verdict _verdict;
    } cases[] = {
        {"a good break", {Break}, {Fouls::None, 2, OpenTable, OpenTable}},
        {"a weak break", {{1, {0, 1, 2}, {}}}, {Fouls::FailedToHitFourBallsOnCushion, 0, OpenTable, OpenTable}},
        {"a weak break that pots", {{1, {0}, {3}}}, {Fouls::None, 1, OpenTable, OpenTable}},
        {"the eight at the break", {{1, {0, 1, 2, 3}, {8}}}, {Fouls::None, 0, OpenTable, OpenTable, 2}},
        {"nothing touched", {Break, {-1, {0}, {}}}, {Fouls::NoBallHit, 0, OpenTable, OpenTable}},
        {"the eight first", {Break, {8, {0}, {}}}, {Fouls::HitWrongBallFirst, 0, OpenTable, OpenTable}},
        {"no cushion", {Break, {1, {}, {}}}, {Fouls::FailedToDriveBallOnCushion, 0, OpenTable, OpenTable}},
        {"one kind", {Break, Takes}, {Fouls::None, 2, Spots, Stripes}},
        {"both kinds", {Break, {1, {}, {1, 9}}}, {Fouls::None, 2, OpenTable, OpenTable}},
        {"one kind and the white", {Break, {9, {}, {9, 0}}}, {Fouls::PottedCueBall, 0, Spots, Stripes}},
        {"the eight on an open table", {Break, {1, {}, {8}}}, {Fouls::None, 0, OpenTable, OpenTable, 1}},
        {"the other's ball first", {Break, Takes, {1, {1}, {}}}, {Fouls::HitWrongBallFirst, 0, Spots, Stripes}},
        {"the other's ball potted", {Break, Takes, {10, {}, {10, 1}}}, {Fouls::PottedWrongBall, 0, Spots, Stripes}},
        {"the first foul counts", {Break, Takes, {1, {}, {0}}}, {Fouls::HitWrongBallFirst, 0, Spots, Stripes}},
        {"a miss", {Break, Takes, {10, {10}, {}}}, {Fouls::None, 1, Spots, Stripes}},
        {"the last one", {Break, Takes, Clears}, {Fouls::None, 2, Spots, Eight}},
        {"the last one with the eight",
         {Break, Takes, {10, {}, {10, 11, 12, 13, 14, 15, 8}}},
         {Fouls::None, 0, Spots, Stripes, 1}},
        {"the eight too early", {Break, Takes, {10, {}, {8}}}, {Fouls::None, 0, Spots, Stripes, 1}},
        {"won", {Break, Takes, Clears, {8, {}, {8}}}, {Fouls::None, 0, Spots, Eight, 2}},
        {"the eight and the white", {Break, Takes, Clears, {8, {}, {8, 0}}}, {Fouls::None, 0, Spots, Eight, 1}},
    };
    for (const auto& [name, shots, verdict] : cases) {
        SCOPED_TRACE(name);
        HandleCueBallBehaviour::instance->RestartGame();
        Run(0.1f);
        Match().turnController->SetPlayerOnesTurn(true);
        for (const Told& shot : shots)
            Tell(shot);
        const TurnController& turns = *Match().turnController;
        const PlayerStringHelper& words = PlayerStringHelper::Current();
        EXPECT_EQ(turns.IsTurnOpen() ? turns.PlayerOnesTurn() ? 1 : 2 : 0, verdict._next);
        EXPECT_EQ(Match().playerOne->myType, verdict._one);
        EXPECT_EQ(Match().playerTwo->myType, verdict._two);
        EXPECT_EQ(TextAt("Display/FoulPopup/Panel/Title"),
                  verdict._foul == Fouls::None ? "" : words.GetFoulString(verdict._foul));
        EXPECT_EQ(TextAt("Display/MatchResult"), verdict._winner ? words.GetEndGameText(verdict._winner == 1) : "");
    }
}

TEST_F(Rules, NobodyShootsWhileAFoulIsReadOrAfterTheEnd)
{
    const PlayerOfTests player(Match());
    Tell({-1, {}, {}});
    player.AimAndShoot();
    EXPECT_FALSE(Match().shotProgressController->ShotIsInProgress);
    const bool wasOnes = Match().turnController->PlayerOnesTurn();
    Match().uiFoulPopup->Continue();
    EXPECT_NE(Match().turnController->PlayerOnesTurn(), wasOnes);
    player.AimAndShoot();
    EXPECT_FALSE(Match().shotProgressController->ShotIsInProgress) << "the white ball isn't placed yet";
    EXPECT_TRUE(Match().freeBallController->TryPlaceBall());
    player.AimAndShoot();
    EXPECT_TRUE(Match().shotProgressController->ShotIsInProgress);

    HandleCueBallBehaviour::instance->RestartGame();
    Run(0.1f);
    Tell({1, {}, {8}});
    PlayerOfTests(Match()).AimAndShoot();
    EXPECT_FALSE(Match().shotProgressController->ShotIsInProgress);
}

}
