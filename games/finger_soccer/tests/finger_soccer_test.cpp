#include "backend/client/qirel_client.h"
#include "backend/services/environment_service.h"
#include "backend/services/service_factory.h"
#include "engine/draw/camera.h"
#include "engine/sound/sound_group.h"
#include "games/finger_soccer/ball_manager.h"
#include "games/finger_soccer/global_game_manager.h"
#include "games/finger_soccer/penalty_controller.h"
#include "games/finger_soccer/rules/stored.h"
#include "games/finger_soccer/rules/tournament.h"
#include "games/host/screens/game_popups.h"
#include "games/host/testing/hosted.h"
#include <algorithm>
#include <cmath>

namespace FingerSoccer {

class Playing : public Hosted {
protected:
    Playing() : Hosted("Games/finger_soccer/FingerSoccer")
    {
        Random::Seed(3);
        OpenPath();
        OpenMenu();
    }
    void OpenMenu()
    {
        StartGame();
        Look("splash");
        Play();
        Run(1.1f);
    }
    static void Choose(std::string_view button)
    {
        Touch(button);
        Run(1.3f);
    }
    static void Begin(std::string_view mode)
    {
        Choose(mode);
        Choose("Btn-Start");
        Run(0.5f);
    }

    static Point OnScreen(Point place) { return Camera::Main()->ToScreen(place).Flat(); }
    static Point Ball() { return FirstInScene<BallManager>()->Owner().Position().Flat(); }
    static std::vector<Disc*> Discs(std::string_view team) { return FindObject(team)->Get<Team>()->Discs(); }
    static int Goals(Side side) { return Match().RecordOf(side)._goals; }
    static void Flick(const Disc& disc, Point way, float pull = 3.2f)
    {
        Hand::Drag(OnScreen(disc.Place()), OnScreen(disc.Place() - Direction(way) * pull), 0.1f);
    }
    static bool AwaitTurn()
    {
        while (Time::Scale > 0 && !Match().gameIsFinished &&
               !(Match().IsTurnOf(Side::First) && Match().IsWaitingForShot()))
            Run(0.1f);
        return Time::Scale > 0 && !Match().gameIsFinished;
    }
    static void PutBallIn(float goalSide)
    {
        FirstInScene<BallManager>()->PutAt({goalSide * 17.5f, -1});
        Run(5);
    }
    static void WinByTheLimit()
    {
        for (int goal = 0; goal < 11; ++goal) {
            ASSERT_FALSE(Match().gameIsFinished);
            PutBallIn(1);
        }
        ASSERT_TRUE(Match().gameIsFinished);
    }

    /// Shoots the ball towards the goal, with the disc that is in the best place for this.
    static void ShootWithCare()
    {
        const Point toGoal = Direction(Point{17, Discs("CpuTeam")[0]->Place()._y > -1 ? -3.4f : 1.4f} - Ball());
        const Point spot = Ball() - toGoal * 1.75f;
        const auto worth = [&](const Disc* disc) {
            return Dot(Direction(spot - disc->Place()), toGoal) - Distance(spot, disc->Place()) / 25;
        };
        const Disc& best = *std::ranges::max(Discs("PlayerTeam"), {}, worth);
        Flick(best, spot - best.Place());
    }
};

TEST_F(Playing, CareWinsAMatchAndTheSchoolHearsOfIt)
{
    Look("modes");
    Choose("gameMode_1");
    Choose("p1-TBL");
    Choose("p1-FBR");
    Look("setup");
    Choose("Btn-Start");
    Run(0.5f);
    EXPECT_EQ(Match().TeamOf(Side::First), 31);
    EXPECT_NEAR(Discs("PlayerTeam")[4]->Place()._x, -3, 0.01f);
    Hand::Press(OnScreen({-3, -0.75f}));
    Hand::MoveTo(OnScreen({-5.5f, -1.5f}), 0.1f);
    Look("aim");
    Hand::MoveTo(OnScreen({-3.3f, -0.75f}), 0.1f);
    Hand::Release();
    EXPECT_TRUE(Match().IsWaitingForShot()) << "a short pull is no shot";

    for (int match = 0; match < 3 && GameStore::GetInt(Stored::Wins) == 0; ++match) { // luck plays a part
        if (match > 0)
            Choose("RestartBtn");
        while (AwaitTurn())
            ShootWithCare();
        Run(0.5f);
    }
    Look("end");
    EXPECT_GT(Goals(Side::First), Goals(Side::Second));
    const int goals = Goals(Side::First);
    PutBallIn(1);
    EXPECT_EQ(Goals(Side::First), goals) << "after the final whistle";
    EXPECT_EQ(GameStore::GetInt(Stored::Money), 100);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 100);
}

