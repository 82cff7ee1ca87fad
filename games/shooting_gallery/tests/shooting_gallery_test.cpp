#include "engine/device/device.h"
#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include "games/host/testing/hosted.h"
#include "games/shooting_gallery/sgt_game_controller.h"
#include "shell/language/localized_text.h"

using namespace shooting_gallery;

class ShootingGallery : public Hosted {
protected:
    ShootingGallery() : Hosted("Games/shooting_gallery/ShootingGallery")
    {
        OpenPath();
        StartGame();
        Run(0.9f);
        Look("splash");
        Touch("Start");
        Run(0.1f);
    }
    static SGTGameController& Range() { return *FirstInScene<SGTGameController>(); }
    static const SGTTarget* OneThatIsUp()
    {
        for (const SGTTarget* target : Range().Owner().GetAllBelow<SGTTarget>())
            if (target->IsUp() && std::abs(target->Owner().Anchored()._x) < 950)
                return target;
        return nullptr;
    }
    template <class Player>
    static void PlayToTheEnd(Player player)
    {
        while (!Range().isGameOver) {
            player();
            Run(0.3f);
        }
        Run(1);
    }
};

TEST_F(ShootingGallery, CareWinsAllLevelsAndTheSchoolHearsOfTheBestGame)
{
    EXPECT_EQ(Range().timeLeft, 35);
    PlayToTheEnd([seen = -1]() mutable {
        if (const SGTTarget* target = OneThatIsUp()) {
            Hand::Tap(Hand::Middle(target->Face()) + Random::InDisc(100));
            if (std::exchange(seen, Range().currentLevel) != Range().currentLevel) {
                Run(0.25f);
                Look("level" + std::to_string(seen));
            }
        }
    });
    const int best = Range().score;
    EXPECT_GE(best, 3200);
    EXPECT_EQ(TitleOfResult(), Localized("KEY_GAME_WELL_DONE"));

    Hand::PressKey(Key::Enter);
    Run(1);
    PlayToTheEnd([] {});
    EXPECT_EQ(Range().score, 0);
    EXPECT_EQ(TitleOfResult(), Localized("KEY_GAME_OVER_TITLE"));
    Hand::PressKey(Key::Escape);
    WaitForPath();
    EXPECT_EQ(KeptOfGame()._coins, best);
}

TEST_F(ShootingGallery, TappingBlindlyLoses)
{
    PlayToTheEnd([] { Hand::Tap({Random::Number(200, Screen::Width() - 200), Random::Number(300, 1250)}); });
    EXPECT_LT(Range().currentLevel, 3);
}

TEST_F(ShootingGallery, TheKeysAimAndEachHitOfAWaveCountsMore)
{
    Device::IsHandheld = false;
    Hand::HoldKey(Key::Left);
    Run(3);
    Hand::ReleaseKey(Key::Left);
    EXPECT_NEAR(Hand::Middle(*Range().Find("Hud/Crosshair"))._x, 0, 1);
    Run(1.6f); // the second wave has risen

    const Point aim = Hand::Middle(*Range().Find("Hud/Crosshair"));
    const auto targets = Range().Owner().GetAllBelow<SGTTarget>();
    for (size_t n : {4, 5, 6})
        targets[n]->ShowTarget(2);
    Run(0.3f);
    for (size_t n : {4, 5, 6}) {
        targets[n]->Owner().SetAnchored({aim._x - Screen::Width() / 2, 0});
        Hand::PressKey(Key::Space);
    }
    EXPECT_EQ(Range().score, 20 + 30 + 40);
    Device::IsHandheld = true;
}

TEST_F(ShootingGallery, APauseHoldsTheClockAndTheBalls)
{
    while (!OneThatIsUp())
        Run(0.1f);
    Range().Pause();
    const float time = Range().timeLeft;
    Run(1);
    Hand::Tap(Hand::Middle(OneThatIsUp()->Face()));
    EXPECT_EQ(Range().timeLeft, time);
    Range().Unpause();
    Run(0.05f);
    Hand::Tap(Hand::Middle(OneThatIsUp()->Face()));
    EXPECT_EQ(Range().score, 20);
}

TEST_F(ShootingGallery, ABarOfBallsShrinksToTheLevelsAtAReload)
{
    Object& range = Copy(*Pack("RangeWithBalls", R"({ "use": "Games/shooting_gallery/Range",
        "shooting_gallery.SGTGameController": { "ammoBar": "Balls" },
        "children": [{ "name": "Balls", "rect": [10, 10], "children": [{ "name": "Empty", "rect": [10, 10] }] }] })"),
                         Range().Owner().Parent());
    Run(0.1f);
    EXPECT_EQ(range.Find("Balls")->Size()._x, 6 * 21);
    EXPECT_EQ(range.Find("Balls/Empty")->Size()._x, 5 * 21);
    range.Send("Reload");
    EXPECT_EQ(range.Find("Balls")->Size()._x, 5 * 21);
}
