#include "engine/device/device.h"
#include "engine/physics/collider.h"
#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include "games/host/controls/common_user_controller.h"
#include "games/host/controls/mini_game_tutorial_manager.h"
#include "games/host/testing/hosted.h"
#include "games/wave_shooter/sas_enemy.h"
#include "games/wave_shooter/sas_game_controller.h"
#include "games/wave_shooter/sas_item.h"
#include "games/wave_shooter/sas_weapon.h"
#include "games/wave_shooter/wave_shooter_joystick.h"
#include "shell/language/lang_resolver.h"
#include "shell/language/localized_text.h"
#include "tests/driver/onlooker.h"

namespace wave_shooter {

TEST(Waves, GroupsComeSideBySideOrOneAfterTheOther)
{
    const auto secondsOf = [](Wave wave) {
        wave.Prepare(0);
        std::vector<int> seconds;
        for (int frame = 1; frame < 60 * 30; ++frame)
            for (Spawn& group : wave._spawns)
                if (group.IsDue(1 / 60.f))
                    seconds.push_back((frame + 30) / 60);
        seconds.push_back(int(wave._spawnTimeTemp)); // the time until the wave may end
        return seconds;
    };
    Wave wave;
    wave._spawns.resize(2);
    wave._spawns[0]._count = 4, wave._spawns[0]._spawnRate = 1;
    wave._spawns[1]._count = 0, wave._spawns[1]._spawnRate = 2;
    EXPECT_EQ(secondsOf(wave), (std::vector{5, 10, 15, 20, 20}));
    wave._spawnInSequence = true;
    wave._spawns[0]._count = 3, wave._spawns[1]._count = 2;
    EXPECT_EQ(secondsOf(wave), (std::vector{1, 2, 3, 5, 7, 7}));
    wave.Prepare(3);
    EXPECT_EQ(wave._spawnTimeTemp, 7) << "the time of before the increase";
    wave.Prepare(6);
    EXPECT_EQ(wave._spawns[0]._countTemp, 12);
}

class WaveShooter : public Hosted {
protected:
    WaveShooter() : Hosted("Games/wave_shooter/WaveShooter") {}

    void Open(int difficulty = 0)
    {
        OpenPath();
        StartGame();
        Look("splash");
        Game()._difficultyLevel = UIController::Difficulty(difficulty);
        Play();
    }
    void Begin(int difficulty = 0)
    {
        Open(difficulty);
        Look("tutorial");
        Hand::Tap(Thumb());
        Hand::Tap(Thumb());
        RunUntil([] { return MiniGameTutorialManager::_instance->IsDone; });
    }
    static Point Thumb() { return {500, 500}; }
    static SASGameController& Stage() { return *FirstInScene<SASGameController>(); }
    static SASPlayer& Ship() { return *FirstInScene<SASPlayer>(); }
    bool IsOver() { return Count<GameOverPopup>() > 0; }
    static Object& Drop(const std::string& what, Point at = {})
    {
        return *Create(Packed("Games/wave_shooter/" + what), &Stage().Owner(), PlaceOf(Ship().Owner()) + at);
    }

    /// Returns the direction in which a careful player steers: away from enemies and their shots, towards items, and
    /// not into a corner.
    static Point CarefulWay()
    {
        const Point at = PlaceOf(Ship().Owner());
        Point way = at * -0.04f;
        const auto shun = [&](const Object& danger) {
            const Point away = at - PlaceOf(danger);
            if (Length(away) < 3.5f)
                way += (Direction(away) + Direction(Point{-away._y, away._x}) * 0.7f) * (6 / Dot(away, away));
        };
        for (const SASEnemy& enemy : All<SASEnemy>())
            shun(enemy.Owner());
        for (const SASShot& shot : All<SASShot>())
            if (shot.Owner().NameText() == "Goo")
                shun(shot.Owner());
        if (const SASItem* item = FirstInScene<SASItem>())
            way += Direction(PlaceOf(item->Owner()) - at) * 0.9f;
        return Towards(Point{}, way, 1);
    }
    void PlayCarefully()
    {
        Hand::Press(Thumb());
        for (int step = 0; step < 4000 && FirstInScene<SASPlayer>() && !IsOver(); ++step) {
            Hand::MoveTo(Thumb() + CarefulWay() * 155, 0.1f);
            if (step % 150 == 5)
                Look("play" + std::to_string(step / 150));
        }
        Hand::Release();
    }
};

TEST_F(WaveShooter, CareWinsAndTheSchoolHearsTheScore)
{
    Begin();
    PlayCarefully();
    ASSERT_TRUE(IsOver()) << "in wave " << Stage().WaveNumber();
    EXPECT_EQ(TitleOfResult(), Localized("KEY_GAME_WELL_DONE"));
    EXPECT_GT(Ship()._health, 0);
    EXPECT_EQ(Stage().WaveNumber(), 13);
    EXPECT_FALSE(GameStore::Has("EasycurrentWave")) << "the next game begins anew";
    const int score = Stage()._score;
    EXPECT_GT(score, 2000);
    EXPECT_EQ(GameStore::GetInt("SASHighscore"), score);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, score);
}

