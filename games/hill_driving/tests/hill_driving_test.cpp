#include "backend/client/servers.h"
#include "engine/device/device.h"
#include "engine/scene/data.h"
#include "engine/sound/mixer.h"
#include "engine/ui/slider.h"
#include "engine/ui/typing/input_field.h"
#include "games/hill_driving/car/car_controller.h"
#include "games/hill_driving/game_2d_car_manager.h"
#include "games/hill_driving/hills/road.h"
#include "games/hill_driving/menu_tools.h"
#include "games/hill_driving/shop/settings_menu.h"
#include "games/hill_driving/shop/stored.h"
#include "games/host/screens/game_headers.h"
#include "games/host/testing/hosted.h"
#include "shell/popups/parental_lock_ui.h"
#include "shell/screens/ui_manager.h"

namespace hill_driving {

class HillDriving : public Hosted {
protected:
    HillDriving() : Hosted("Games/hill_driving/HillDriving") {}

    static void Click(std::string_view button)
    {
        FindObject(button)->Get<Button>()->Click();
        Run(0.1f);
    }
    void Drive()
    {
        OpenPath();
        StartGame();
        Click("Splash/Start");
        Go();
    }
    static void Go()
    {
        Click("Choice/Go");
        Run(0.5f);
    }
    static Game2DCarManager& Race() { return *Game2DCarManager::Instance; }
    static Object& Car() { return *FindTagged("Player")->Parent(); }

    /// Puts the car at x, on its wheels or on the driver's head.
    static void PutCar(float x, float angle = 0)
    {
        const Road& road = *FindObject("Roads/Meadow")->Get<Road>();
        for (size_t i = 0; i < Car().ChildCount(); ++i)
            if (auto body = Car().Child(i).Get<Body>()) {
                const Point home = i == 0 ? Point{} : Point{i == 1 ? -1.08f : 1.08f, -0.9f};
                body->Owner().SetWorldPosition(Point{x, road.Plan().HeightAt(x) + 1.9f} +
                                               (TurnAround({0, 0, 1}, angle) * Point3(home)).Flat());
                body->Owner().SetAngle(angle);
                body->SetVelocity({});
            }
        Run(0.1f);
    }
};

TEST_F(HillDriving, TheRoadIsFinishedAndTheSchoolHearsHowFar)
{
    Drive();
    EXPECT_EQ(GameStore::GetInt(Stored::Coins), 100) << "what a first start brings, and once more";
    for (const float x : {510.f, 1010.f, 1510.f, 2010.f, 2510.f, 3010.f, 3510.f}) {
        EXPECT_TRUE(Race().Started);
        PutCar(x);
    }
    EXPECT_EQ(Race().LastCheckpoint(), 3500);
    PutCar(3705);
    EXPECT_EQ(Race().LastCheckpoint(), 4000);
    EXPECT_EQ(Time::Scale, 0);
    Press("Next");
    Run(1); // back at the choice, without splash
    EXPECT_EQ(Time::Scale, 1);
    EXPECT_TRUE(FindObject("Choice"));
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 4000);
    EXPECT_NEAR(GameStore::GetInt(Stored::Coins), 100 + 360 + 300, 40) << "the awards, and the start money only once";
}

TEST_F(HillDriving, ARunIsLostOnceWhateverTheReason)
{
    struct Case {
        const char* _what;
        void (*_happens)();
        size_t _popups;
    };
    Drive();
    for (const Case& c : {
             Case{"a bump",
                  [] {
                      PutCar(30, 180);
                      Run(1);
                      EXPECT_TRUE(Race().isDead);
                      PutCar(40);
                  },
                  0},
             {"the head stays down", [] { PutCar(30, 180); }, 1},
             {"it touches again and again",
              [] {
                  for (int i = 0; i < 4; ++i) {
                      PutCar(30, 180);
                      PutCar(30, 150);
                  }
              },
              1},
             {"no fuel", [] { Race().FuelVal = 60; }, 1},
             {"no fuel, and the head down",
              [] {
                  PutCar(30, 180);
                  Run(1);
                  Race().FuelVal = 60;
              },
              1},
         }) {
        SCOPED_TRACE(c._what);
        c._happens();
        Run(6);
        EXPECT_EQ(Count<GameOverPopup>(), c._popups);
        EXPECT_EQ(Race().Started, c._popups == 0);
        if (c._popups) {
            Press("Restart");
            Run(1);
            Go();
        }
    }
}

