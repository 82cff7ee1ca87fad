#include "engine/draw/camera.h"
#include "engine/scene/data.h"
#include "games/coin_frenzy/game_controller.h"
#include "games/coin_frenzy/things.h"
#include "games/host/screens/game_popups.h"
#include "games/host/testing/hosted.h"

using namespace CoinFrenzyGame;

class Beach : public Hosted {
protected:
    Beach() : Hosted("Games/coin_frenzy/CoinFrenzyGame")
    {
        OpenPath();
        StartGame();
        Play();
        Run(1);
    }
    static CFGGameController& Frenzy() { return *FirstInScene<CFGGameController>(); }
    static CFGPlayer* Penguin() { return FirstInScene<CFGPlayer>(); }
    static Point3 Place() { return Penguin()->Owner().Position(); }
    static void GoTo(Point3 place) { Hand::Tap(Camera::Main()->ToScreen(place).Flat()); }
    static void SkipTheTutorial()
    {
        Touch("Skip");
        Run(5.5f);
    }
    static void Give(std::string_view thing)
    {
        CopyTo(*Packed("Games/coin_frenzy/things/" + std::string(thing)), Penguin()->Owner().Parent(), Place());
        Run(0.1f);
    }
    /// How good a place is: near something to collect, and far from every crab.
    static float Worth(Point3 place)
    {
        float nearest = 20, danger = 0;
        for (const CFGItem& item : All<CFGItem>())
            nearest = std::min(nearest, Distance(place, item.Owner().Position()));
        for (const CFGEnemy& crab : All<CFGEnemy>())
            danger += std::pow(std::max(0.f, 2.2f - Distance(place, crab.Owner().ToWorld({0, 0, 0.3f}))), 2.f);
        return -nearest - 10 * danger;
    }
    static void StepWithCare()
    {
        Point3 best = Place();
        for (float degrees = 0; degrees < 360; degrees += 30) {
            const Point way = DirectionOf(degrees) * 0.5f;
            const Point3 place = Frenzy().gameAreaLimits.Nearest(Place() + Point3{way._x, 0, way._y});
            if (Worth(place) > Worth(best))
                best = place;
        }
        GoTo(best);
        Run(0.05f);
    }
};

TEST_F(Beach, CareReachesTheThirdLevelStandingStillEndsItAndTheSchoolHears)
{
    Random::Seed(1);
    Look("frenzy_tutorial");
    for (int walks = 0; Reachable("Skip"); ++walks) {
        ASSERT_LT(walks, 5);
        EXPECT_EQ(All<CFGEnemy>().Count(), 0u);
        GoTo({walks % 2 ? -4.f : 4.f, 0, 1});
        Run(3);
        EXPECT_NEAR(std::abs(Place()._x), 4, 0.01f);
    }
    for (int steps = 0; steps < 3000 && Penguin() && Frenzy().currentLevel < 2; ++steps)
        StepWithCare();
    ASSERT_EQ(Frenzy().currentLevel, 2);
    Run(0.5f);
    Look("frenzy");
    for (int seconds = 0; seconds < 450 && Penguin(); ++seconds)
        Run(1);
    ASSERT_FALSE(Penguin());
    Run(0.5f);
    Look("frenzy_dizzy");
    Run(2);
    const int coins = int(Frenzy().score);
    EXPECT_EQ(GameStore::GetFloat("CS_HighScore"), float(coins));
    Touch("Restart");
    Run(5.5f);
    EXPECT_EQ(All<CFGEnemy>().Count(), 2u) << "neither splash nor tutorial";
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, coins);
}

TEST_F(Beach, PowerUpsBeginAnewAndEnd)
{
    Give("Double");
    Run(8);
    Give("Double");
    Run(8);
    Give("SilverCoin");
    EXPECT_EQ(Frenzy().score, 20);
    Run(2.5f);
    Give("SilverCoin");
    EXPECT_EQ(Frenzy().score, 30);

    for (const char* thing : {"Giant", "Giant", "Quick", "Double"})
        Give(thing);
    const Point3 from = Place();
    GoTo({5, 0, from._z});
    Run(0.5f);
    EXPECT_NEAR(Place()._x - from._x, 3.1f, 0.3f);
    Run(1);
    Look("frenzy_giant");
    Penguin()->Die();
    ASSERT_TRUE(Penguin());
    EXPECT_EQ(Penguin()->Owner().Scale()._x, 2);
    Run(10);
    EXPECT_EQ(Penguin()->Owner().Scale()._x, 1);

    Give("Crab");
    Run(0.5f);
    ASSERT_TRUE(Penguin()) << "it is still digging itself out";
    Penguin()->Die();
    EXPECT_FALSE(Penguin());
}

TEST_F(Beach, CrabsLeaveAreReplacedAndBecomeMore)
{
    Penguin()->ToggleImmortal();
    SkipTheTutorial();
    const Ref<CFGEnemy> first = FirstInScene<CFGEnemy>();
    for (size_t limit = 3; limit < 7; ++limit) {
        Run(25);
        EXPECT_EQ(All<CFGEnemy>().Count(), limit);
        Run(5);
    }
    Look("frenzy_crabs");
    EXPECT_FALSE(first);
}

TEST_F(Beach, APauseCanHideTheHeaderAndTwoCrabsAtOnceEndTheRunOnce)
{
    SkipTheTutorial();
    Frenzy().Pause(true);
    EXPECT_FALSE(Reachable("Settings"));
    Frenzy().Unpause();
    CFGPlayer& penguin = *Penguin();
    penguin.Die();
    penguin.Die();
    Run(2.5f);
    EXPECT_EQ(All<HighScorePopup>().Count(), 1u);
}

TEST_F(Beach, TheJoystickSteersUpToTheEdge)
{
    Touch("Settings");
    Run(0.5f);
    Touch("Ways/Joystick");
    Touch("Close");
    Run(0.5f);
    const Point stick = Hand::Middle(FirstInScene<Joystick>()->Owner());
    Hand::Press(stick);
    Hand::MoveTo(stick + Point{150, 0}, 0.1f);
    Run(4);
    EXPECT_EQ(Place()._x, Frenzy().gameAreaLimits._right);
    EXPECT_LT(Camera::Main()->ToPart(Place())._x, 0.96f) << "all of it shows, already while it learns";
    Look("frenzy_joystick");
    Hand::Release();
}

TEST_F(Beach, OnHardThereIsOneMoreCrabEveryTenSeconds)
{
    Frenzy()._difficultyLevel = BaseGameBehaviour::Difficulty::Hard;
    Penguin()->ToggleImmortal();
    SkipTheTutorial();
    Run(38);
    EXPECT_EQ(All<CFGEnemy>().Count(), 6u);
}
