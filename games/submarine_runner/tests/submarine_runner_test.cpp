#include "engine/physics/flat/colliders.h"
#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include "games/host/testing/hosted.h"
#include "games/submarine_runner/level_manager.h"
#include <set>

namespace submarine_runner {

/// Looks for presses and releases, one each tenth of a second, that keep the boat clear of what comes.
class Pilot {
public:
    explicit Pilot(const Dive& dive, int steps, float lastHeight = 9)
        : _dive(dive), _steps(steps), _lastHeight(lastHeight)
    {}

    /// Half the width and height that the submarine needs. `Boat` is enough for any tilt. `Shielded` is enough for the
    /// shield and a small margin.
    static constexpr Point Boat{1.15f, 0.85f}, Shielded{1.4f, 1.2f};

    /// `middle` is the middle of an obstacle; its x is relative to the boat's.
    void Mind(Point middle, Point room, float speed) { _dangers.push_back({middle - room, middle + room, speed}); }
    void Mind(const Collider& obstacle, float boatX, float speed, Point boat = Boat)
    {
        const Point min = obstacle.BoundsMin().Flat(), max = obstacle.BoundsMax().Flat();
        Mind((min + max) / 2 - Point{boatX, 0}, (max - min) / 2 + boat, speed);
    }
    /// Whether to press now. Returns none if there is no way through.
    std::optional<bool> Way(float height, float speed, int step = 0)
    {
        if (step == _steps)
            return std::abs(height) < _lastHeight ? std::optional(true) : std::nullopt;
        if (!_tried.insert({step, int(height * 12 + 100), int(speed * 4 + 100)}).second)
            return {};
        const bool toTheMiddle = height + speed * 0.5f < 0;
        for (const bool press : {toTheMiddle, !toTheMiddle}) {
            float y = height, v = speed;
            bool isClear = true;
            for (int frame = 1; frame <= 6 && isClear; ++frame) {
                v = _dive.Steered(y, v, press, 1 / 60.f);
                y += v / 60;
                isClear = IsClear(y, float(step * 6 + frame) / 60);
            }
            if (isClear && Way(y, v, step + 1))
                return press;
        }
        return {};
    }

private:
    struct Danger {
        Point _min, _max;
        float _speed;
    };
    bool IsClear(float y, float time) const
    {
        return std::ranges::none_of(_dangers, [&](const Danger& d) {
            return y > d._min._y && y < d._max._y && d._speed * time > d._min._x && d._speed * time < d._max._x;
        });
    }
    Dive _dive;
    int _steps;
    float _lastHeight;
    std::vector<Danger> _dangers;
    std::set<std::array<int, 3>> _tried;
};

class Submarine : public Hosted {
protected:
    static constexpr float WallSpeed = 4.2f, TorpedoSpeed = 7;
    Submarine() : Hosted("Games/submarine_runner/SubmarineRunner") {}

