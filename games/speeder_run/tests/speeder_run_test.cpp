#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include "engine/ui/button.h"
#include "games/host/controls/common_user_controller.h"
#include "games/host/controls/mini_game_tutorial_manager.h"
#include "games/host/guide/guide.h"
#include "games/host/testing/endless.h"
#include "games/host/testing/hosted.h"
#include "games/speeder_run/srg_game_controller.h"
#include "games/speeder_run/srg_player.h"
#include "games/speeder_run/srg_section.h"

namespace speeder_run {

class Speeder : public Hosted {
protected:
    explicit Speeder(std::string_view bundle = "Games/speeder_run/SpeederRun") : Hosted(bundle)
    {
        Random::Seed(2);
        OpenPath();
        StartGame();
        Look("splash");
        Play();
    }
    static SRGGameController& Controller() { return *FirstInScene<SRGGameController>(); }
    static Point Side(float side) { return {Screen::Width() * (0.5f + 0.3f * side), 600}; }
    void TakeOff()
    {
        Hand::Hold(Side(1), 0.2f);
        Hand::Hold(Side(-1), 0.2f);
        Run(6.5f);
        ASSERT_TRUE(MiniGameTutorialManager::_instance->IsDone);
    }
    static float TurnTo(const Object& thing)
    {
        return ShortestTurn(Controller().Rig().Angles()._z, DegreesOf(thing.WorldPosition().Flat()) + 90);
    }
    /// Returns how many degrees to turn for the next ring: to the nearest gap, or to the nearest item if `collects` and
    /// the ring is still far away.
    static float WayToGo(bool collects)
    {
        const float z = Controller().Rig().Position()._z;
        for (const SRGSection& ring : All<SRGSection>()) {
            const float ahead = ring.Owner().Position()._z - z;
            if (ahead < -1.5f)
                continue;
            float best = 180;
            for (size_t i = 0; i < ring.Owner().ChildCount(); ++i)
                if (const Object& place = ring.Owner().Child(i);
                    collects && ahead > 22 ? place.Get<SRGItemSpawner>() != nullptr : !place.IsOn())
                    best = std::abs(TurnTo(place)) < std::abs(best) ? TurnTo(place) : best;
            return best;
        }
        return 0;
    }
    static void FlyCarefully(float seconds, bool collects = true)
    {
        for (const double end = Time::Now() + seconds; Time::Now() < end && !Controller().IsGameOver(); Run(0.02f)) {
            const float way = WayToGo(collects);
            if (std::abs(way) > 6)
                Hand::IsPressing() ? Hand::MoveTo(Side(way > 0 ? 1 : -1)) : Hand::Press(Side(way > 0 ? 1 : -1));
            else if (Hand::IsPressing())
                Hand::Release();
        }
        if (Hand::IsPressing())
            Hand::Release();
    }
};

TEST_F(Speeder, CareRisesThroughTheLevelsAndTheSchoolHearsTheScore)
{
    Hand::Hold(Side(-1), 1);
    Run(7);
    Look("tutorial");
    EXPECT_EQ(All<SRGSection>().Count(), 0u) << "right comes first";
    TakeOff();
    Look("banner");
    for (int part = 0; part < 6; ++part) {
        FlyCarefully(16.3f);
        Look("play" + std::to_string(part));
    }
    ASSERT_FALSE(Controller().IsGameOver());
    EXPECT_GE(Controller().Score(), 1000);
    EXPECT_GT(Controller().Gap(), 42);
    EXPECT_LE(All<SRGSection>().Count(), 14u) << "passed ones are gone";

    Hand::Hold(Side(1), 70);
    Look("over");
    ASSERT_EQ(Count<GameOverPopup>(), 1u);
    EXPECT_EQ(All<SRGSection>().Count(), 0u);
    const int score = Controller().Score();
    Touch("Panel/Restart");
    Run(8);
    EXPECT_GT(All<SRGSection>().Count(), 0u) << "without the tutorial";
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, score);
}

TEST_F(Speeder, ARunThatIsLeftCounts)
{
    TakeOff();
    FlyCarefully(16);
    const int score = Controller().Score();
    EXPECT_GT(score, 0);
    LeaveByFinger();
    EXPECT_GE(KeptOfGame()._coins, score);
}

class HardSpeeder : public Speeder {
protected:
    HardSpeeder() : Speeder("Games/speeder_run/made/Hard") {}
};

TEST_F(HardSpeeder, CanBeFlownWithCare)
{
    EXPECT_TRUE(FindObject("Play/Hard")->IsShown());
    TakeOff();
    FlyCarefully(50);
    EXPECT_FALSE(Controller().IsGameOver());
    Look("hard");
}

TEST_F(Speeder, DoingNothingLosesButNotAtOnceAndARunCanGoOn)
{
    TakeOff();
    Controller().ActivateShield(1); // must not shorten the longer shield that each run begins with
    Run(25);
    EXPECT_FALSE(Controller().IsGameOver());
    EXPECT_FALSE(HasStopped()) << "where the way is free, nobody steers";
    for (int second = 0; second < 150 && !Controller().IsGameOver(); ++second)
        Run(1);
    ASSERT_TRUE(Controller().IsGameOver());
    Controller().Continue();
    Run(2);
    EXPECT_TRUE(FirstInScene<SRGPlayer>());
    EXPECT_EQ(Count<GameOverPopup>(), 0u);
    Controller().Pause(false);
    EXPECT_EQ(Time::Scale, 0);
    Controller().Unpause();
    EXPECT_EQ(Time::Scale, 1);
}

TEST_F(Speeder, SlowMotionOutlastsAPopupAndTiltingSteers)
{
    TakeOff();
    Controller().ActivateSlowmotion(1);
    Touch("Header/Back");
    Run(3);
    EXPECT_EQ(Time::Scale, 0);
    Touch("Panel/No");
    Run(1);
    EXPECT_EQ(Time::Scale, 0.5f);
    Run(1.2f);
    EXPECT_EQ(Time::Scale, 1);

    CommonUserController::instance()->SetActiveController(InputModes::GYRO);
    const float before = Controller().Rig().Angles()._z;
    Hand::Tilt(Point3{-0.8f, 0, 0.6f});
    Hand::Hold(Side(1), 1);
    Hand::Tilt({});
    EXPECT_NEAR(ShortestTurn(before, Controller().Rig().Angles()._z), -85, 10);
}

TEST_F(Speeder, TheStageSelectorWrapsAndCountsStars)
{
    GameStore::Set("Level1HighScore", 250.f);
    GameStore::Set("Level3HighScore", 400.f);
    Object& menu = Copy(*Packed("Games/speeder_run/StageSelector"), &Game().Owner());
    Run(0.1f);
    for (const auto& [by, stage] : {std::pair{-1, 2}, {1, 0}, {1, 1}}) {
        menu.Send("ChangeStage", by);
        EXPECT_EQ(GameStore::GetInt("CurrentStage"), stage);
        EXPECT_EQ(menu.Find<Button>("Go")->IsUsable(), stage < 2) << "with five stars";
    }
}

TEST_F(Speeder, DISABLED_TenMinutesLeadOnAndPileNothingUp)
{
    Endless::Seed();
    TakeOff();
    Endless::PlayTenMinutes(Game().Owner(), [] {
        FlyCarefully(1, Controller().Score() < 1500);
        return !Controller().IsGameOver();
    });
}

}
