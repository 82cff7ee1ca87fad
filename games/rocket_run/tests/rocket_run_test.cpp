#include "engine/draw/camera.h"
#include "engine/physics/collider.h"
#include "engine/scene/data.h"
#include "engine/scene/numbers.h"
#include "engine/scene/screen.h"
#include "engine/text/text.h"
#include "games/host/testing/endless.h"
#include "games/host/testing/hosted.h"
#include "games/rocket_run/counters.h"
#include "games/rocket_run/enemy.h"
#include "games/rocket_run/fill_manager.h"
#include "games/rocket_run/player.h"
#include "games/rocket_run/rr_game_manager.h"
#include "games/rocket_run/rr_ui_manager.h"
#include "games/rocket_run/scenery.h"
#include "shell/popups/parental_lock_ui.h"
#include "shell/screens/ui_manager.h"

namespace rocket_run {

class Rocket : public Hosted {
protected:
    Rocket() : Hosted("Games/rocket_run/RocketRun")
    {
        OpenPath();
        StartGame();
        Look("splash");
        Play();
        Touch("Rocket1");
        Look("choice");
        Random::Seed(1);
        Play();
    }
    static Player& Ship() { return *FirstInScene<Player>(); }
    static Point Place() { return Ship().Owner().Position().Flat(); }
    static int Score() { return ScoreManager::instance()->GetCurrentScore(); }
    static int Coins() { return CoinManager::instance()->Coins(); }
    static float Fuel() { return Ship().Gauge(ItemType::FUEL).Fill(); }
    static void TakeOff() { Hand::Tap(Screen::Size() / 2); }
    static Object& Meet(const std::string& part)
    {
        return CopyTo(*Packed("Games/rocket_run/parts/" + part), FindObject("Field"), Place());
    }

    /// Leads to the nearest item, or to fuel if the tank isn't full enough, and away from danger.
    static Point WayToGo()
    {
        Point way{0, 100};
        for (const RRItem& item : All<RRItem>()) {
            const Point to = item.Owner().WorldPosition().Flat() - Place();
            if ((Fuel() > 0.65f || item._itemType == ItemType::FUEL) && item.Get<Collider>()->IsOn() &&
                Length(to) < Length(way))
                way = to;
        }
        way = Direction(way);
        for (const Collider& thing : All<Collider>()) {
            const Point away = Place() - thing.Owner().WorldPosition().Flat();
            if ((thing.Owner().NameText() == "Obstacle" || thing.Get<Enemy>()) && Length(away) < 3.4f)
                way += (Direction(away) + Direction(Point{away._y, -away._x}) * 0.4f) * (3.4f - Length(away)) * 2;
        }
        return Direction(way) * 2.5f;
    }
    static void FlyCarefully(float seconds)
    {
        Hand::Press(Screen::Size() / 2);
        for (const double end = Time::Now() + seconds; Time::Now() < end && IsPlaying(); Run(0.05f))
            Hand::MoveTo(Camera::Main()->ToScreen(Place() + WayToGo()).Flat());
        Hand::Release();
    }
};

TEST_F(Rocket, CareOutlastsTheTankIdlingDoesNotAndTheSchoolHearsTheScore)
{
    Run(1);
    Look("menu");
    EXPECT_EQ(ThemeManager::instance()->SelectedRocket(), 1);
    for (int part = 0; part < 4; ++part) {
        FlyCarefully(12); // a tank lasts 42 seconds
        Look("play" + std::to_string(part));
    }
    ASSERT_TRUE(IsPlaying());
    EXPECT_GT(Score(), 40);
    EXPECT_EQ(All<ObstaclesGroup>().Count(), 5u);
    Run(45);
    Look("over");
    ASSERT_EQ(Count<HighScorePopup>(), 1u);
    const int score = Score();
    Touch("Panel/Restart");
    Run(1);
    EXPECT_TRUE(Reachable("Rocket0"));
    Play();
    EXPECT_EQ(GameStore::GetInt("RRBestScore"), score);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, score);
}

