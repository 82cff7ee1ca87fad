#include "engine/draw/sprite.h"
#include "engine/physics/body.h"
#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include "games/airplane_runner/drifting.h"
#include "games/airplane_runner/player.h"
#include "games/airplane_runner/qs_game_manager.h"
#include "games/host/screens/count_down.h"
#include "games/host/testing/hosted.h"

namespace airplane_runner {

class Runner : public Hosted {
protected:
    Runner() : Hosted("Games/airplane_runner/AirplaneRunner")
    {
        OpenPath();
        StartGame();
        Run(1.5f);
        Look("splash");
        Play();
    }
    static Point Sky() { return Screen::Size() / 2; }
    static Player* Plane() { return FirstInScene<Player>(); }
    void TakeOff()
    {
        Touch("Skip");
        RunUntil([] { return Plane(); });
    }
    /// Leaves the plane hanging in an empty sky.
    void Hover()
    {
        TakeOff();
        BaseGameBehaviour::Running()->SwitchOn(false);
        for (Drifting& thing : All<Drifting>())
            thing.Destroy();
        Plane()->Get<Body>()->SetGravity(0);
    }
    static Object& Meet(const std::string& part, Point away = {0.5f, 0})
    {
        Object& met = Copy(*Packed("Games/airplane_runner/parts/" + part), FindObject("Generated"));
        met.SetPosition(Plane()->Owner().Position() + away);
        return met;
    }
    /// Flies at a height where all rocks leave a gap, and shoots at the enemies ahead.
    static void FlyCarefully(float seconds)
    {
        for (const double end = Time::Now() + seconds; Time::Now() < end && Plane(); Run(1 / 60.f)) {
            const Point plane = Plane()->Owner().Position().Flat();
            const float rise = Plane()->Get<Body>()->Velocity()._y;
            const auto isInTheWay = [&](const Object* enemy) {
                const Point away = enemy->Position().Flat() - plane;
                return away._x > 0 && away._x < 9 && std::abs(away._y) < 0.9f;
            };
            if (plane._y + rise * 0.05f < -1.45f && rise < 1)
                Hand::Tap(Sky());
            else if (rise > -3 && std::ranges::any_of(AllTagged("Enemy"), isInTheWay))
                Touch("Fire");
        }
    }
};

TEST_F(Runner, CareGoesFarAndTheSchoolHearsTheBest)
{
    Look("tutorial");
    for (int tap = 0; tap < 4; ++tap)
        Hand::Tap(Sky());
    Run(2.5f);
    EXPECT_EQ(Count<CountDown>(), 1u);
    RunUntil([] { return Plane(); });
    for (int part = 0; part < 8; ++part) {
        FlyCarefully(part == 0 ? 2 : 6.2f);
        if (part < 6) // there are no pickups before the 30th rock
            EXPECT_FALSE(FindObject("Generated/Coin"));
        Look("play" + std::to_string(part));
    }
    ASSERT_TRUE(Plane());
    Run(12);
    Look("over");
    const int score = Flight()._score;
    EXPECT_GT(score, 25);
    EXPECT_EQ(FindObject("Generated")->ChildCount(), 0u);
    Touch("Panel/Restart");
    Run(5.5f);
    EXPECT_TRUE(Plane()) << "without the tutorial";
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, score);
}

TEST_F(Runner, HoldingOnIsOneFlapAndLoses)
{
    TakeOff();
    Hand::Hold(Sky(), 2.5f);
    EXPECT_TRUE(Plane()) << "the cloud still carries it";
    Hand::Hold(Sky(), 6);
    EXPECT_EQ(Count<HighScorePopup>(), 1u);
}

TEST_F(Runner, AHitTakesAChargeThenAHeartThenTheFlight)
{
    struct Hit {
        int _charges, _shield, _hearts, _chargesLeft, _heartsLeft, _points;
    };
    constexpr Hit Hits[] = {{1, 0, 1, 0, 1, 10},  {1, 1, 0, 0, 0, 10}, {0, 1, 1, -1, 1, 10},
                            {-1, 0, 2, -1, 1, 0}, {0, 0, 1, 0, 0, 0},  {0, 0, 0, 0, 0, 0}};
    Hover();
    for (const Hit& hit : Hits) {
        ASSERT_TRUE(Plane());
        Plane()->_powerUpOn = hit._shield;
        Flight()._powerUpCount = hit._charges;
        Flight()._healtCount = hit._hearts;
        Flight()._score = 0;
        const Ref<Object> enemy = &Meet("Enemy");
        Run(0.1f);
        EXPECT_FALSE(enemy);
        EXPECT_EQ(Flight()._powerUpCount, hit._chargesLeft);
        EXPECT_EQ(Flight()._healtCount, hit._heartsLeft);
        EXPECT_EQ(Flight()._score, hit._points);
    }
    EXPECT_FALSE(Plane());
}