TEST_F(HillDriving, TheHandOnTheGasGoesWhenTheChildDrivesWithKeys)
{
    Drive();
    EXPECT_TRUE(FindObject("Hint"));
    Run(15); // after so long without play, ShowsAgain shows the hand, too
    for (int time = 0; time < 3; ++time) {
        Hand::HoldKey(Key::Right);
        Run(2);
        EXPECT_FALSE(FindObject("Hint"));
        Hand::ReleaseKey(Key::Right);
        Run(1);
        EXPECT_FALSE(FindObject("Hint")) << "it rolls";
    }
}

TEST_F(HillDriving, TheChildsTimeEndsTheRun)
{
    OpenPath();
    AllowMinutes(1);
    StartGame();
    Click("Splash/Start");
    Go();
    Race().FuelVal = 0;
    Run(60);
    EXPECT_EQ(Time::Scale, 0) << "no other popup can open behind";
    Press("Ok");
    WaitForPath();
    EXPECT_EQ(Time::Scale, 1);
}

TEST_F(HillDriving, ItCanBeLeftBeforeTheRun)
{
    OpenPath();
    for (const bool isChoosing : {false, true}) {
        StartGame();
        if (isChoosing)
            Click("Splash/Start");
        for (const char* answer : {"No", "Yes"}) {
            isChoosing ? Click("Choice/Back") : Press("Back");
            Press(answer);
        }
        WaitForPath();
        EXPECT_FALSE(UIManager::IsShowingUI<SplashHeader>());
    }
}

TEST_F(HillDriving, CoinsBuyCarsRoadsAndParts)
{
    OpenPath();
    StartGame();
    Click("Splash/Start");
    GameStore::Set(Stored::Coins, 12000 + 999);
    Click("Cars/Rabbit/Lock");
    Click("Way/Frog"); // costs more than the child has
    Run(1);
    EXPECT_TRUE(FindObject("CarList/NoCoins")->Get<Speaker>()->IsPlaying());
    Run(15);
    EXPECT_TRUE(std::ranges::any_of(Mixer::NowHeard(), [](const Mixer::Heard& sound) {
        return sound._file.find("voice_insufficient_funds") != std::string::npos;
    })) << "again, not the game's goal";
    Touch("Panel/Ok");
    EXPECT_FALSE(FindObject("CarList/NoCoins"));
    Run(20);
    EXPECT_TRUE(FindObject("OnButton")) << "leads back to the car that is owned";
    EXPECT_FALSE(Stored::Is("Car2"));
    Click("Way/Rabbit");
    EXPECT_TRUE(Stored::Is("Car1"));
    EXPECT_EQ(GameStore::GetInt(Stored::Coins), 999);
    Click("Way/Rabbit"); // owned: this chooses it
    EXPECT_EQ(GameStore::GetInt(Stored::SelectedCar), 1);

    Click("Choice/Garage");
    const auto says = [](std::string_view text) { return std::string(FindObject(text)->Get<Text>()->Written()); };
    Click("Wares/Engine/Buy");
    EXPECT_TRUE(says("Wares/Engine/Level").ends_with(" 0 / 5")) << "too few coins";
    GameStore::Set(Stored::Coins, 1500);
    Click("Wares/Engine/Buy");
    EXPECT_TRUE(says("Wares/Engine/Level").ends_with(" 1 / 5"));
    EXPECT_EQ(says("Wares/Engine/Buy/Price"), "2000");
    EXPECT_EQ(GameStore::GetInt(Stored::Coins), 0);
    EXPECT_EQ(GameStore::GetInt("Engine1"), 1);
    Click("Workshop/Go");
    Run(0.2f);
    EXPECT_EQ(Car().NameText(), "Rabbit");
    EXPECT_GT(Car().Child(0).Get<CarController>()->motorPower, 1900) << "as a new one has";
}

