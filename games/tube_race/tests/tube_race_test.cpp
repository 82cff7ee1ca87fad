#include "engine/draw/solid.h"
#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include "engine/text/text.h"
#include "games/host/testing/endless.h"
#include "games/host/testing/hosted.h"
#include "games/kit/scenery/removers.h"
#include "games/kit/thumbs.h"
#include "games/tube_race/car.h"
#include "games/tube_race/game_manager.h"
#include "games/tube_race/world_generator.h"

namespace tube_race {

class Race : public Hosted {
protected:
    Race() : Hosted("Games/tube_race/ProceduralRacing")
    {
        OpenPath();
        StartGame();
        Look("splash");
        Random::Seed(4);
        Play();
    }
    static Car* TheCar() { return FirstInScene<Car>(); }
    static int Score() { return FirstInScene<GameManager>()->Score(); }
    static Point Side(float side) { return {Screen::Width() * (0.5f + 0.3f * side), 600}; }

    /// Seen from the car, with the wall rolled out flat.
    static Point Seen(const WallItem& item)
    {
        const Point3 at = item.Owner().WorldPosition();
        return {ShortestTurn(-90, DegreesOf(at.Flat())) * 0.2f, at._z - TheCar()->Owner().Position()._z};
    }
    /// How good it is to drive so far to the side and then straight on.
    static float Worth(float aside)
    {
        float worth = -0.02f * std::abs(aside);
        const auto miss = [aside](Point at) {
            return std::abs(at._x - Towards(0.f, aside, 0.42f * std::max(at._y, 0.f)));
        };
        for (const Obstacle& obstacle : All<Obstacle>())
            if (const Point at = Seen(obstacle); at._y > -2 && at._y < 22)
                worth -= std::max(3.2f - miss(at), 0.f) * 200 / (at._y + 5);
        for (const Gate& gate : All<Gate>())
            if (const Point at = Seen(gate); at._y > 0 && at._y < 40 && miss(at) < 1.2f)
                worth += 20 / (at._y + 10);
        return worth;
    }
    static void DriveCarefully(float seconds)
    {
        for (const double end = Time::Now() + seconds; Time::Now() < end && TheCar(); Run(0.06f)) {
            float best = 0, bestWorth = Worth(0);
            for (float aside = -10; aside <= 10; ++aside)
                if (const float worth = Worth(aside); worth > bestWorth)
                    best = aside, bestWorth = worth;
            if (best != 0)
                Hand::IsPressing() ? Hand::MoveTo(Side(best > 0 ? 1 : -1)) : Hand::Press(Side(best > 0 ? 1 : -1));
            else if (Hand::IsPressing())
                Hand::Release();
        }
        if (Hand::IsPressing())
            Hand::Release();
    }
};

TEST_F(Race, TheThumbThatCameDownLastSteers)
{
    const Point left = Hand::Middle(*FindObject("Arrows/Left")), right = Hand::Middle(*FindObject("Arrows/Right"));
    Hand::Press(left);
    Run(0.2f);
    Hand::Press(right, 1);
    EXPECT_EQ(SideOfThumb(), 1);
    Hand::Release(1);
    EXPECT_EQ(SideOfThumb(), -1) << "the first one still lies there";
    Hand::Press(right, 1);
    Hand::Release();
    EXPECT_EQ(SideOfThumb(), 1);
    Hand::Release(1);
    EXPECT_EQ(SideOfThumb(), 0);
}

TEST_F(Race, AThumbThatHoldsTheTabletSteersNothingOnceAnotherHas)
{
    Hand::Press(Side(-1));
    EXPECT_EQ(SideOfThumb(), -1) << "it may be the one that steers";
    Run(1);
    Hand::Tap(Side(1), 1);
    EXPECT_EQ(SideOfThumb(), 0);
    Hand::Press(Side(1), 1);
    EXPECT_EQ(SideOfThumb(), 1);
    Hand::Release(1);
    Hand::Release();
}

TEST_F(Race, CareCollectsGatesHoldingOnCrashesAndTheSchoolHearsTheBest)
{
    for (int part = 0; part < 5; ++part) {
        DriveCarefully(15);
        Look("play" + std::to_string(part));
    }
    ASSERT_TRUE(TheCar());
    EXPECT_GE(Score(), 8);
    EXPECT_EQ(FindObject("Level/Number")->Get<Text>()->Written(), "01:15");
    Hand::Hold(Side(1), 70);
    Look("over");
    ASSERT_EQ(Count<HighScorePopup>(), 1u);
    const int best = Score();
    Touch("Panel/Restart");
    Run(28);
    EXPECT_TRUE(TheCar()) << "the first stretch is clear";
    for (int second = 0; second < 150 && TheCar(); ++second)
        Run(1);
    ASSERT_FALSE(TheCar()) << "doing nothing loses";
    const int second = Score();
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, std::max(best, second));
}