    void Open()
    {
        OpenPath();
        StartGame();
        Look("splash");
        Play();
    }
    void Begin()
    {
        Open();
        Look("hangar");
        Hand::Hold(Sea(), 1);
        RunUntil([] { return IsTutorialDone(); });
    }
    static Point Sea() { return Screen::Size() / 2; }
    template <class T>
    static T& The()
    {
        return *FirstInScene<T>();
    }
    static PlayerManager& Boat() { return The<PlayerManager>(); }
    static bool IsAfloat() { return Boat().Status() < PlayerStatus::Sinking; }
    void WaitForTheEnd()
    {
        for (int second = 0; second < 120 && Count<GameOverPopup>() == 0; ++second)
            Run(1);
        ASSERT_EQ(Count<GameOverPopup>(), 1u);
    }
    /// Minds walls, torpedoes and the signs that warn of them.
    std::optional<bool> WayFor(Point boat) const
    {
        const Point3 at = Boat().Owner().Position();
        const float pace = The<LevelGenerator>().SpeedMultiplier(), torpedo = pace * TorpedoSpeed;
        Pilot pilot(Boat()._dive, 26);
        for (const Object* part : AllTagged("Obstacle"))
            if (part->Get<Collider>()->IsOn())
                pilot.Mind(*part->Get<Collider>(), at._x, part->NameText() == "Torpedo" ? torpedo : pace * WallSpeed,
                           boat);
        const float untilLaunch = 1.8f - float(Time::Now() - _lastCalm);
        for (const TorpedoIndicator& sign : All<TorpedoIndicator>())
            pilot.Mind({13 - at._x + torpedo * untilLaunch, sign.Owner().Position()._y}, boat + Point{1.5f, 0.4f},
                       torpedo);
        return pilot.Way(at._y, Boat().Speed());
    }
    /// Keeps a larger distance from obstacles where there is room. Uses a collected shield as soon as no shield is up.
    void SteerCarefully(float seconds)
    {
        for (const double end = Time::Now() + seconds; Time::Now() < end && IsAfloat();) {
            const double next = Time::Now() + 0.095;
            if (!FirstInScene<TorpedoIndicator>())
                _lastCalm = Time::Now();
            std::optional<bool> press;
            for (const Point boat : {Pilot::Shielded, Pilot::Boat, Pilot::Boat * 0.75f})
                press = press ? press : WayFor(boat);
            if (press && *press != Hand::IsPressing())
                *press ? Hand::Press(Sea()) : Hand::Release();
            if (const Object* button = FindObject("ShieldButton"); button && !Boat().Get<CircleCollider>()->IsOn())
                Hand::Tap(Hand::Middle(*button), 1);
            while (Time::Now() < next)
                Run(1 / 60.f);
        }
    }
    double _lastCalm = 0; // when no sign warned

    static void Meet(const std::string& part, float seconds = 0.1f)
    {
        Object& met =
            CopyTo(*Packed("Games/submarine_runner/parts/" + part), Boat().Owner().Parent(), Boat().Owner().Position());
        met.Show();
        met.DestroyAfter(0.09f);
        Run(seconds);
    }
};

TEST_F(Submarine, CareGoesFarAndACrashKeepsEverything)
{
    Begin();
    for (int part = 0; part < 12; ++part) {
        SteerCarefully(7.4f);
        Look("play" + std::to_string(part));
    }
    ASSERT_TRUE(IsAfloat());
    Hand::Press(Sea()); // and never lets go
    RunUntil([] { return Boat().Status() == PlayerStatus::Crashed; });
    const int distance = The<LevelGenerator>().CurrentDistance(), coins = The<LevelManager>().CollectedCoins();
    Hand::Release();
    Run(1);
    Look("wreck");
    WaitForTheEnd();
    EXPECT_GT(distance, 1200);
    EXPECT_GT(coins, 50);
    EXPECT_EQ(GameStore::GetInt("Best Distance"), distance);
    EXPECT_EQ(GameStore::GetInt("SMHighscore"), 1500 + coins);
    EXPECT_TRUE(GameStore::GetText("Missions").starts_with("11"));
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, distance);
}

TEST_F(Submarine, DoingNothingLosesAndAgainBeginsInTheHangar)
{
    Begin();
    WaitForTheEnd();
    EXPECT_GT(GameStore::GetInt("Best Distance"), 220) << "not in the first twenty seconds";
    EXPECT_LT(GameStore::GetInt("Best Distance"), 900);
    Run(1);
    Touch("Panel/Restart");
    Run(9);
    EXPECT_EQ(Boat().Status(), PlayerStatus::Idle);
    EXPECT_EQ(The<LevelGenerator>().CurrentDistance(), 0);
    Hand::Hold(Sea(), 4);
    EXPECT_NEAR(Boat().Owner().Position()._y, Boat()._dive._minDepth - 0.02f, 0.02f) << "it brakes below the limit";
}

