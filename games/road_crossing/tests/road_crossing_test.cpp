#include "engine/physics/deep/colliders3.h"
#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include "games/host/testing/endless.h"
#include "games/host/testing/hosted.h"
#include "games/road_crossing/rcg_game_controller.h"
#include "games/road_crossing/rcg_lane.h"
#include "games/road_crossing/rcg_player.h"

namespace road_crossing {

class Crossing : public Hosted {
protected:
    explicit Crossing(std::string_view changed = {})
        : Hosted(changed.empty() ? "Games/road_crossing/RoadCrossingGame" : PackedAs("Games/ChangedCrossing", changed))
    {
        Random::Seed(3);
        OpenPath();
        StartGame();
        Look("splash");
        Play();
    }
    static const char* PackedAs(const char* name, std::string_view json) { return Pack(name, json), name; }
    static RCGGameController& Controller() { return *FirstInScene<RCGGameController>(); }
    static Point3 Where() { return Controller().Hopper()->Owner().WorldPosition(); }
    static void Hop(const std::string& arrow)
    {
        Hand::Hold(Hand::Middle(*FindObject("Arrows/" + arrow)), 0.05f);
        Run(0.3f);
    }
    /// Returns true if something on the lane at x will be closer than `reach` to z at some time between `from` and
    /// `until`, in seconds from now. Returns no value if the lane has no moving things.
    static std::optional<bool> Comes(float x, float z, float reach, float from, float until)
    {
        for (const RCGLane& lane : All<RCGLane>()) {
            if (std::abs(lane.Owner().Position()._x - x) > 0.1f)
                continue;
            for (const Ref<Object>& mover : lane.MovingObjects())
                for (float time = from; time <= until && mover->IsShown(); time += 0.05f)
                    if (std::abs(mover->Position()._z + lane.Velocity() * time - z) < reach)
                        return true;
            return false;
        }
        return {};
    }
    static std::string_view LaneAt(float x)
    {
        for (const RCGLane& lane : All<RCGLane>())
            if (std::abs(lane.Owner().Position()._x - x) < 0.1f)
                return lane.Owner().NameText();
        return "Grass";
    }
    static bool IsSafe(float x, float z, int hopsAway = 0)
    {
        const float soon = 0.35f * float(hopsAway);
        if (LaneAt(x) == "River")
            return hopsAway > 0 || (*Comes(x, z, 0.6f, 0.2f, 0.2f) && std::abs(z) < 3.5f);
        if (LaneAt(x) == "Rail")
            return !*Comes(x, z, 5, soon, soon + 1.2f);
        return LaneAt(x) == "Grass" || (!*Comes(x, z, 1.7f, soon, soon + 1) && IsSafe(x + 1, z, hopsAway + 1));
    }
    static void CrossCarefully(float lanes, float seconds = 100)
    {
        for (const double end = Time::Now() + seconds; Controller().Hopper() && Time::Now() < end; Run(0.05f)) {
            const Point3 at = Where();
            const bool isOnGrass = LaneAt(at._x) == "Grass";
            if (at._x >= lanes && isOnGrass)
                return;
            if (isOnGrass && (int(at._z) % 2 != 0 || std::abs(at._z) > 3)) // bushes stand on the odd cells
                Hop(at._z > 0 ? "Right" : "Left");
            else if (IsSafe(at._x + 1, at._z))
                Hop("Forward");
        }
    }
    static void HoldForwardUntilItIsOver()
    {
        Hand::Press(Hand::Middle(*FindObject("Arrows/Forward")));
        for (int second = 0; second < 120 && !Controller().IsGameOver(); ++second)
            Run(1);
        Hand::Release();
        Run(1);
    }
};

TEST_F(Crossing, CareGoesFarHasteLosesAndTheSchoolHearsTheScore)
{
    const int purse = GameStore::GetInt("Coins");
    Look("start");
    for (int part = 1; part <= 4; ++part) {
        CrossCarefully(float(part * 12));
        Look("play" + std::to_string(part));
    }
    EXPECT_EQ(Controller().Lives(), 3);
    EXPECT_GE(Where()._x, 48);
    EXPECT_LT(Controller().Owner().ChildCount(), 55u) << "passed lanes are gone";
    HoldForwardUntilItIsOver();
    Look("over");
    ASSERT_EQ(Count<HighScorePopup>(), 1u);
    const int score = Controller().Score();
    EXPECT_GE(score, 40);
    Controller().Owner().Send("GameOver", 0.f);
    Run(0.2f);
    EXPECT_EQ(GameStore::GetInt("Coins"), purse + score) << "once";
    Touch("Panel/Restart");
    Run(1);
    EXPECT_EQ(Controller().Score(), 0);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, score);
}

TEST_F(Crossing, ARunThatIsLeftCounts)
{
    CrossCarefully(12);
    const int score = Controller().Score();
    EXPECT_GT(score, 0);
    LeaveByFinger();
    EXPECT_GE(KeptOfGame()._coins, score);
}

TEST_F(Crossing, TheFogTakesAPlayerWhoOnlyWaitsButNotInTheFirstHalfMinute)
{
    Run(30);
    Look("fog");
    EXPECT_EQ(Controller().Lives(), 3);
    Run(3);
    EXPECT_EQ(Controller().Lives(), 2);
    Look("bubble");
    Run(70);
    EXPECT_EQ(Count<HighScorePopup>(), 1u);
}

TEST_F(Crossing, AHandShowsOnlyTheFirstHopAsTheNextMayLeadUnderACar)
{
    Run(16);
    EXPECT_TRUE(FindObject("OnButton"));
    Hand::PressKey(Key::Up);
    Run(12);
    EXPECT_FALSE(FindObject("OnButton"));
}