TEST_F(WaveShooter, TheHardStageCanBeWon)
{
    // After a defeat, the next attempt begins at the wave that was reached, even if the child has left the game.
    int reached = 0;
    for (int attempt = 0; attempt < 8 && reached < 10; ++attempt) {
        Begin(2);
        PlayCarefully();
        reached = Stage()._currentWave;
        LeaveByFinger();
    }
    EXPECT_EQ(reached, 10);
}

TEST_F(WaveShooter, DoingNothingLosesAfterTheFirstMinuteAndAgainGoesOnAtThatWave)
{
    Begin();
    Run(60);
    EXPECT_FALSE(Ship()._isDead);
    for (int second = 0; second < 300 && !IsOver(); ++second)
        Run(1);
    ASSERT_TRUE(IsOver());
    ASSERT_FALSE(FirstInScene<SASPlayer>());
    const int wave = Stage().WaveNumber();
    Run(1);
    EXPECT_EQ(Onlooker::TextOf(*Onlooker::Find("Panel/Restart/Label")), Localized("KEY_GAME_RESUME"));
    Touch("Panel/Restart");
    Run(9);
    EXPECT_EQ(Stage().WaveNumber(), wave);
    EXPECT_GT(Stage()._score, 0);

    Touch("Pause");
    Run(1);
    Look("pause");
    EXPECT_EQ(Time::Scale, 0);
    Touch("Resume");
    EXPECT_EQ(Time::Scale, 1);
    Touch("Pause");
    Run(1);
    Time::Scale = 1; // as if the child had opened the settings at the same moment, and closed them
    Touch("Resume");
    EXPECT_EQ(Time::Scale, 1);
    Touch("Pause");
    Run(1);
    Touch("Panel/Restart");
    Run(2);
    EXPECT_EQ(Stage().WaveNumber(), 1);
    EXPECT_EQ(Stage()._score, 0);
}

TEST_F(WaveShooter, AStoredWavePastTheEndResumesInItsRepeat)
{
    OpenStore();
    GameStore::Set("MediumcurrentWave", 13);
    GameStore::Set("Mediumweapon", 99);
    Begin(1);
    EXPECT_EQ(Stage()._currentWave, 3);
    EXPECT_EQ(Stage().WaveNumber(), 16);
    EXPECT_EQ(Stage()._waves[3]._spawns[0]._count, 4 + 2 * 2);
    EXPECT_EQ(GameStore::GetInt("MediumrepeatCount"), 2);
    EXPECT_EQ(Ship()._weaponIndex, 3);
}

