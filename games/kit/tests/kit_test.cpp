#include "engine/draw/effects/particles.h"
#include "engine/ui/canvas.h"
#include "games/host/testing/hosted.h"
#include "games/kit/levels.h"
#include "games/kit/meters.h"
#include "games/kit/shop/daily_gift.h"
#include "games/kit/shop/shop.h"

namespace {

/// Things of the kit on the canvas of a running game.
class Kit : public Hosted {
protected:
    Kit()
    {
        OpenPath();
        StartGame();
        Play();
        _canvas = &Make("Canvas", &Game().Owner()).Add<Canvas>().Owner();
    }
    Object& Put(const std::string& name)
    {
        Object& thing = Copy(*Packed("Games/Kit/" + name), _canvas.Get());
        thing.Show();
        Run(0.1f);
        return thing;
    }
    Ref<Object> _canvas;
};

}

TEST_F(Kit, LevelsOpenAtTheLastOneReachedAndLockedOnesDoNothing)
{
    auto& levels = *Put("LevelPages").Get<LevelPages>();
    std::vector<int> stars(17, 2), chosen;
    stars.resize(26, LevelTile::Locked);
    levels.Fill(stars);
    levels._chosen.Add(nullptr, [&](int level) { chosen.push_back(level); });
    Put("Header");
    Look("levels");
    EXPECT_FALSE(Reachable("Later"));
    for (const char* tapped : {"Level2", "Level3", "Earlier", "Level15"})
        Touch(tapped);
    EXPECT_EQ(chosen, (std::vector{16, 14}));
}

TEST_F(Kit, AChildWhoHasTurnedToLockedLevelsIsLedBack)
{
    std::vector<int> stars(31, LevelTile::Locked);
    stars[0] = 0;
    Put("LevelPages").Get<LevelPages>()->Fill(stars);
    Touch("Later");
    Touch("Later");
    for (const char* way : {"Earlier", "Earlier", "Level1"}) {
        Run(20);
        const Object* hand = FindObject("OnButton/Tap");
        ASSERT_TRUE(hand) << way;
        EXPECT_LT(Distance(Hand::Middle(*hand), Hand::Middle(*FindObject(way))), 50) << way;
        Touch(way);
    }
}

TEST_F(Kit, AFigureIsBoughtOnceThereAreEnoughCoins)
{
    int chosen = -1;
    GameStore::Set("Coins", 49);
    Put("FigureChooser").Get<FigureChooser>()->_chosen.Add(nullptr, [&](int figure) { chosen = figure; });
    Touch("Later");
    Run(0.5f);
    Look("figure");
    Touch("Buy");
    Run(0.5f);
    Look("too_few");
    Touch("Ok");
    Run(0.5f);
    EXPECT_EQ(GameStore::Add("Coins", 1), 50);
    Touch("Buy");
    Run(0.4f);
    Look("bought");
    Touch("Go");
    EXPECT_EQ(chosen, 1);
    EXPECT_EQ(GameStore::GetInt("Coins"), 0);
}

TEST_F(Kit, TheGiftIsGivenOnceUntilItsTimeHasPassed)
{
    Object& gift = Put("DailyGift");
    Look("gift");
    Touch("Box");
    Run(0.4f);
    Look("gift_open");
    const int coins = GameStore::GetInt("Coins");
    EXPECT_TRUE(coins >= 20 && coins <= 50 && coins % 5 == 0) << coins;
    Touch("Close");
    EXPECT_FALSE(gift.IsShown());

    gift.Show();
    Run(2);
    Touch("Box");
    Look("gift_wait");
    EXPECT_EQ(GameStore::GetInt("Coins"), coins);
    GameStore::Open(Maryam, "GP0043");
    EXPECT_NEAR(DailyGift::SecondsToWait(), 6 * 3600, 600) << "in her other games too";
    GameStore::Open(Maryam + 1, Id);
    EXPECT_TRUE(DailyGift::IsDue()) << "for another child";

    OpenStore();
    Time::SetUtc(Time::Utc() - 365 * 24 * 3600); // the clock was a year ahead
    Touch("Box");
    EXPECT_GE(GameStore::GetInt("Coins"), coins + 20);
}

TEST_F(Kit, ThePauseMenuStopsTheTimeAndLeadsOut)
{
    Object& menu = Put("PauseMenu");
    Look("pause");
    EXPECT_EQ(Time::Scale, 0);
    Touch("Resume");
    EXPECT_EQ(Time::Scale, 1);
    menu.Show();
    Touch("Leave");
    WaitForPath();
    EXPECT_EQ(Time::Scale, 1);
}

TEST_F(Kit, CountersAndEffectsTidyUpAfterThemselves)
{
    Put("Arrows");
    Put("Joystick").SetAnchored({700, 220});
    Put("Bar").SetPosition({300, 640});
    Object& hearts = Put("Hearts");
    hearts.SetPosition({-400, 640});
    hearts.Get<Hearts>()->SetHearts(3, 4);
    EXPECT_FALSE(hearts.Find("Heart4/Full")->IsShown());
    Object& coins = Put("Coins");
    const size_t parts = coins.ChildCount();
    coins.Get<Tally>()->FlyFrom({100, 100});

    int count = 0;
    for (const char* effect : {"Sparkle", "Stars", "Confetti", "Coins", "Hearts", "Puff", "Dust", "Splash", "Crumbs",
                               "Leaves", "Firework"}) {
        coins.SetPosition({float(count % 4) * 480 - 720, 300 - float(count / 4) * 380});
        Burst(effect, coins);
        ++count;
    }
    Run(0.25f);
    Look("effects");
    EXPECT_EQ(All<Particles>().Count(), size_t(count));
    Run(3);
    EXPECT_EQ(All<Particles>().Count(), 0u);
    EXPECT_EQ(coins.ChildCount(), parts);
}

TEST_F(Kit, AnIntroPlaysWhileTheGameStandsStill)
{
    Time::Scale = 0;
    Object& mole = Copy(*Pack("Mole", R"({"AnimateUI": {"introAnimation": "Up"}, "Animation": {"playWhenShown": false,
        "clips": [{"name": "Up", "tracks": [{"of": ".", "changes": "Y", "curve": [[0, 0], [2, 300]]}]}]}})"),
                        _canvas.Get());
    Run(2.1f);
    EXPECT_EQ(mole.Position()._y, 300);
    mole.Hide();
    mole.Show();
    Run(1);
    EXPECT_NEAR(mole.Position()._y, 150, 10);
}