TEST_F(Playing, DoingNothingLoses)
{
    Begin("gameMode_1");
    Run(17);
    EXPECT_TRUE(Match().IsTurnOf(Side::First)) << "15 seconds and the team's 5";
    Run(2);
    EXPECT_TRUE(Match().IsTurnOf(Side::Second));
    Run(161);
    EXPECT_TRUE(Match().gameIsFinished);
    EXPECT_GT(Goals(Side::Second), Goals(Side::First));
    EXPECT_EQ(GameStore::GetInt(Stored::Wins), 0);
    Choose("RestartBtn");
    EXPECT_TRUE(Match().IsInPlay());
}

TEST_F(Playing, TwoChildrenTakeTurnsChangeFormationAndPause)
{
    Begin("gameMode_2");
    Flick(*Discs("Player2Team")[1], {0, 1});
    EXPECT_TRUE(Match().IsWaitingForShot()) << "not its turn";
    Flick(*Discs("PlayerTeam")[1], {0, 1}, 1);
    Flick(*Discs("PlayerTeam")[2], {0, 1}, 1);
    EXPECT_EQ(Match().RecordOf(Side::First)._passes, 1);
    Run(3.6f);
    Flick(*Discs("Player2Team")[1], {0, 1});
    EXPECT_EQ(Match().RecordOf(Side::Second)._shoots, 1);

    Touch("P2-newFormationButton");
    Choose("BtnFormation-04");
    Look("formations");
    Touch("BtnDone");
    PutBallIn(-1);
    EXPECT_NEAR(Discs("Player2Team")[4]->Place()._x, 11, 0.01f);
    EXPECT_TRUE(Match().IsTurnOf(Side::First));

    for (const float scale : {0, 1}) {
        Hand::PressKey(Key::Escape);
        Run(0.6f);
        EXPECT_EQ(Time::Scale, scale);
        EXPECT_EQ(GameAudio().Get<SoundGroup>()->Volume(), scale);
        EXPECT_EQ(UIManager::IsShowingUI<ExitGamePopup>(), scale == 0);
    }
}

TEST_F(Playing, AShootOutIsWonByKickingPastTheKeeperAndKeepingGoal)
{
    Begin("gameMode_4");
    const PenaltyController& penalties = *FirstInScene<PenaltyController>();
    const Disc &own = *Discs("PlayerTeam")[0], &other = *Discs("CpuTeam")[0];
    for (int kick = 0; kick < 5; ++kick) {
        ASSERT_TRUE(AwaitTurn());
        Run(2);
        while (std::abs(other.Place()._y) < 1.5f)
            Run(0.05f);
        // Aims at the side where the keeper is now, because the keeper is about to move to the other side.
        Flick(own, {5, other.Place()._y > 0 ? 0.6f : -0.6f});
        while (penalties.Kicker() == Side::First)
            Run(0.1f);
        Run(1.5f);
        while (!Match().IsWaitingForShot())
            Run(0.1f);
        Run(0.1f);
        Look("keeper" + std::to_string(kick));
        Hand::Press(OnScreen(own.Place()));
        Hand::MoveTo(OnScreen({13, 9}));
        EXPECT_NEAR(own.Place()._y, 6, 0.01f);
        while (penalties.Kicker() == Side::Second)
            Hand::MoveTo(OnScreen({13, Ball()._y}));
        Hand::Release();
    }
    Run(0.5f);
    EXPECT_TRUE(Match().gameIsFinished);
    EXPECT_GT(Goals(Side::First), Goals(Side::Second));
    for (const Side side : {Side::First, Side::Second})
        EXPECT_GE(Match().RecordOf(side)._shootsToGate, Goals(side));
    EXPECT_EQ(GameStore::GetInt(Stored::Wins), 1);
}