TEST_F(Submarine, LeavingTheWreckAtOnceKeepsTheDistance)
{
    Begin();
    Run(3);
    Meet("Torpedo", 0.5f);
    Meet("Torpedo");
    RunUntil([] { return Boat().Status() == PlayerStatus::Crashed; });
    const int distance = The<LevelGenerator>().CurrentDistance();
    LeaveByFinger();
    EXPECT_NEAR(KeptOfGame()._coins, distance, 1);
}

TEST_F(Submarine, EveryWallLeavesAWayAtThreeTimesTheSpeed)
{
    Open();
    const Object& walls = *FindObject("Walls");
    ASSERT_EQ(walls.ChildCount(), 12u);
    for (size_t i = 0; i < walls.ChildCount(); ++i) {
        Object& wall = walls.Child(i);
        wall.SetPosition({30, 0, 0});
        wall.Show();
        // The pilot starts at the middle height. After 16 steps it must be back near there, ready for the next wall.
        Pilot pilot(Boat()._dive, 16, 1);
        for (const Object* part : AllTagged("Obstacle"))
            pilot.Mind(*part->Get<Collider>(), 20, 3 * WallSpeed);
        EXPECT_TRUE(pilot.Way(0, 0)) << wall.NameText();
        wall.Hide();
    }
}

class ClearingPickup : public Submarine, public testing::WithParamInterface<std::string> {};
INSTANTIATE_TEST_SUITE_P(Submarine, ClearingPickup, testing::Values("Blast", "Revive"));

TEST_P(ClearingPickup, BringsAWaveAndTheWallReturnsComplete)
{
    const std::string button = GetParam() + "Button";
    Begin();
    Ref<Object> part;
    while (!part && IsAfloat()) {
        SteerCarefully(0.3f);
        for (Object* obstacle : AllTagged("Obstacle"))
            if (obstacle->WorldPosition()._x > 6 && obstacle->WorldPosition()._x < 12)
                part = obstacle;
    }
    ASSERT_TRUE(part);
    Object& pickup = *The<PowerupLayer>().Find("Floats/" + GetParam() + "Pickup");
    pickup.Hide();
    pickup.SetPosition(Boat().Owner().Position());
    pickup.Show();
    Run(0.1f);
    Hand::Tap(Hand::Middle(*FindObject(button)), 1);
    SteerCarefully(0.6f);
    Look("blast");
    SteerCarefully(1);
    EXPECT_FALSE(FindObject(button));
    EXPECT_FALSE(part->Get<Collider>()->IsOn());
    while (part->IsShown() && IsAfloat())
        SteerCarefully(0.1f);
    EXPECT_TRUE(part->Get<Collider>()->IsOn() && part->Get<Sprite>()->IsOn());
}

TEST_F(Submarine, RevivesShieldAndAMomentOfGraceComeBeforeSinking)
{
    Begin();
    SaveManager::Current()._revive = 2;
    for (const float wait : {0.5f, 0.5f, 0.1f, 0.5f}) {
        Meet("Torpedo", wait);
        EXPECT_TRUE(IsAfloat());
    }
    Meet("Torpedo");
    EXPECT_FALSE(IsAfloat());
    RunUntil([] { return Boat().Status() == PlayerStatus::Crashed; });
    The<LevelManager>().ReviveUsed();
    Run(3);
    EXPECT_TRUE(IsAfloat() && Boat().CanUsePowerup());
    EXPECT_EQ(Count<GameOverPopup>(), 0u);
    EXPECT_GT(The<LevelGenerator>().SpeedMultiplier(), 1);
    The<LevelManager>().Restart();
    EXPECT_EQ(The<LevelGenerator>().CurrentDistance(), 0);
    EXPECT_TRUE(AllTagged("Obstacle").empty());
}

