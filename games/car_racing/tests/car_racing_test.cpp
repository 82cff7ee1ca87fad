#include "engine/physics/body.h"
#include "engine/scene/data.h"
#include "games/car_racing/game_manager.h"
#include "games/host/testing/hosted.h"

namespace CarGame {

class CarRacing : public Hosted {
protected:
    CarRacing() : Hosted("Games/car_racing/PocketRacing") {}
    void Begin(int track)
    {
        OpenPath();
        AllowMinutes(30);
        Random::Seed(1);
        StartGame();
        Look("splash");
        Play();
        Touch("ChooseCar" + std::to_string(track + 1));
        Touch("ChooseTrack" + std::to_string(track));
        Look("menu");
        Touch("Go");
        Run(1.5f);
        Look("grid");
    }
    static GameManager& Race() { return *GameManager::instance(); }
    static CarController& Player() { return *Race().player; }
    static CarController& Rival() { return *Race().Find<CarController>("RivalCar0"); }
    static void Press(std::string_view button, int finger) { Hand::Press(Hand::Middle(*Reachable(button)), finger); }
    static void PutOn(std::string_view gate)
    {
        Player().Owner().SetWorldPosition(FindObject(gate)->WorldPosition());
        Run(0.1f);
    }

    /// Steers with the left thumb, towards a waypoint some way ahead.
    void Steer()
    {
        const WaypointManager& way = *FirstInScene<WaypointManager>();
        const size_t ahead = size_t(way.NearestTo(Player().Place()) + 2) % way.path.size();
        const float aside = Player().Owner().ToLocal(way.path[ahead]->Place())._x;
        if (std::abs(aside) > 0.7f)
            Press(aside < 0 ? "Left" : "Right", 1);
        Run(0.1f);
        _skidded |= Player().IsSkidding();
        if (Hand::IsPressing(1))
            Hand::Release(1);
    }

    bool _skidded = false;
};

class EveryTrack : public CarRacing, public testing::WithParamInterface<int> {};
INSTANTIATE_TEST_SUITE_P(CarRacing, EveryTrack, testing::Values(0, 1, 2));

TEST_P(EveryTrack, IsWonBySteeringAndFinishedByTheRivals)
{
    Begin(GetParam());
    Press("Gas", 0);
    bool rivalBraked = false;
    for (int step = 0; step < 1500 && !Race().isRaceOver; ++step) {
        Steer();
        rivalBraked |= FirstInScene<AI_DrivingBehaviour>()->IsBraking();
        if (step == 70)
            Look("race" + std::to_string(GetParam()));
    }
    Hand::Release();
    Run(0.5f);
    ASSERT_TRUE(UIManager::IsShowingUI<CustomPopup>()) << "place " << Player().currentRacePosition;
    EXPECT_EQ(Time::Scale, 0);
    EXPECT_TRUE(_skidded);
    EXPECT_TRUE(rivalBraked);
    Look("won");

    Time::Scale = 1;
    Player().Hide();
    const auto hasFinished = [](const Ref<CarController>& car) { return car->currentLap > 4; };
    for (int seconds = 0; seconds < 90 && !std::ranges::all_of(Race().carsInRace, hasFinished); ++seconds)
        Run(1);
    EXPECT_TRUE(std::ranges::all_of(Race().carsInRace, hasFinished));
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 1);
}

TEST_F(CarRacing, GasAloneLosesAndTheMenuComesBackWithTheSameCar)
{
    Begin(0);
    Press("Gas", 0);
    for (int seconds = 0; seconds < 200 && Rival().currentLap < 5 && !Race().isRaceOver; ++seconds)
        Run(1);
    Hand::Release();
    EXPECT_GT(Player().currentRacePosition, 1);
    Run(2.1f);
    Player().currentLap = std::min(Player().currentLap, 3);
    Race().totalLaps = Player().currentLap;
    PutOn("MidLevelCheck");
    PutOn("Starting_grid");
    Run(0.5f);
    ASSERT_TRUE(UIManager::IsShowingUI<GameOverPopup>());
    Touch("Restart");
    Run(1.5f);
    EXPECT_TRUE(FindObject("ChooseCar1/Chosen"));
}

