#include "engine/draw/line.h"
#include "engine/scene/data.h"
#include "games/fisherman/fisherman.h"
#include "games/fisherman/game_starter.h"
#include "games/fisherman/shoot_hook.h"
#include "games/fisherman/water.h"
#include "games/host/store/game_constants.h"
#include "games/host/testing/hosted.h"

using namespace fisherman;

class Fishing : public Hosted {
protected:
    Fishing() : Hosted("Games/fisherman/FishermanGame")
    {
        OpenPath();
        StartGame();
        Run(0.9f);
        Look("splash");
    }
    static constexpr Point Lake{700, 400};
    static GameStarter& Match() { return GameStarter::Instance(); }
    static ShootHook& Hook() { return *FirstInScene<ShootHook>(); }
    static bool HasBite() { return bool(Hook()._bait->_hatchedFish); }
    static void Begin(std::string_view lake)
    {
        Touch("Start");
        Touch(lake);
        Run(0.2f);
    }
    /// Pulls the hook back, swings the rod for `swing` seconds, throws the hook and waits. Repeats this until a fish
    /// bites.
    static void FishUntilItBites(float swing)
    {
        while (Match().IsPlaying() && !HasBite()) {
            Hand::Press(Lake);
            while (Match().IsPlaying() && !HasBite() && Hook().GetState() != ShootHook::State::OnTheRod)
                Run(0.05f);
            Run(HasBite() ? 0 : swing);
            Hand::Release();
            for (int waited = 0; waited < 70 && !HasBite(); ++waited)
                Run(0.1f);
        }
    }
};

TEST_F(Fishing, ReelingWithRestsLandsFishThatEarnCoinsAndTime)
{
    Begin("ToEgypt");
    const double began = Time::Now();
    const int purse = GameStore::GetInt("Coins");
    for (int casts = 0; Match().IsPlaying(); ++casts) {
        FishUntilItBites(0.7f);
        while (Match().IsPlaying() && HasBite()) {
            Hand::Hold(Lake, 1);
            Run(0.15f);
        }
        if (casts == 1)
            Look("landed");
    }
    const int coins = Match().Result()._coins;
    EXPECT_GT(coins, 30);
    EXPECT_GT(Match().TotalWeight(), 6);
    Match().Restart();
    Match().Restart();
    EXPECT_EQ(GameStore::GetInt("Coins"), purse + coins) << "banked once";
    EXPECT_GT(Time::Now() - began, 66);
    Run(1);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, coins);
}

TEST_F(Fishing, AFarThrowLengthensTheLineStirsTheWaterAndPullingWithoutRestLosesTheFish)
{
    Begin("ToAlaska");
    Hand::Hold(Lake, 1.3f);
    while (Hook().GetState() == ShootHook::State::MidAir)
        Run(0.02f);
    Run(0.1f);
    Look("throw");
    EXPECT_LT(Hook().Owner().Position()._x, 0);
    EXPECT_GT(Hook()._rope->Links(), 20u);
    EXPECT_GT(FirstInScene<Water>()->Swell(), 0.05f);

    for (int waited = 0; waited < 400 && !HasBite(); ++waited)
        Run(0.1f);
    ASSERT_TRUE(HasBite());
    const Ref<FishController> fish = Hook()._bait->_hatchedFish;
    Hand::Press(Lake);
    Run(1.2f);
    Look("tension");
    EXPECT_TRUE(HasBite());
    Run(0.4f);
    EXPECT_NE(Hook()._bait->_hatchedFish.Get(), fish.Get());
    EXPECT_EQ(Match().Result()._coins, 0);
    Hand::Release();
}

TEST_F(Fishing, AMinuteWithoutACatchEarnsNothing)
{
    Begin("ToForest");
    Look("forest");
    Run(59);
    EXPECT_TRUE(Match().IsPlaying());
    Run(2);
    EXPECT_FALSE(Match().IsPlaying());
    EXPECT_EQ(Match().Result()._coins, 0);
}

TEST_F(Fishing, ThePlainThrowerFlingsItsHookAndDrawsItsTrail)
{
    Object& hook = Make("Hook", &Match().Owner());
    Fisherman& thrower = hook.Add<Fisherman>();
    thrower._roadHook = &hook.Add<Body>();
    hook.Add<HingeJoint>();
    const Line& trail = hook.Add<Line>();
    Run(0.3f);
    EXPECT_EQ(trail.Count(), 0u);
    Hand::Tap({100, 100});
    Run(0.5f);
    EXPECT_LT(hook.Position()._x, -1);
    EXPECT_GT(trail.Count(), 20u);
}

TEST_F(Fishing, TheLineAlsoComesInWithoutAFinger)
{
    Begin("ToForest");
    Hand::Hold(Lake, 1.3f);
    Run(0.3f);
    ASSERT_EQ(Hook().GetState(), ShootHook::State::MidAir);
    Hook().PoolingBack();
    Run(4);
    EXPECT_EQ(Hook().GetState(), ShootHook::State::OnTheRod);
}

TEST_F(Fishing, AFollowerStaysInFrontOfItsHook)
{
    const Object& pair = Copy(*Pack("HookAndFollower", R"({ "children": [{ "name": "Hook", "place": [2, 3] },
        { "name": "Follower", "fisherman.HookPosition": { "hook": "Hook" } }] })"),
                              &Match().Owner());
    Run(0.1f);
    EXPECT_EQ(pair.Find("Follower")->Position(), (Point3{2, 3, -20}));
}

TEST_F(Fishing, ALakeCostsLessThanThePurseHolds)
{
    Object& button = Copy(*Pack("DearLake", R"({ "use": "Games/fisherman/LakeButton",
        "fisherman.LocationButton": { "name": "dear", "price": 40 } })"),
                          &Match().Owner());
    for (const auto& [purse, left] : {std::pair{40, 40}, {41, 1}}) {
        GameStore::Add("Coins", purse - GameStore::GetInt("Coins"));
        button.Send("ByMe");
        EXPECT_EQ(GameStore::GetInt("Coins"), left);
    }
}