TEST_F(Rocket, AChildWhoOnlyTapsTheChosenRocketIsLedToTheStart)
{
    LeaveByFinger();
    StartGame();
    Play();
    for (const char* rocket : {"Rocket1", "Rocket2", "Rocket3", "Rocket3", "Rocket3", "Rocket3"}) {
        EXPECT_FALSE(FindObject("OnButton"));
        Touch(rocket);
        Run(1);
    }
    Run(1);
    EXPECT_TRUE(FindObject("OnButton"));
    EXPECT_FALSE(Reachable("FreeGift")) << "nobody sees the menu behind the choice";
    LeaveByFinger();
}

TEST_F(Rocket, ARunThatIsLeftCounts)
{
    FlyCarefully(12);
    const int score = Score();
    EXPECT_GT(score, 0);
    LeaveByFinger();
    EXPECT_GE(KeptOfGame()._coins, score);
}

TEST_F(Rocket, TheWallsHaveNoGapFarAboveOrBelow)
{
    for (const float y : {70.f, -160.f}) {
        RRGameManager::instance()->NewGame(false);
        while (FindObject("Field")->ChildCount())
            FindObject("Field")->Child(0).Destroy();
        Ship().Owner().SetPosition({0, y, 0});
        Run(2);
        Hand::Press(Screen::Size() / 2);
        Hand::MoveTo({Screen::Width() / 2 + (y > 0 ? 600 : -600), Screen::Height() / 2});
        RunUntil([] { return !IsPlaying(); });
        Look("wall");
        Hand::Release();
        EXPECT_NEAR(std::abs(Place()._x), 4 * HalfDisplayWidth() - 3, 0.5f);
    }
}

TEST_F(Rocket, TheEffectOfATouchDependsOnShieldAndPower)
{
    struct Meeting {
        const char* _part;
        ItemType _boost; // FUEL stands for no boost
        int _points;
        bool _ends;
        float _fuel;
    };
    using enum ItemType;
    constexpr Meeting Meetings[] = {{"Star", FUEL, 1, false, 1},      {"Fuel", FUEL, 2, false, 1},
                                    {"Bullet", FUEL, 0, false, 0.9f}, {"Bullet", SHIELD, 0, false, 1},
                                    {"Enemy", POWER, 50, false, 1},   {"Enemy", SHIELD, 0, true, 1},
                                    {"Planet", SHIELD, 0, true, 1},   {"Planet", POWER, 0, true, 1}};
    for (const Meeting& meeting : Meetings) {
        SCOPED_TRACE(meeting._part);
        RRGameManager::instance()->NewGame(false);
        Ship().Gauge(meeting._boost).ResetFill();
        Run(0.05f);
        const int before = Score();
        Meet(meeting._part);
        Run(0.1f);
        EXPECT_EQ(Score() - before, meeting._points);
        EXPECT_EQ(!IsPlaying(), meeting._ends);
        EXPECT_NEAR(Fuel(), meeting._fuel, std::string_view(meeting._part) == "Enemy" ? 0.11f : 0.01f);
    }
    RRGameManager::instance()->NewGame(false);
    Object& solid = Meet("Moon");
    solid.SetTag("Obstacle");
    solid.Get<Collider>()->SetTrigger(false);
    Run(0.1f);
    EXPECT_EQ(Count<HighScorePopup>(), 1u) << "without the second of the explosion";
}

TEST_F(Rocket, ABoostCostsMoreThanItsPriceAndNothingDrainsBehindPopups)
{
    TakeOff();
    for (const int coins : {30, 1}) {
        CoinManager::instance()->AddCoins(coins);
        Touch("Hud/Shield");
        EXPECT_EQ(Ship().Gauge(ItemType::SHIELD).IsActive(), coins == 1);
    }
    EXPECT_EQ(Coins(), 1);
    for (const auto& [open, close] : {std::pair{"Hud/Rest", "Panel/Resume"}, {"Back", "Panel/No"}}) {
        const float fuel = Fuel();
        Touch(open);
        Run(5);
        Touch(close);
        EXPECT_NEAR(Fuel(), fuel, 0.01f);
        Run(0.5f);
        EXPECT_TRUE(IsPlaying());
    }
    Touch("Hud/Rest");
    Run(0.5f);
    Touch("Panel/Leave");
    EXPECT_EQ(Count<HighScorePopup>(), 1u);
}

