#include "engine/scene/data.h"
#include "games/find_differences/game_manager.h"
#include "games/host/guide/guide.h"
#include "games/host/testing/hosted.h"

using namespace find_differences;

class Differences : public Hosted {
protected:
    Differences() : Hosted("Games/find_differences/Find10Differences")
    {
        OpenPath();
        StartGame();
    }
    void Begin(int level)
    {
        *CURRENT_LEVEL = level;
        Play();
        Run(0.2f);
    }
    static const std::vector<Spot>& ToFind() { return FirstInScene<GameManager>()->ToFind(); }
    static void Tap(Point at, const char* picture = "Left/Picture")
    {
        Hand::Tap(Hand::PlaceOf(*FirstInScene<GameManager>()->Find(picture), at));
    }
    static void Find(size_t leaving = 0)
    {
        for (size_t left = ToFind().size(); left > leaving; --left)
            Tap(ToFind().back()._at + Point{60, -50}, left % 2 ? "Left/Picture" : "Right/Picture");
    }
    static void Miss(int times)
    {
        while (times-- > 0)
            Tap({-460, 500});
    }
};

TEST_F(Differences, AllPairsAreSolvedAndTheLastCanBePlayedAgain)
{
    Run(1);
    Look("splash");
    Begin(0);
    for (int level = 0; level <= 10; ++level) {
        ASSERT_EQ(ToFind().size(), 10u);
        const Point first = ToFind().back()._at;
        Find(7);
        Tap(first, "Right/Picture");
        EXPECT_EQ(ToFind().size(), 7u) << "found already";
        Run(level == 0 ? 10 : 0.3f);
        Look("pair" + std::to_string(level));
        Find();
        Miss(2);
        Run(2);
        EXPECT_EQ(Game().stars, 3);
        Touch(level < 10 ? "Next" : "Restart");
        Run(1.5f);
    }
    EXPECT_EQ(*CURRENT_LEVEL, 10);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 100);
}

TEST_F(Differences, TheHandGoesWhenTheChildFindsAnotherSpotThanItShows)
{
    Begin(0);
    Find(9);
    Run(20);
    EXPECT_TRUE(FirstInScene<ShowsHow>());
    Find(8);
    Run(1);
    EXPECT_FALSE(FirstInScene<ShowsHow>());
}

TEST_F(Differences, ALevelIsWonWithItsLastSpot)
{
    Begin(0);
    Find();
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 10);
    EXPECT_EQ(KeptOfGame()._level, 1);
}

TEST_F(Differences, TheFiftyFirstTapEndsALevelEitherWay)
{
    Begin(3);
    Miss(50);
    Run(1);
    EXPECT_FALSE(Reachable("Restart"));
    Miss(1);
    Run(1);
    EXPECT_FALSE(Reachable("Next"));
    Touch("Restart");
    Run(1.5f);
    Miss(41);
    Find();
    Run(2);
    EXPECT_TRUE(Reachable("Next"));
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 40);
}

TEST_F(Differences, TheClockGivesTheStarsAndWinsAgainstWaiting)
{
    Game()._difficultyLevel = BaseGameBehaviour::Difficulty::Hard;
    Begin(99);
    EXPECT_FALSE(Reachable("Bulb"));
    Run(100);
    Touch("Bulb");
    Run(1);
    EXPECT_TRUE(Reachable("Help"));
    Run(5);
    EXPECT_FALSE(Reachable("Help"));
    Find();
    Run(2);
    EXPECT_EQ(Game().stars, 2);
    Touch("Restart");
    Run(301.5f);
    Find(9);
    EXPECT_EQ(ToFind().size(), 10u);
    Run(2);
    EXPECT_TRUE(Reachable("Restart"));
}

TEST_F(Differences, MenusOfItsOwnLeadToLevels)
{
    Copy(*Pack("Brief", R"({"find_differences.SplashScreen": {}})"), &Game().Owner());
    Run(2.5f);
    ASSERT_TRUE(FirstInScene<GameManager>());
    const std::pair<const char*, int> taps[] = {{"Fifth", 4}, {"On", 5}, {"Again", 5}, {"2", 5}, {"1", 0}};
    for (const auto& [button, level] : taps) {
        Copy(*Pack("Menu", R"({"order": 900, "Canvas": {}, "children": [
            {"name": "Fifth", "rect": [-600, 0, 200, 200], "Shape": {}, "find_differences.OpenLevel": {"level": 5}},
            {"name": "On", "rect": [-300, 0, 200, 200], "Shape": {}, "find_differences.NextLevel": {}},
            {"name": "Again", "rect": [0, 0, 200, 200], "Shape": {}, "find_differences.Restart": {}},
            {"name": "1", "rect": [300, 0, 200, 200], "Image": {}, "find_differences.LevelSelect": {"stars": ".", "starsSprite": ["pictures/star"]}},
            {"name": "2", "rect": [600, 0, 200, 200], "Image": {}, "find_differences.LevelSelect": {"stars": ".", "starsSprite": ["pictures/star"]}}]})"),
             &Game().Owner());
        Run(0.1f);
        Touch(button);
        Run(0.5f);
        EXPECT_EQ(*CURRENT_LEVEL, level) << button;
        if (Object* menu = Game().Find("Menu"))
            menu->Destroy();
    }
}

TEST_F(Differences, TheDevicesBackKeyAsksOnceAndThenGoesOn)
{
    Begin(0);
    for (const size_t questions : {1, 0}) {
        Hand::PressKey(Key::Escape);
        Run(0.5f);
        EXPECT_EQ(Count<ExitGamePopup>(), questions);
    }
}