TEST_F(Race, ARunThatIsLeftCounts)
{
    DriveCarefully(40);
    const int score = Score();
    EXPECT_GT(score, 0);
    LeaveByFinger();
    EXPECT_GE(KeptOfGame()._coins, score);
}

TEST_F(Race, ABumpyPieceBeginsOnTheLastRingOfTheOneBefore)
{
    Run(20);
    std::vector<Mesh> pieces;
    for (const BasicMovement& moving : All<BasicMovement>())
        if (const Solid* wall = moving.Get<Solid>())
            pieces.push_back(wall->GetMesh());
    ASSERT_EQ(pieces.size(), 2u);
    for (size_t around = 0; around <= 40; ++around) {
        const Point seam = pieces[1].GetCorners()[around * 101]._at.Flat();
        EXPECT_EQ(pieces[0].GetCorners()[around * 101 + 100]._at.Flat(), seam);
        EXPECT_LT(Length(seam), 11.99f);
    }
}

TEST_F(Race, ATurnLeavesMarksAndTheRoofEndsTheRun)
{
    Run(1);
    EXPECT_EQ(All<GameKit::RemoveAfter>().Count(), 0u);
    Hand::Hold(Side(-1), 0.25f);
    Look("turn");
    EXPECT_GT(All<GameKit::RemoveAfter>().Count(), 0u);
    TheCar()->Owner().SetPosition({0, -9, 10});
    TheCar()->Owner().SetAngle(180);
    Run(2);
    EXPECT_EQ(Count<HighScorePopup>(), 1u);
}

TEST_F(Race, TheMenuRemembersThatItIsMuted)
{
    GameStore::Set("Audio", 1);
    Object& menu = Copy(*Packed("Games/tube_race/Menu"), &Game().Owner());
    Run(0.1f);
    EXPECT_TRUE(menu.Find("Mute/Line")->IsShown());
    Touch("Mute");
    EXPECT_FALSE(menu.Find("Mute/Line")->IsShown());
    EXPECT_EQ(GameStore::GetInt("Audio", -1), 0);
    Hand::Tap(Side(1));
    Run(0.7f);
    EXPECT_EQ(menu.Find<Graphic>("Curtain")->Opacity(), 0);
}

TEST_F(Race, DISABLED_TenMinutesLeadOnAndPileNothingUp)
{
    Endless::Seed();
    Endless::PlayTenMinutes(Game().Owner(), [] {
        const WorldGenerator& world = *FirstInScene<WorldGenerator>();
        const float way = ShortestTurn(-90, world.FreeWayAt(TheCar()->Owner().Position()._z + 3));
        if (std::abs(way) > 2)
            Hand::IsPressing() ? Hand::MoveTo(Side(way > 0 ? 1 : -1)) : Hand::Press(Side(way > 0 ? 1 : -1));
        else if (Hand::IsPressing())
            Hand::Release();
        Run(0.06f);
        return TheCar() != nullptr;
    });
}

TEST_F(Race, NoObstacleStandsOnTheFreeWay)
{
    Run(25);
    ASSERT_GT(All<Obstacle>().Count(), 30u);
    for (const Obstacle& obstacle : All<Obstacle>()) {
        const Point3 at = obstacle.Owner().WorldPosition();
        EXPECT_GT(std::abs(ShortestTurn(FirstInScene<WorldGenerator>()->FreeWayAt(at._z), DegreesOf(at.Flat()))), 18);
    }
}

}