TEST_F(Rocket, WheelAndGiftPayWhatTheyShowAndComeAgainWhenTheirTimeHasPassed)
{
    const auto touch = [](const char* path, float seconds) {
        Touch(path);
        Run(seconds);
    };
    Time::SetUtc(Time::Utc());               // from now on the clock advances with the frames
    constexpr double Year = 365 * 24 * 3600; // the clock is put back by this, as if it had been wrong
    for (const auto& [doubles, later] : {std::pair{true, 600.0}, {false, -Year}, {false, 0.0}}) {
        const int before = Coins();
        touch("FreeSpin", 0.5f);
        touch("Panel/Spin", 4.5f);
        Look("wheel");
        const int sector = RoundToWhole(FindObject("Panel/Circle")->Angles()._z / 45) % 8;
        const int shown =
            std::stoi(std::string(FindObject("Panel/Circle")->Child(size_t(sector)).Get<Text>()->Written()));
        if (doubles)
            touch("Panel/Take/Double", 0.1f);
        touch("Panel/Take/Claim", 1);
        touch("FreeGift", 0.5f);
        touch("Panel/Box", 1.5f);
        Look("gift");
        touch("Panel/Double", 0.1f);
        touch("Panel/Close", 0.5f);
        EXPECT_EQ(Coins() - before, shown * (doubles ? 2 : 1) + 80);
        touch("FreeSpin", 0.5f);
        EXPECT_EQ(State(), GameState::MENU);
        EXPECT_EQ(FindObject("FreeSpin/Timer")->Get<Text>()->Written().substr(0, 7), "00:04:5") << later;
        Time::SetUtc(Time::Utc() + later);
    }
}

TEST_F(Rocket, TheSpareMenusCountTheirPopups)
{
    RRUIManager& menus = *RRUIManager::instance();
    menus.MenuSettingsChangeState(true);
    Run(0.5f);
    for (const char* button : {"ToShop", "Pack1", "Free", "Shop/Panel/Close"}) {
        Touch(button);
        Run(0.5f);
        EXPECT_EQ(State(), GameState::POPUP);
    }
    EXPECT_EQ(Coins(), 270);
    menus.MenuColorSelectorChangeState(true);
    menus.MenuPrivacyPolicyChangeState(true);
    Run(0.5f);
    Touch("Read");
    EXPECT_TRUE(UIManager::IsShowingUI<ParentalLockUI>());
    UIManager::DestroyUI<ParentalLockUI>();
    for (const char* button : {"Accept", "Agree", "Skins/Panel/3", "Skins/Panel/Close", "Settings/Panel/Close"}) {
        Run(0.5f);
        Touch(button);
    }
    EXPECT_EQ(State(), GameState::MENU);
    EXPECT_EQ(ThemeManager::instance()->SelectedRocket(), 3);
    menus.MenuPreGameoverChangeState(true);
    menus.ContinueClicked();
    EXPECT_EQ(Coins(), 260);
    EXPECT_FALSE(FindObject("GoOn"));
    menus.MenuGameoverChangeState(true);
    EXPECT_TRUE(FindObject("Over"));
    menus.ShowGameoverMenu();
    Run(0.1f);
    EXPECT_EQ(Count<HighScorePopup>(), 1u);
}

TEST_F(Rocket, DISABLED_TenMinutesLeadOnAndPileNothingUp)
{
    Endless::Seed();
    RRGameManager::instance()->NewGame(false);
    Ship().Get<Collider>()->SwitchOn(false); // a crash would clear the field
    Endless::PlayTenMinutes(*Ship().Owner().Parent(), [] {
        Ship().Gauge(ItemType::FUEL).ResetFill();
        Hand::Hold(Screen::Size() / 2 + Point{Place()._x > 0 ? -200.f : 200.f, Random::Number(-250, 400)}, 2);
        return IsPlaying();
    });
}

}