TEST_F(CarRacing, AHandFreesAChildWhoHasDrivenIntoTheBarrier)
{
    Begin(0);
    Press("Gas", 0);
    for (int seconds = 0; seconds < 60 && !FindObject("Brake/WayBack"); ++seconds)
        Run(1);
    ASSERT_TRUE(FindObject("Brake/WayBack"));
    Look("stuck");
    Hand::Release();
    const Point stuck = Player().Place();
    Hand::Press(Hand::Middle(*FindObject("Brake/WayBack")));
    for (int tenths = 0; tenths < 50 && FindObject("Brake/WayBack"); ++tenths)
        Run(0.1f);
    Hand::Release();
    EXPECT_FALSE(FindObject("Brake/WayBack"));
    Press("Left", 1);
    Press("Gas", 0);
    Run(3);
    EXPECT_GT(Distance(Player().Place(), stuck), 5) << "there was room to turn";
}

TEST_F(CarRacing, HandsShowTheArrowThatLeadsBackToTheRoad)
{
    Begin(0);
    Press("Gas", 0);
    RunUntil([] { return FindObject("Left/Turn"); });
    EXPECT_FALSE(FindObject("Right/Turn"));
    EXPECT_TRUE(FindObject("Gas/Hints")) << "only a car that drives can turn";
    Look("bend");
    Player().Owner().SetAngle(Player().Owner().Angles()._z + 100);
    RunUntil([] { return FindObject("Right/Turn") && !FindObject("Left/Turn"); });
    Hand::Release();
}

TEST_F(CarRacing, AThumbThatSlidesToTheOtherArrowSteersThatWay)
{
    Begin(0);
    const auto axis = [] { return Race().Get<InputManager>()->Read()._axis; };
    Press("Left", 0);
    EXPECT_LT(axis(), 0);
    Hand::MoveTo(Hand::Middle(*FindObject("Controls/Right")), 0.2f);
    EXPECT_GT(axis(), 0);
    Press("Left", 1);
    Hand::Release(1);
    EXPECT_GT(axis(), 0) << "another one has tapped the first arrow";
    Hand::MoveTo(Hand::Middle(*FindObject("Controls/Right")) + Point{0, 400}, 0.2f);
    EXPECT_GT(axis(), 0) << "slipped off";
    Hand::Release();
    EXPECT_EQ(axis(), 0);
}

TEST_F(CarRacing, LapsNeedTheMidTrackCheckAndBoostRunsOut)
{
    Begin(0);
    const Turn straight = Player().Owner().Rotation();
    Press("Left", 1);
    Press("Boost", 0);
    Run(1);
    EXPECT_EQ(Player().Boost(), 100) << "not during the countdown";
    EXPECT_LT(AngleBetween(Player().Owner().Rotation(), straight), 0.5f) << "a car at rest doesn't turn";
    Run(6);
    Hand::Release(1);
    Hand::Release();
    EXPECT_EQ(Player().Boost(), 0);
    PutOn("Boost_collect");
    EXPECT_EQ(Player().Boost(), 100);

    for (const char* gate : {"Starting_grid", "Cone", "Starting_grid"})
        PutOn(gate);
    EXPECT_EQ(Player().currentLap, 1);
    PutOn("MidLevelCheck");
    PutOn("Starting_grid");
    EXPECT_EQ(Player().currentLap, 2);

    Touch("ChangeControls");
    EXPECT_TRUE(Reachable("Gas")) << "a finger needs it";
    Hand::Press(Hand::Middle(*Reachable("Joystick")) + Point{25, 0});
    EXPECT_EQ(Race().Get<InputManager>()->Read()._axis, 0);
    Hand::MoveTo(Hand::Middle(*Reachable("Joystick")) + Point{105, 90});
    EXPECT_NEAR(Race().Get<InputManager>()->Read()._axis, 0.5f, 0.05f);
}