TEST_F(Crossing, APressIsOneHopATurnDuringAHopFollowsItAndTheEdgeSendsBack)
{
    const Point forward = Hand::Middle(*FindObject("Arrows/Forward"));
    Hand::Hold(forward, 0.4f);
    Run(1);
    EXPECT_EQ(Where(), (Point3{1, 0, 0})) << "a child's press lasts a while";
    Hand::Tap(forward);
    Hand::Tap(forward);
    Run(1);
    EXPECT_EQ(Where(), (Point3{2, 0, 0}));
    EXPECT_EQ(Controller().Score(), 2);
    Hand::Tap(forward);
    Hand::Tap(Hand::Middle(*FindObject("Arrows/Right")));
    Hand::Tap(forward);
    Run(1.5f);
    EXPECT_EQ(Where(), (Point3{3, 0, -1})) << "the turn is kept, the same way again isn't";
    Hop("Backward");
    for (int hop = 0; hop < 5; ++hop)
        Hop("Right");
    Run(0.5f);
    EXPECT_EQ(Where(), (Point3{2, 0, -4}));
    Hand::Hold(Hand::Middle(*FindObject("Arrows/Left")), 1.2f);
    Run(1);
    EXPECT_EQ(Where(), (Point3{2, 0, -2})) << "it goes on while it is held, with pauses";
}

TEST_F(Crossing, ALogCarriesToTheRapidsAndTheBubbleFloatsAshore)
{
    CopyTo(*Packed("Games/road_crossing/made/River"), &Controller().Owner(), {1, 0.002f, 0});
    RunUntil([] { return *Comes(1, 0, 0.5f, 0.2f, 0.2f); });
    Hop("Forward");
    ASSERT_TRUE(Controller().Hopper()->Ridden());
    Run(10);
    EXPECT_EQ(Controller().Lives(), 2);
    Run(2);
    EXPECT_EQ(Controller().Lives(), 2);
    EXPECT_EQ(Where()._x, 2);
    EXPECT_EQ(std::abs(Where()._z), 4);
}

TEST_F(Crossing, PowerUpsActForTheirTime)
{
    for (const char* drop : {"Double", "Slow"})
        CopyTo(*Packed(std::string("Games/road_crossing/made/") + drop), &Controller().Owner(), {1, 0, 0});
    Hop("Forward");
    Hop("Forward");
    Look("powers");
    EXPECT_EQ(Controller().Score(), 4);
    EXPECT_EQ(Time::Scale, 0.5f);
    Run(16);
    Hop("Forward");
    EXPECT_EQ(Controller().Score(), 5);
    EXPECT_EQ(Time::Scale, 1);
}

TEST_F(Crossing, ACoinCountsTwiceAndThingsMayLiftOrDrawTheHopper)
{
    CopyTo(*Packed("Games/road_crossing/made/Coin"), &Controller().Owner(), {1, 0, 0});
    Hop("Forward");
    Run(0.3f);
    EXPECT_EQ(Controller().Score(), 1 + 2);

    Object& hopper = Controller().Hopper()->Owner();
    Object& step = Make("Step", &Controller().Owner());
    step.SetPosition({1, 0.5f, 3});
    hopper.Send("AttachAnimation", Ref<Object>(&step));
    Run(1);
    EXPECT_EQ(Where(), (Point3{1, 0.5f, 3}));
    hopper.Send("ChangeHeight", Ref<Object>(&step));
    Hop("Right");
    Run(0.3f);
    EXPECT_EQ(Where(), (Point3{1, 0.5f, 2}));
    Controller().Pause();
    EXPECT_EQ(Time::Scale, 0);
}

TEST_F(Crossing, TheShopSellsOnlyForEnoughCoins)
{
    for (const int coins : {99, 100}) {
        GameStore::Set("Coins", coins);
        Object& shop = Copy(*Packed("Games/road_crossing/Shop"), &Controller().Owner());
        shop.Send("BuyItem", 2);
        shop.Destroy();
        EXPECT_EQ(GameStore::GetInt("Coins"), coins % 100);
        EXPECT_EQ(GameStore::GetInt("CurrentPlayer"), coins / 100 * 2);
    }
}

struct ShortCrossing : Crossing {
    static constexpr auto Game = R"({ "use": "Games/road_crossing/RoadCrossingGame",
        "change": { "Play": { "road_crossing.RCGGameController": {
            "swipeControls": true, "lanesToVictory": 3, "victoryLane": { "use": "Games/road_crossing/made/Finish" },
            "lanes": [{ "laneObject": { "use": "Games/road_crossing/made/Grass0" }, "itemChance": 0 }] } } } })";
    ShortCrossing() : Crossing(Game) {}
};

TEST_F(ShortCrossing, SwipesLeadOverThreeLanesToTheVictoryLane)
{
    const Point middle = Screen::Size() / 2;
    Hand::Drag(middle, middle + Point{60, 5}, 0.1f);
    for (int lane = 0; lane < 7; ++lane) {
        EXPECT_EQ(Where()._x, lane);
        Hand::Drag(middle, middle + Point{60, 60}, 0.1f);
        Run(0.4f);
    }
    Run(1.2f);
    Look("won");
    EXPECT_TRUE(FindObject("Won/TextScore"));
}

TEST_F(Crossing, DISABLED_TenMinutesLeadOnAndPileNothingUp)
{
    Endless::Seed();
    Controller().Owner().Send("ChangeLives", 20); // on roads side by side this player misjudges a car now and then
    Endless::PlayTenMinutes(Controller().Owner(), [] {
        const float from = Where()._x;
        CrossCarefully(from + 2, 40);
        return Controller().Hopper() && Where()._x > from;
    });
    EXPECT_GT(Where()._x, 300);
}

}
