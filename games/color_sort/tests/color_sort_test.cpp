#include "engine/scene/data.h"
#include "games/color_sort/game_manager.h"
#include "games/host/testing/hosted.h"

using namespace color_sort;

class ColorSort : public Hosted {
protected:
    ColorSort() : Hosted("Games/color_sort/ColorSortPuzzle")
    {
        OpenPath();
        StartGame();
    }
    void Begin(int level)
    {
        *CURRENT_LEVEL = level;
        Play();
        Run(0.2f);
    }
    static GameManager& Bar() { return *FirstInScene<GameManager>(); }
    static std::vector<int> In(int glass) { return Bar().tubesInGame[size_t(glass)]->Holds().colorsInTube; }
    static void Tap(int glass) { Hand::Tap(Hand::Middle(Bar().tubesInGame[size_t(glass)]->Owner())); }
    static void Solve()
    {
        for (const std::vector<int>& pour : Bar().Level()._solution) {
            const Ref<TubeController> source = Bar().tubesInGame[size_t(pour[0])];
            Tap(pour[0]);
            Tap(pour[1]);
            ASSERT_TRUE(source->IsBusy());
            Run(0.4f);
            if (pour == Bar().Level()._solution[1])
                Look("level" + std::to_string(*CURRENT_LEVEL));
            while (source->IsBusy())
                Run(0.1f);
        }
        Run(1);
    }
};

TEST(Tube, TakesAWholeRunOrNothing)
{
    const struct {
        Tube from, to;
        bool pours;
    } cases[] = {{{{0, 0}}, {{1, 2, 0}}, false}, {{{1, 0, 0}}, {}, true}, {{{0, 0, 0}}, {{0}}, true},
                 {{{0}}, {{0, 1}}, false},       {{}, {{0}}, false},      {{}, {}, false}};
    for (const auto& [from, to, pours] : cases)
        EXPECT_EQ(from.CanPourInto(to), pours);
}

TEST_F(ColorSort, AllLevelsAreSolvedAndTheSchoolHearsOfTheLast)
{
    Run(2);
    Look("splash");
    Begin(0);
    for (int level = 0; level < 6; ++level) {
        Solve();
        Touch("Next");
        Run(1.5f);
    }
    Solve();
    EXPECT_FALSE(Reachable("Next"));
    Touch("Restart");
    Run(1.5f);
    EXPECT_EQ(*CURRENT_LEVEL, 6) << "the same again";
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 600);
}

TEST_F(ColorSort, TheNextSittingBeginsWithTheNextLevel)
{
    for (int won = 0; won < 2; ++won) {
        Play();
        Run(0.2f);
        EXPECT_EQ(*CURRENT_LEVEL, won);
        Solve();
        LeaveByFinger();
        EXPECT_EQ(KeptOfGame()._level, won + 1);
        StartGame();
    }
}

TEST_F(ColorSort, AGlassThatPoursOrReceivesTakesNoPartAndThePauseMenuBeginsAnew)
{
    Begin(-1);
    Tap(0);
    Tap(2); // another juice
    Run(1);
    EXPECT_EQ(In(2), std::vector{0});

    Tap(0);
    Tap(1);
    Tap(1);
    Tap(0);
    Tap(2); // only this one is lifted
    Run(1.5f);
    EXPECT_EQ(In(1), (std::vector{1, 1, 1, 1}));
    Tap(1); // full
    Tap(2);
    Run(1);
    EXPECT_EQ(In(0), (std::vector{0, 0, 0}));
    EXPECT_EQ(In(2), std::vector{0});

    Touch("Pause");
    Run(0.5f);
    Touch("Restart");
    Run(1);
    EXPECT_EQ(In(0), (std::vector{0, 0, 0, 1}));
    EXPECT_EQ(Time::Scale, 1);
}

TEST_F(ColorSort, WhenNothingCanBePouredAnyMoreAgainBeckons)
{
    Begin(6);
    const int glasses = int(Bar().tubesInGame.size());
    const std::vector<int> first = In(0);
    for (int taps = 0; taps < 2000 && !Reachable("Again/Restart"); ++taps) {
        ASSERT_FALSE(Reachable("Next"));
        Tap(Random::Whole(0, glasses));
        Run(0.3f);
    }
    ASSERT_TRUE(Reachable("Again/Restart"));
    Look("stuck");
    Touch("Again/Restart");
    Run(1);
    EXPECT_EQ(In(0), first);
    EXPECT_FALSE(Reachable("Again/Restart"));
}

TEST_F(ColorSort, ItsOwnScreensChooseAndUnlockLevels)
{
    Begin(0);
    Object& screens = Copy(*Pack("Screens", R"({"color_sort.LevelSelection": {}, "children": [
        {"name": "Hud", "color_sort.HudHandler": {"LoseMenu": "End"}},
        {"name": "End", "hidden": true, "color_sort.WinMenuHandler": {}}]})"),
                           &Game().Owner());
    screens.Send("selectLevel", 3);
    screens.Find("Hud")->Send("LoseGame");
    EXPECT_EQ(GameStore::GetInt("unlockedlevels3"), 1);
    screens.Find("End")->Send("Next");
    EXPECT_EQ(*CURRENT_LEVEL, 3);
    screens.Send("exitGame");
    WaitForPath();
    EXPECT_FALSE(IsInGame());
}