TEST_F(WaveShooter, ItemsActAfterTheyAreGoneOrWaitInTheInventory)
{
    Open();
    const float speed = Ship()._speed;
    Drop("items/Speed");
    Run(9);
    EXPECT_FALSE(FirstInScene<SASItem>());
    EXPECT_EQ(Ship()._speed, speed + 2);
    Run(1.5f);
    EXPECT_EQ(Ship()._speed, speed);

    Stage()._score = 0;
    for (const char* item : {"items/Ghost", "items/Magnet", "items/Magnet", "items/Double", "items/Magnet"})
        Drop(item);
    Run(0.5f);
    Look("inventory");
    EXPECT_EQ(Stage()._score, 25) << "the one without a slot counts once too";
    EXPECT_TRUE(Ship().Get<Collider>()->IsOn());
    Touch("Slot1");
    Touch("Slot1");
    EXPECT_EQ(Stage()._score, 35) << "once more, and doubled; an empty slot does nothing";
    EXPECT_FALSE(Ship().Get<Collider>()->IsOn());
    Run(6.5f);
    EXPECT_TRUE(Ship().Get<Collider>()->IsOn());
}

TEST_F(WaveShooter, ShotsWearTheShieldFirstAndBumpsGoPastIt)
{
    Open();
    for (int hit = 0; hit < 3; ++hit)
        Ship().DamageShield(30);
    EXPECT_EQ(Ship()._shield, -20);
    EXPECT_EQ(Ship()._health, 70);
    Run(16);
    EXPECT_EQ(Ship()._shield, 40);
    const Ref<Object> dart = &Drop("enemies/Dart", {1.5f, 0});
    Run(1);
    EXPECT_FALSE(dart);
    EXPECT_EQ(Ship()._health, 56);
    EXPECT_EQ(Ship()._shield, 40);
}

TEST_F(WaveShooter, StickFingerAndTiltSteerWithinTheArea)
{
    Open();
    Hand::Press(Thumb());
    Hand::MoveTo(Thumb() + Point{400, 0}, 0.1f);
    Run(3);
    EXPECT_NEAR(Hand::Middle(*FindObject("Joystick/Ring"))._x, Thumb()._x + 240, 1) << "dragged along";
    EXPECT_EQ(PlaceOf(Ship().Owner())._x, Ship()._moveArea._right);
    Hand::Release();

    CommonUserController::instance()->SetActiveController(InputModes::Touch);
    Hand::Hold(Screen::Size() / 2, 3);
    EXPECT_LT(Length(PlaceOf(Ship().Owner())), 0.1f);

    CommonUserController::instance()->SetActiveController(InputModes::GYRO);
    Hand::Tilt(Point3{-0.4f, 0, 0.9f});
    Run(0.5f);
    Hand::Tilt({});
    EXPECT_LT(PlaceOf(Ship().Owner())._x, -3);
    // The tutorial has two steps: the press on the joystick was the first, and the press on the screen the second.
    RunUntil([] { return MiniGameTutorialManager::_instance->IsDone; });
}

TEST_F(WaveShooter, AVolumeSwitchIsRememberedAndKeysWorkThePauseMenu)
{
    Open();
    const Object* toggle = Pack("Games/wave_shooter/Toggle", R"({ "Speaker": { "sound": "sounds/coin" },
        "SASToggleSound": { "soundObject": ".", "soundStates": [{ "soundVolume": 1 }, { "soundVolume": 0 }] } })");
    Copy(*toggle, &Stage().Owner()).Send("ToggleSound");
    Object& later = Copy(*toggle, &Stage().Owner());
    later.Send("StartSound");
    EXPECT_TRUE(later.Get<Speaker>()->IsPlaying());
    EXPECT_EQ(later.Get<Speaker>()->Volume(), 0);

    const bool wasHandheld = std::exchange(Device::IsHandheld, false);
    Hand::PressKey(Key('P'));
    EXPECT_EQ(Time::Scale, 0);
    Hand::PressKey(Key::Enter);
    EXPECT_EQ(Time::Scale, 1);
    const Ref<SASGameController> stage = &Stage();
    for (const Key key : {Key('P'), Key::Down, Key::Enter})
        Hand::PressKey(key);
    Run(1);
    EXPECT_FALSE(stage) << "the second button begins anew";
    Device::IsHandheld = wasHandheld;
}

TEST_F(WaveShooter, AMagnetPullsOnlyWithinItsRange)
{
    Open();
    const auto lay = [](float x) {
        Object& piece = Make("Piece", &Stage().Owner());
        piece.SetTag("Magnet");
        Put(piece, {x, 4});
        return &piece;
    };
    const Object *within = lay(2), *beyond = lay(2.01f);
    Object& holder = Make("Holder", &Stage().Owner());
    Put(holder, {0, 4});
    holder.Add<SASMagnet>();
    Run(1);
    EXPECT_NEAR(PlaceOf(*within)._x, 1, 0.05f);
    EXPECT_EQ(PlaceOf(*beyond)._x, 2.01f);
}