TEST_F(Submarine, APauseHoldsExtraSpeedAndATorpedoesWarning)
{
    Begin();
    The<PowerupManager>().ExtraSpeed();
    The<TorpedoLayer>().SpawnElement(false);
    Run(1);
    Look("warning");
    const float height = FindObject("Warnings/Warning")->Position()._y;
    The<LevelManager>().PauseLevel();
    Run(10);
    The<LevelManager>().ResumeLevel();
    Run(0.5f);
    EXPECT_FALSE(FindObject("Shoal/Torpedo"));
    Run(0.7f);
    Look("torpedo");
    EXPECT_NEAR(FindObject("Shoal/Torpedo")->Position()._y, height, 0.21f);
    EXPECT_EQ(The<LevelGenerator>().SpeedMultiplier(), 4);
    Run(2);
    EXPECT_LT(The<LevelGenerator>().SpeedMultiplier(), 1.1f);
}

TEST_F(Submarine, MissionsOutliveRunsAndAGrowingCatalogue)
{
    OpenStore();
    GameStore::Set("Missions", std::string_view("101"));
    for (const auto& [key, value] :
         {std::pair{"Mission1", 1}, {"Mission1Data", 30}, {"Mission2", -1}, {"Mission3", 77}})
        GameStore::Set(key, value);
    Begin();
    MissionManager& missions = The<MissionManager>();
    const auto& slots = SaveManager::Current()._missionID;
    EXPECT_EQ(slots, (std::array{1, 3, 4}));
    missions.CoinEvent(20);
    EXPECT_EQ(GameStore::GetText("Missions"), "1010000000");
    missions.CoinEvent(21);
    EXPECT_EQ(GameStore::GetText("Missions"), "1110000000");
    EXPECT_EQ(missions.GetMissionStats(), (std::array<std::string, 3>{"50/50", "21/40", ""}));
    The<LevelManager>().LevelEnded();
    EXPECT_EQ(slots, (std::array{5, 3, 4}));
}

TEST_F(Submarine, DistanceCrashAndShopMissionsHearTheirEvents)
{
    Open();
    const Object* catalogue = Pack("Games/submarine_runner/Others", R"({ "GUIManager": {}, "PowerupManager": {},
        "LevelManager": { "missionManager": "." }, "MissionManager": { "missions": ["A", "B", "C"] }, "children": [
        { "name": "A", "DistanceMission": { "requiredDistance": 100, "missionType": "NoCoin" } },
        { "name": "B", "CrashMission": { "missionType": "CrashBetween", "minDistance": 5, "maxDistance": 9 } },
        { "name": "C", "ShopMission": { "requiredPurchase": ["Shield"] } } ] })");
    _errorsExpected = ErrorCount(); // the missions are without their game
    MissionManager& missions = *Copy(*catalogue, &Game().Owner()).Get<MissionManager>();
    missions.DistanceEvent(100), missions.CrashEvent(10), missions.ShopEvent("Skin");
    EXPECT_EQ(GameStore::GetText("Missions"), "000");
    missions.DistanceEvent(101), missions.CrashEvent(9), missions.ShopEvent("Shield");
    EXPECT_EQ(GameStore::GetText("Missions"), "111");
    EXPECT_EQ(missions.GetMissionTexts()[2], "Completed");
}

TEST_F(Submarine, TheSceneFitsEachNewScreen)
{
    Open();
    const Object* shadow = Pack("Games/submarine_runner/Shadow", R"({ "children": [
        { "name": "Leader", "place": [1, 2] }, { "name": "Follower", "Follow": { "target": "Leader" } } ] })");
    const Object& follower = *Copy(*shadow, &Boat().Owner()).Find("Follower");
    const Point before = Screen::Pixels();
    for (const int width : {2560, 1920, 1334}) {
        Screen::SetPixels(width, 1000);
        Run(0.1f);
        EXPECT_NEAR(Boat().Owner().Position()._x, -3.6f * float(width) / 1280, 0.01f);
        EXPECT_NEAR(FindObject("Play/Sand")->Get<Sprite>()->Repeat()._x, float(width) / 1280, 0.01f);
        EXPECT_NEAR(follower.WorldPosition()._x, Boat().Owner().Position()._x + 1, 0.01f);
    }
    Screen::SetPixels(int(before._x), int(before._y));
}

}