TEST_F(Runner, PickupsScoreAndTwoShotsBreakARock)
{
    Hover();
    Run(4);
    const float dunes = FindObject("Dunes")->Position()._x;
    for (const char* pickup : {"Coin", "Healt", "PowerUp"})
        Meet(pickup);
    Run(0.1f);
    EXPECT_NEAR(FindObject("Dunes")->Position()._x, dunes - 0.3f, 0.1f) << "faster, but without a jump";
    EXPECT_EQ(Flight()._score, 30);
    EXPECT_EQ(Flight()._healtCount, 4);
    EXPECT_FLOAT_EQ(Flight()._speedFactor, 1.35f);
    for (const auto& [before, after] : {std::pair{30, 29}, {0, 0}}) {
        Flight()._score = before;
        const Ref<Object> rock = &Meet("Rocks", {10, 3.5f});
        for (int shot = 0; shot < 2; ++shot) {
            ASSERT_TRUE(rock);
            Touch("Fire");
            Run(0.5f);
            Look("shot" + std::to_string(shot));
        }
        EXPECT_FALSE(rock);
        EXPECT_EQ(Flight()._score, after);
    }
    EXPECT_NEAR(Plane()->Get<Body>()->Velocity()._y, 0, 0.3f) << "a button is no flap";
    Run(6);
    EXPECT_FALSE(Plane()->_powerUpOn);
    EXPECT_FLOAT_EQ(Flight()._speedFactor, 1);
}

TEST_F(Runner, AKeyThrowsTooAndABombIsTakenAway)
{
    Hover();
    const Ref<Object> bomb = &Meet("Coin", {6, 0});
    bomb->SetTag("BombPickup");
    Hand::PressKey(Key::Command);
    Run(0.5f);
    EXPECT_FALSE(bomb);
    EXPECT_EQ(Flight()._coinCount, 0);
}

TEST_F(Runner, RocksComeMoreOftenWithTheDifficulty)
{
    TakeOff();
    Plane()->_ignoreDead = true;
    Plane()->Get<Body>()->SetKind(BodyKind::Moved);
    Plane()->Get<Body>()->SetVelocity({});
    for (const auto& [difficulty, rocks] : {std::pair{1, 3}, {2, 6}}) {
        BaseGameBehaviour::Running()->_difficultyLevel = BaseGameBehaviour::Difficulty(difficulty);
        Run(1.5f);
        for (Drifting& thing : All<Drifting>())
            thing.Destroy();
        Run(3);
        EXPECT_NEAR(AllTagged("RockUp").size(), rocks, 1);
    }
}

TEST_F(Runner, SpareButtonsFlapPauseAndReset)
{
    Hover();
    Object& buttons = Copy(*Pack("SpareButtons", R"({ "Canvas": {}, "airplane_runner.AirPlaneGameUIContainer": {},
        "airplane_runner.BtnPause": { "spriteStart": "Flap", "spritePause": "Menu" }, "airplane_runner.BtnShutdown": {},
        "airplane_runner.BtnResetScore": { "spriteMessage": "pictures/star" },
        "children": [
            { "name": "Flap", "rect": [-300, 0, 200, 200], "Image": {}, "airplane_runner.BtnTap": {} },
            { "name": "Menu", "rect": [0, 0, 200, 200], "Image": {}, "airplane_runner.BtnMenu": {} },
            { "name": "Music", "rect": [300, 0, 200, 200], "Image": {}, "airplane_runner.BtnMusic": {},
              "Button": { "click": "airplane_runner.BtnMusic.OnPressBtnMusic" } } ] })"),
                           &Flight().Owner());
    for (const auto& [button, rise] : {std::pair{"Music", 0.f}, {"Flap", 4.f}}) {
        Hand::Tap(Hand::Middle(*buttons.Find(button)));
        Run(0.05f);
        EXPECT_NEAR(Plane()->Get<Body>()->Velocity()._y, rise, 0.3f);
    }
    buttons.Send("OnPressPause");
    EXPECT_FALSE(Flight().IsPlaying());
    Hand::Tap(Hand::Middle(*buttons.Find("Menu")));
    EXPECT_EQ(Time::Scale, 1);
    buttons.Send("OnPressStartGame");
    EXPECT_TRUE(Flight().IsPlaying());
    GameStore::Set("HighScore", 9);
    buttons.Send("OnPressReset");
    EXPECT_EQ(GameStore::GetInt("HighScore"), 0);
    buttons.Send("OnPressQuit");
    EXPECT_EQ(Count<ExitGamePopup>(), 1u);
}

}