TEST_F(Playing, ATournamentIsLeftTakenUpAgainAndWon)
{
    Choose("gameMode_3");
    Choose("BtnStart");
    Choose("p1-TBR");
    Look("tournament_setup");
    Choose("Btn-Start");
    for (int stage = 0; stage < Tournament::Over; ++stage) {
        EXPECT_EQ(Match().TeamOf(Side::First), 1);
        EXPECT_EQ(Match().TeamOf(Side::Second), Tournament::Teams(stage)[1]);
        WinByTheLimit();
        Choose("ContinueTournamentBtn");
        Look("bracket" + std::to_string(stage));
        if (stage == 0) {
            LeaveByFinger();
            OpenMenu();
            Choose("gameMode_3");
        }
        EXPECT_EQ(Tournament::Stage(), stage + 1);
        Choose("BtnStart");
    }
    EXPECT_EQ(GameStore::GetInt(Stored::Money), 5300);
    EXPECT_EQ(Tournament::Stage(), 0);
    Choose("Btn-03");
    WaitForPath();
    EXPECT_EQ(KeptOfGame()._coins, 300);
}

TEST_F(Playing, ADeveloperSkipsMatchesOfATournament)
{
    Choose("gameMode_3");
    Hand::PressKey(Key('W'));
    EXPECT_EQ(Tournament::Stage(), 0) << "not in the children's app";
    QirelClient& client = *ServiceFactory::instance().EnvironmentService()._client;
    client.SetBuildType(BuildType::Staging); // forgets what is stored
    Choose("BtnExit");
    Choose("gameMode_3");
    Hand::PressKey(Key('W'));
    Hand::PressKey(Key('P'), {Key::Escape}); // writes the teams of each stage to the log
    EXPECT_EQ(Tournament::Stage(), 1);
    EXPECT_EQ(Tournament::Teams(1)[0], Tournament::Teams(0)[0]);
    Hand::PressKey(Key('L'));
    EXPECT_EQ(Tournament::Stage(), 2);
    EXPECT_FALSE(Tournament::HasWonLastMatch());
    client.SetBuildType(BuildType::Production);
}

TEST_F(Playing, ALostMatchEndsTheTournament)
{
    for (const char* button : {"gameMode_3", "BtnStart", "Btn-Start"})
        Choose(button);
    PutBallIn(-1);
    Run(176);
    Choose("ContinueTournamentBtn");
    Look("bracket_lost");
    EXPECT_EQ(Tournament::Teams(1)[0], Tournament::Teams(0)[1]);
    EXPECT_FALSE(Reachable("BtnExit"));
    Choose("BtnStart");
    EXPECT_TRUE(Reachable("gameMode_3"));
    EXPECT_EQ(Tournament::Stage(), 0);
    EXPECT_EQ(GameStore::GetInt(Stored::Money), 0);
}

TEST_F(Playing, FreeCoinsComeEverySixHoursAndPacksAtEachTap)
{
    Choose("FreeCoinsButton");
    Choose("Status_2");
    Choose("coinPack_2");
    Look("coins");
    EXPECT_EQ(GameStore::GetInt(Stored::Money), 510);
    constexpr int Year = 365 * 24; // in hours; for a clock that was a year ahead at the last gift
    for (const auto& [hours, isDue] : {std::pair{-4, false}, {-4, true}, {Year, true}}) {
        LeaveByFinger();
        GameStore::Add(Stored::LastGift, hours * 3600);
        OpenMenu();
        EXPECT_EQ(bool(Reachable("FreeCoinsButton")), isDue) << hours;
    }
}

}