TEST_F(CarRacing, AChildWithOnlyAMouseSeesTheKeysAndMayHideTheButtons)
{
    Input::Reset(); // forgets the fingers of earlier tests, so that HasOnlyMouse() is true
    Begin(0);
    EXPECT_TRUE(FindObject("GasKey"));
    EXPECT_TRUE(FindObject("Gas/Hints"));
    Touch("ChangeControls");
    EXPECT_FALSE(Reachable("Gas"));
    EXPECT_TRUE(FindObject("GasKey") && FindObject("TurnKeys/ArrowKey")) << "all that is left to drive with";
    EXPECT_FALSE(FindObject("Gas/Hints")) << "a hand on nothing";
    Touch("ChangeControls");
    Touch("ChangeControls");
    Hand::HoldKey(Key::Up);
    RunUntil([] { return !FindObject("Gas/Hints"); });
    Hand::ReleaseKey(Key::Up);
    Press("Left", 1);
    Run(0.1f);
    EXPECT_FALSE(FindObject("GasKey"));
}

TEST_F(CarRacing, TheBrakeReversesACarAtRest)
{
    Begin(0);
    Run(2.5f);
    const Point grid = Player().Place();
    Press("Brake", 0);
    Run(1);
    Hand::Release();
    EXPECT_GT(Player().Owner().ToLocal(grid)._y, 0.5f);

    const auto wishes = [](Key key) {
        Hand::HoldKey(key);
        Run(0.1f);
        const Driving wish = Race().Get<InputManager>()->Read();
        Hand::ReleaseKey(key);
        return wish;
    };
    EXPECT_TRUE(wishes(Key::Up)._gas);
    EXPECT_TRUE(wishes(Key::Down)._brake);
    EXPECT_LT(wishes(Key::Left)._axis, 0);
}

TEST_F(CarRacing, WreckedAndStuckCarsComeBackAtTheGrid)
{
    Begin(0);
    CarController &player = Player(), &rival = Rival();
    const Point grid = player.Place(), rivalsGrid = rival.Place();
    Contact bump;
    bump._name = "Barrier";
    for (CarController& car : All<CarController>())
        car.isParked = &car != &player && &car != &rival;
    player.Owner().SetPosition({0, 0, 0});
    rival.Owner().SetPosition({0, 30, 0});
    rival.Get<Body>()->SetKind(BodyKind::Fixed);
    for (int bumps = 0; bumps < 20; ++bumps) {
        Run(0.7f);
        EXPECT_TRUE(player.IsShown());
        player.HearCollision(bump);
        player.HearCollision(bump); // rubbing counts once
    }
    rival.HearCollision(bump);
    EXPECT_FALSE(player.IsShown());
    Run(2.1f);
    EXPECT_EQ(player.Health(), 100);
    EXPECT_LT(Distance(player.Place(), grid), 0.1f);
    player.HearCollision(bump);
    Run(7.2f);
    EXPECT_FALSE(rival.IsShown());
    Run(2);
    EXPECT_LT(Distance(rival.Place(), rivalsGrid), 0.1f);
    EXPECT_TRUE(player.IsShown()) << "the child may stand as long as it likes";
}

TEST_F(CarRacing, PartsThatNoButtonOpensWorkToo)
{
    Begin(0);
    FirstInScene<WaypointManager>()->DrawLineBetweenPoints();
    Race().hudManager->ShowLevelCompleteUI(false, "KEY_RACE_GO");
    EXPECT_TRUE(FindObject("Result") && !FindObject("Result/Trophy"));
    Rival().Get<AI_DrivingBehaviour>()->Behavior = BehaviorEnum::chasePlayer;
    Player().Owner().SetPosition(Rival().Place() + Point{8, -2});
    Run(6);
    EXPECT_LT(Distance(Rival().Place(), Player().Place()), 3);

    Copy(*Packed("Games/car_racing/Title"), &Race().Owner());
    Run(0.1f);
    Touch("Begin");
    Touch("Schema/Back");
    Touch("Begin");
    Touch("Yellow");
    EXPECT_TRUE(FindObject("Selector"));
    EXPECT_EQ(GlobalData->selectedCar.Get(), Packed("Games/car_racing/made/Car1"));
}

}
