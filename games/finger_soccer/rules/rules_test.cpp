#include "computer_aim.h"
#include "stored.h"
#include "teams.h"
#include "tournament.h"
#include <gtest/gtest.h>
#include <set>

using namespace FingerSoccer;

TEST(ComputerAim, TheNearestDiscBehindTheBallStrikesItsFarSide)
{
    const Point discs[] = {{1, 0}, {9, 0}, {4, 3}, {4, -3}};
    EXPECT_EQ(ChooseShooter(discs, {0, 0}), 3u);

    const Point ball{0, 0}, goal{-17, 0};
    EXPECT_EQ(AimInPlay({3, 0.4f}, ball, goal, 1), ball) << "level with it";
    EXPECT_EQ(AimInPlay({12, 2}, ball, goal, 1), ball) << "lined up with the goal";
    EXPECT_EQ(AimInPlay({2, 2}, ball, goal, 1), (Point{0, -0.5f}));
    EXPECT_EQ(AimInPlay({2, -4}, ball, goal, 1), (Point{0, 0.8f}));
}

TEST(Teams, UnknownOnesAreHarmless)
{
    EXPECT_EQ(TeamsManager::getTeamSettings(31)._aim, 5);
    EXPECT_EQ(TeamsManager::getTeamSettings(32)._aim, 0);
    EXPECT_EQ(FormationManager::getPositionInFormation(5, 0), Point{});
    EXPECT_EQ(FormationManager::getFormationString(-1), "1-2-2");
}

TEST(Tournament, HasEightTeamsAndResultsThatStayUntilALossEndsIt)
{
    GameStore::Open(1, "soccer");
    Tournament::Reset();
    GameStore::Set(Stored::PlayerFlag, 20);
    Tournament::Update();
    const auto entrants = [] {
        const std::vector<int> teams = Tournament::Teams(0);
        return std::set(teams.begin(), teams.end());
    };
    EXPECT_EQ(entrants(), (std::set{0, 1, 2, 3, 4, 5, 6, 20}));
    Tournament::EnterAs(Tournament::Teams(0)[1]);
    EXPECT_EQ(entrants().size(), 8u);
    EXPECT_EQ(GameStore::GetInt(Stored::OpponentFlag), 20);

    Tournament::RecordMatch(false);
    Tournament::Update();
    const std::vector<int> semiFinalists = Tournament::Teams(1);
    EXPECT_EQ(semiFinalists[0], 20);
    for (int again = 0; again < 5; ++again) {
        Tournament::Update();
        EXPECT_EQ(Tournament::Teams(1), semiFinalists);
    }
    EXPECT_FALSE(Tournament::GoOn());
    EXPECT_FALSE(GameStore::Has("WinnersLevelA0") || GameStore::Has(Stored::Stage) || GameStore::Has(Stored::Money));
}
