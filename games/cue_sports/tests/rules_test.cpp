#include "billiards.h"
#include "engine/draw/camera.h"
#include "engine/sound/speaker.h"
#include "engine/ui/image.h"
#include "games/cue_sports/match/generic_ball_behaviour.h"
#include "games/cue_sports/match/player.h"
#include "games/cue_sports/match/shot_result_controller.h"
#include "games/cue_sports/match/ui_shot_controller.h"
#include "games/cue_sports/snooker/snooker_rule_set.h"

namespace CueSports {

/// What the rules hear of one shot: the ball touched first (-1: none), those at the cushions, those in the pockets.
struct Told {
    int _first;
    std::vector<int> _rails, _potted;
};

struct Verdict {
    Fouls _foul;
    int _next; // who plays; 0: nobody until the foul has been read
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
                if (ball->BallId() == number) {
                    ball->Pot({0, 0, 0.63f});
                    break;
                }
        Match().shotProgressController->OnShotOver.Raise();
    }
    static void Begin(CueMatch match, bool isOnesTurn = true)
    {
        HandleCueBallBehaviour::instance->LoadGame(match);
        Run(0.1f);
        Match().turnController->SetPlayerOnesTurn(isOnesTurn);
    }
    static int Next()
    {
        const TurnController& turns = *Match().turnController;
        return turns.IsTurnOpen() ? turns.PlayerOnesTurn() ? 1 : 2 : 0;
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
    const Told Clears{10, {}, {10, 11, 12, 13, 14, 15}}; // then the second one has only the eight left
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
        const PlayerStringHelper& words = PlayerStringHelper::Current();
        EXPECT_EQ(Next(), verdict._next);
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
    const Object* ball = Match().uiFoulPopup->Owner().Find("Panel/Crest/Picture");
    EXPECT_EQ(ball->Get<Image>()->Tint()._r, Match().uiShotController->LookOf(BallType::OpenTable)._colour._r);
    EXPECT_TRUE(Match().uiFoulPopup->Get<Speaker>()->IsPlaying()) << "a child who can't read hears it";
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

TEST_F(Rules, OfNineBall)
{
    using enum BallType;
    const struct {
        const char* _name;
        Told _break;
        Fouls _foul;
        int _next;
        BallType _target;
        int _winner = 0;
    } cases[] = {
        {"nothing potted", {1, {0, 1, 2, 3}, {}}, Fouls::None, 2, One},
        {"a weak break", {1, {0}, {}}, Fouls::FailedToHitFourBallsOnCushion, 0, One},
        {"another ball potted", {1, {}, {5}}, Fouls::None, 1, One},
        {"the lowest ones potted", {1, {}, {2, 1}}, Fouls::None, 1, Three},
        {"not the lowest first", {3, {}, {3}}, Fouls::HitWrongBallFirst, 0, One},
        {"the white one", {1, {}, {0}}, Fouls::PottedCueBall, 0, One},
        {"the nine", {1, {}, {9}}, Fouls::None, 0, One, 1},
        {"the nine with a foul", {1, {}, {9, 0}}, Fouls::None, 0, One, 2},
    };
    const PlayerStringHelper& words = PlayerStringHelper::Current();
    for (const auto& [name, shot, foul, next, target, winner] : cases) {
        SCOPED_TRACE(name);
        Begin(CueMatch::NineBall);
        Tell(shot);
        EXPECT_EQ(Next(), next);
        EXPECT_EQ(Match().playerTwo->myType, target);
        EXPECT_EQ(TextAt("Display/FoulPopup/Panel/Title"), foul == Fouls::None ? "" : words.GetFoulString(foul));
        EXPECT_EQ(TextAt("Display/MatchResult"), winner ? words.GetEndGameText(winner == 1) : "");
    }
}

class Snooker : public Rules {
protected:
    Snooker() { Begin(CueMatch::Snooker6); }
    static void Shoot(int first, std::vector<int> potted = {})
    {
        Tell({first, {}, std::move(potted)});
        Run(0.6f);
    }
    static Object& Ball(const std::string& name) { return *Match().Find("Balls/Ball " + name); }
    static void TapTable(Point3 place)
    {
        Hand::Tap(Match().Find<Camera>("Views/CameraTopDown")->ToScreen(place).Flat());
        Run(0.1f);
    }
    static bool IsOffered(const std::string& choice)
    {
        return Match().Find<Button>("Display/FoulOptions/Panel/" + choice)->IsUsable();
    }
    /// Both scores, the ball that is on, and who plays.
    static std::vector<int> State()
    {
        const auto& rules = *Match().Get<SnookerRuleSet>();
        return {rules.ScoreOf(true), rules.ScoreOf(false), rules.TargetBallID(), Next()};
    }
    using Is = std::vector<int>;
};

TEST_F(Snooker, AFrameGoesFromRedsAndColoursToTheLastBlack)
{
    Shoot(1, {1});
    Look("nomination");
    TapTable(Ball("red 2").Position());
    PlayerOfTests(Match()).AimAndShoot();
    EXPECT_FALSE(Match().shotProgressController->ShotIsInProgress) << "no colour is chosen yet";
    TapTable(Ball("5").Position());
    EXPECT_EQ(State(), (Is{1, 0, 5, 1}));
    Ball("red 2").SetPosition({0.01f, 0, 0});
    Shoot(5, {5});
    EXPECT_EQ(State(), (Is{6, 0, 1, 1}));
    EXPECT_GT(Distance(Ball("5").Position(), Ball("red 2").Position()), 0.07f) << "its spot is taken";
    EXPECT_TRUE(Ball("5").IsShown());

    Shoot(1, {1, 6});
    EXPECT_EQ(State(), (Is{6, 6, 1, 0})) << "a red with the pink";
    Look("foul");
    Touch("Continue");
    Shoot(1, {1, 1, 1, 1});
    TapTable(Ball("7").Position());
    Shoot(7, {7});
    EXPECT_EQ(State(), (Is{6, 17, 2, 2})) << "one more colour after the last red, then the yellow";
    Shoot(2, {2, 0});
    Touch("btnPlayAgain");
    EXPECT_EQ(State(), (Is{10, 17, 2, 2}));
    TapTable({0, 0, 0.3f});
    EXPECT_TRUE(Match().freeBallController->FreeBallIsActive) << "outside the D";
    Look("in_hand");
    TapTable({0.7f, 0, -0.1f});
    EXPECT_FALSE(Match().freeBallController->FreeBallIsActive);
    for (int colour = 2; colour <= 6; ++colour)
        Shoot(colour, {colour});
    Shoot(-1);
    Touch("Continue");
    EXPECT_EQ(State(), (Is{17, 37, 7, 1})) << "a miss on the black";
    Shoot(7, {7});
    EXPECT_EQ(TextAt("Display/MatchResult"), PlayerStringHelper::Current().GetEndGameText(false));
}

TEST_F(Snooker, AHandTapsABallThatCanBeChosenAndTheWhiteOneWhereItMayLie)
{
    const auto tapAsShown = [] {
        const Object* hint = FindObject("AimHint");
        ASSERT_TRUE(hint);
        Hand::Tap(Hand::PlaceOf(*hint, {}));
        Run(0.1f);
    };
    Shoot(1, {1});
    tapAsShown();
    EXPECT_EQ(State(), (Is{1, 0, 2, 1}));
    Shoot(2, {0});
    Touch("Continue");
    EXPECT_TRUE(Match().freeBallController->FreeBallIsActive);
    tapAsShown();
    EXPECT_FALSE(Match().freeBallController->FreeBallIsActive);
}

TEST_F(Snooker, AfterAMissTheBallsGoBackOrAColourStandsForARed)
{
    Shoot(2);
    EXPECT_FALSE(IsOffered("btnReplaceBalls"));
    Ball("0").SetPosition({0.3f, 0, 0.4f});
    Touch("Continue");
    Ball("0").SetPosition({0.075f, 0, 0}); // behind the blue
    Shoot(-1);
    Touch("btnReplaceBalls");
    EXPECT_EQ(State(), (Is{4, 4, 1, 2}));
    EXPECT_LT(Distance(Ball("0").Position(), {0.3f, 0, 0.4f}), 0.005f) << "as before this shot, not the one before";

    for (int red = 2; red <= 6; ++red) { // only the one behind the blue is left
        Object& ball = Ball("red " + std::to_string(red));
        std::erase(Match().shotProgressController->Balls, Ref<GenericBallBehaviour>(ball.Get<GenericBallBehaviour>()));
        ball.Destroy();
    }
    Ball("0").SetPosition({0.075f, 0, 0});
    Shoot(-1);
    Touch("btnFreeBall");
    TapTable(Ball("6").Position());
    EXPECT_EQ(State(), (Is{8, 4, 6, 1}));
    Shoot(6, {6});
    TapTable(Ball("3").Position());
    EXPECT_EQ(State(), (Is{9, 4, 3, 1})) << "the pink counted as a red";
}

TEST_F(Snooker, AloneThereAreNoScoresAndAPottedWhiteBallGoesIntoTheD)
{
    TurnController::gameMode = GameMode::FreeTable;
    HandleCueBallBehaviour::instance->RestartGame();
    Run(0.1f);
    Shoot(7, {7, 0});
    EXPECT_EQ(State(), (Is{0, 0, 1, 2}));
    EXPECT_FALSE(Ball("7").IsShown()) << "it stays down";
    TapTable({0, 0, 0.3f});
    EXPECT_TRUE(Match().freeBallController->FreeBallIsActive);
    TapTable({0.7f, 0, -0.1f});
    EXPECT_FALSE(Match().freeBallController->FreeBallIsActive);

    const std::string& open = PlayerStringHelper::Current()._openTable;
    for (const auto& [type, name] : {std::pair{BallType::Spots, std::string("Spots")}, {BallType::OpenTable, open}}) {
        Match().uiShotController->SetLowerLeftMessage(type);
        EXPECT_EQ(TextAt("Display/imgInputBlocker/imgTypeTextBackground/txtYourType"), name);
    }
}

TEST_F(Snooker, TheComputerDecidesAfterAFoul)
{
    TurnController::gameMode = GameMode::PlayerVSAI;
    for (const bool isWhitePotted : {false, true}) {
        do // until the child begins
            HandleCueBallBehaviour::instance->RestartGame(), Run(0.1f);
        while (Next() != 2);
        Ball("0").SetPosition({0.075f, 0, 0});
        isWhitePotted ? Shoot(1, {0}) : Shoot(-1);
        EXPECT_FALSE(IsOffered("Continue"));
        Run(3);
        EXPECT_EQ(Next(), isWhitePotted ? 1 : 2);
    }
    EXPECT_FALSE(Match().freeBallController->FreeBallIsActive);
    EXPECT_NEAR(Ball("0").Position()._x, 0.615f, 0.005f);
}

}