TEST_F(HillDriving, SettingsAreKeptAndCodesOpenWhatATesterNeeds)
{
    OpenPath();
    StartGame();
    Click("Splash/Start");
    Click("Choice/Settings");
    for (const auto& [row, key] : {std::pair{"Coins", Stored::CoinAudio}, {"Distance", Stored::ShowDistance}}) {
        EXPECT_TRUE(Stored::Is(key));
        Touch("Panel/" + std::string(row) + "/Switch");
        Run(0.1f);
        EXPECT_FALSE(Stored::Is(key));
    }
    FindObject("Panel/Engine/Slider")->Get<Slider>()->Set(0.25f);
    EXPECT_EQ(GameStore::GetFloat(Stored::EngineVolume), 0.25f);

    Object& tester = Copy(*Pack("Tester", R"({ "use": "Games/hill_driving/menus/Options", "hidden": false,
        "hill_driving.SettingsMenu": { "activateCheats": true, "cheatBox": "Code", "currentResolution": "Size", "currentQuality": "Looks",
            "cheats": [ { "code": "purse", "coins": 500 }, { "code": "all", "lastRoad": 99, "lastCar": 99 } ] },
        "children": [ { "name": "Size", "Text": {} }, { "name": "Looks", "Text": {} },
                      { "use": "Kit/Field", "name": "Code" } ] })"),
                          FindObject("Options")->Parent());
    auto& menu = *tester.Get<SettingsMenu>();
    EXPECT_EQ(tester.Find<Text>("Size")->Written(), "1080P");
    menu.SetResolution(0);
    menu.SetQualityLevel(3);
    EXPECT_EQ(tester.Find<Text>("Size")->Written(), "500");
    EXPECT_EQ(tester.Find<Text>("Looks")->Written(), "Medium");
    const int coins = GameStore::GetInt(Stored::Coins);
    for (const char* code : {"nothing", "purse", "all"}) {
        tester.Find<InputField>("Code")->Set(code);
        menu.EnterCheat();
    }
    EXPECT_EQ(GameStore::GetInt(Stored::Coins), coins + 500);
    EXPECT_TRUE(Stored::Is("Car2") && Stored::Is("Level99"));
}

TEST_F(HillDriving, PartsThatNoButtonOpensWorkToo)
{
    Drive();
    auto& engine = *Car().Child(0).Find<Speaker>("Engine");
    auto& car = *Car().Child(0).Get<CarController>();
    engine.SetPitch(2);
    car.EngineSoundMin();
    EXPECT_LT(engine.Pitch(), 2);
    car.EngineSoundEditor();
    EXPECT_LT(engine.Pitch(), 1.98f);

    Servers servers = Servers::Current();
    servers._addresses["store"] = "https://store.test/app";
    Servers::Use(servers);
    std::string opened;
    Device::Did.Add(&car, [&opened](std::string_view what) { opened = what; });
    auto& tools = *FirstInScene<MenuTools>();
    tools.RateAPP("hills");
    UIManager::GetUI<ParentalLockUI>()->_successAction();
    EXPECT_EQ(opened, "opens https://store.test/app?id=hills");
    tools.ToggleObject(&car.Owner());
    EXPECT_FALSE(car.IsShown());
}

TEST_F(HillDriving, StoredNumbersAreLimitedToWhatExists)
{
    OpenStore();
    GameStore::Set(Stored::SelectedCar, 70);
    GameStore::Set(Stored::SelectedLevel, -3);
    GameStore::Set("Engine2", 99);
    Drive();
    EXPECT_EQ(Car().NameText(), "Frog");
    EXPECT_TRUE(FindObject("Roads/Meadow"));
}

/// For each case: where the car is, place after place; the coins that it gets in all; and its last checkpoint.
TEST(Checkpoints, ArePaidOnceAndInTheirOrder)
{
    struct Case {
        std::vector<float> _places;
        int _paid, _last;
    };
    int road = 50;
    for (const auto& [places, paid, last] : {
             Case{{499}, 0, 0},
             {{500, 700, 600}, 10, 500},
             {{500, 1000, 1499}, 30, 1000},
             {{1200, 600}, 10, 500},        // the second checkpoint doesn't count before the first
             {{600, 1600, 1200}, 30, 1000}, // the third doesn't count before the second
             {{500, 1000, 1500, 2000, 2500, 3000, 3700}, 360, 4000},
         }) {
        Checkpoints checkpoints(++road);
        int sum = 0;
        for (const float x : places)
            while (const Checkpoint* passed = checkpoints.Pass(x))
                sum += passed->_award;
        EXPECT_EQ(sum, paid);
        EXPECT_EQ(checkpoints.Last(), last);
        EXPECT_EQ(Checkpoints(road).Last(), last) << "it is kept";
    }
}

}
