#include "engine/draw/solid.h"
#include "games/host/testing/hosted.h"
#include "games/shape_change/game_manager.h"
#include "games/shape_change/player.h"
#include "games/shape_change/spawner.h"
#include <set>

using namespace ShapeChange;

class ShapeGates : public Hosted {
protected:
    ShapeGates() : Hosted("Games/shape_change/ShapeChange")
    {
        OpenPath();
        StartGame();
        Play();
    }
    static Collision& Player() { return *FirstInScene<Collision>(); }
    static int Score() { return ScoreManager::instance()->Score(); }
    static bool IsOver() { return GameManager::instance()->IsOver(); }

    /// The nearest gate or diamond ahead that has this name.
    static const Object* Next(std::string_view name)
    {
        for (const ObstacleMovement& coming : All<ObstacleMovement>())
            if (coming.Owner().NameText() == name && coming.Owner().Position()._z > 0)
                return &coming.Owner();
        return nullptr;
    }
    static void SteerTo(const Object* goal)
    {
        const float way = goal ? goal->Position()._x - Player().Owner().Position()._x : 0;
        if (std::abs(way) > 1)
            Touch(way < 0 ? "Left" : "Right");
        Run(0.3f);
    }
    static void PlayUntil(int score)
    {
        while (Score() < score && !IsOver()) {
            const Object *gate = Next(Player().ShapeName()), *diamond = Next("Diamond");
            const bool hasTime = gate && diamond && gate->Position()._z - diamond->Position()._z > 8;
            SteerTo(hasTime ? diamond : gate);
        }
    }
};

TEST_F(ShapeGates, CareKeepsUpWithTheFastestRowsAndTheSchoolHearsOfARunThatIsLeft)
{
    Look("shapes_start");
    Touch("Go");
    const float first = FirstInScene<Spawner>()->Interval();
    while (Player().ShapeName() != "Prism" && !IsOver())
        PlayUntil(Score() + 1);
    Run(1);
    Look("shapes");
    PlayUntil(36);
    ASSERT_FALSE(IsOver());
    Run(0.4f);
    Look("shapes_fast");
    EXPECT_LT(FirstInScene<Spawner>()->Interval(), first / 2);
    EXPECT_GE(FirstInScene<Spawner>()->Interval(), 1.5f);
    EXPECT_GT(GameStore::GetInt("Token"), 0);
    EXPECT_LT(All<ObstacleMovement>().Count(), 25u) << "what has passed is gone";
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 36);
}

TEST_F(ShapeGates, WithColoursOnlyTheShapeCountsAndAChildWhoDoesNothingLoses)
{
    Touch("Mode");
    Touch("Go");
    Run(0.2f);
    std::set<std::string> colours;
    for (const std::string_view name : {"Cube", "Sphere", "Prism"})
        colours.insert(Next(name)->GetBelow<Solid>()->GetColour().ToText());
    EXPECT_EQ(colours.size(), 3u);
    PlayUntil(3);
    ASSERT_FALSE(IsOver());
    Run(2);
    Look("shapes_colours");

    for (int i = 0; i < 120 && !IsOver(); ++i)
        Run(0.5f);
    const int reached = Score();
    Run(1.6f);
    Look("shapes_over");
    Touch("Restart");
    Run(0.5f);
    EXPECT_EQ(Score(), 0);
    EXPECT_FALSE(GameManager::instance()->modeIsNormal);
    EXPECT_TRUE(Reachable("Go"));
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, reached);
}

TEST_F(ShapeGates, AHopWaitsForTheLastOneAndEndsAtTheEdge)
{
    Touch("Go");
    Touch("Left");
    Touch("Right");
    Run(0.3f);
    Touch("Left");
    Run(0.3f);
    EXPECT_EQ(Player().Owner().Position()._x, -3);
    GameManager::instance()->SkinsBackButton();
    EXPECT_TRUE(Reachable("Go"));
    ScoreManager::instance()->DecrementToken(3);
    EXPECT_EQ(GameStore::GetInt("Token"), -3) << "a shop has to ask first";
}