TEST_F(WaveShooter, AShipHoldsItsFireRamsHarderAndPullsFaster)
{
    Open();
    SASWeapon& weapon = *Ship().Owner().GetBelow<SASWeapon>();
    weapon.StopShooting();
    Ship().ChangeMelee(33); // the ship now does 35 damage when it rams, which is a robot's whole health
    const Ref<Object> robot = &Drop("enemies/Robot", {2, 0});
    RunUntil([&] { return !robot; });
    EXPECT_EQ(Ship()._health, 100 - 14) << "one bump was enough";
    weapon.SetTarget(&Make("Target", &Stage().Owner()));
    Run(1.5f);
    EXPECT_FALSE(FirstInScene<SASShot>());
    weapon.StartShooting();
    RunUntil([] { return FirstInScene<SASShot>(); });

    Object& piece = Make("Piece", &Stage().Owner());
    piece.SetTag("Magnet");
    Ship().ChangeMagnetRange(9);
    const auto pulled = [&] {
        Put(piece, PlaceOf(Ship().Owner()) + Point{6, 0});
        Run(0.5f);
        return 6 - Distance(PlaceOf(piece), PlaceOf(Ship().Owner()));
    };
    const float before = pulled();
    Ship().ChangeMagnetSpeed(4);
    EXPECT_NEAR(pulled() - before, 2, 0.2f);
}

TEST_F(WaveShooter, AFloatingStickStaysWhereItAppearedAndAFixedOneGoesHome)
{
    Open();
    WaveShooterJoystick& stick = *FirstInScene<WaveShooterJoystick>();
    const Object& ring = *stick.Find("Ring");
    const Point home = ring.Anchored();
    stick.SetMode(JoystickType::Floating);
    Hand::Drag(Thumb(), Thumb() + Point{400, 0});
    EXPECT_NEAR(Hand::Middle(ring)._x, Thumb()._x, 1);
    EXPECT_FALSE(ring.IsShown());

    stick.SetMode(JoystickType::Dynamic);
    stick.SetMoveThreshold(-2); // radii
    EXPECT_EQ(stick.MoveThreshold(), 2);
    Hand::Press(Thumb());
    Hand::MoveTo(Thumb() + Point{400, 0}, 0.1f);
    Run(3);
    EXPECT_NEAR(Hand::Middle(ring)._x, Thumb()._x + 80, 1);
    Hand::Release();

    stick.SetMode(JoystickType::Fixed);
    Hand::Tap(Thumb());
    EXPECT_EQ(ring.Anchored(), home);
    EXPECT_TRUE(ring.IsShown());
}

TEST_F(WaveShooter, AGroupMayAppearInsideAndAPauseKeepsTheGamesSpeed)
{
    Begin();
    Spawn& group = Stage()._waves[0]._spawns[0];
    group._spawnInside = true;
    RunUntil([] { return FirstInScene<SASEnemy>(); });
    EXPECT_TRUE(Ship()._moveArea.Surrounds(PlaceOf(FirstInScene<SASEnemy>()->Owner())));

    Stage().GameSpeed(2);
    Stage().PauseGame();
    const int owed = group._countTemp;
    Run(5);
    EXPECT_EQ(group._countTemp, owed);
    Stage().UnpauseGame();
    EXPECT_EQ(Time::Scale, 2);

    const Object* item = Pack("Games/wave_shooter/Named", R"({ "place": [0, 30], "Text": { "text": "WAVE " },
        "SASItem": { "NAME": "." } })");
    Object& table = Make("Table", nullptr).Add<LangResolver>().Owner();
    const Text& label = *Copy(*item, &Stage().Owner()).Get<Text>();
    Run(0.1f);
    EXPECT_NE(label.Written(), "WAVE ");
    table.Destroy();
    Stage().GameSpeed(1);
}

}
