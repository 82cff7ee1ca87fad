#include "engine/scene/data.h"
#include "games/adventure/adventure.h"
#include "games/adventure/bosses/boss_manager.h"
#include "games/adventure/fighting/enemy_support.h"
#include "games/adventure/proof/thumbs.h"
#include "games/host/screens/game_popups.h"
#include "games/host/screens/settings_popup.h"
#include "games/host/testing/hosted.h"
#include <fmt/format.h>
#include <gtest/gtest.h>

namespace adventure {

class AdventureTest : public Hosted {
protected:
    AdventureTest() : Hosted("Games/adventure/QirelAdventure") {}

    void Begin(int layout)
    {
        OpenPath();
        StartGame();
        Look("splash");
        if (layout > 1)
            *AdventureConstant::CURRENT_LEVEL = layout;
        Play();
        if (Reachable("Story/Skip"))
            Touch("Story/Skip");
        Thumbs::WaitForPlay();
    }
    static int Playing() { return GlobalValue::Run->levelPlaying; }
};

TEST_F(AdventureTest, TheFirstLayoutIsWonAndItsCoinsGoOnToTheSecond)
{
    Begin(1);
    Look("first");
    Thumbs().Play(KeptWay(1));
    Run(1.5f);
    Look("flag");
    Run(3);
    Look("won");
    const int coins = *AdventureConstant::coins;
    EXPECT_GT(coins, 0);
    Touch("Next");
    Run(4);
    EXPECT_EQ(Playing(), 2);
    EXPECT_FALSE(IsHostPaused()); // or some enemies would stand still
    EXPECT_EQ(*AdventureConstant::coins, coins);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._level, 1);
    EXPECT_EQ(KeptOfGame()._coins, coins);

    Begin(1);
    EXPECT_EQ(Playing(), 2);
    LeaveByFinger();
}

TEST_F(AdventureTest, TheSettingsOpenAndCloseDuringTheFirstSteps)
{
    Begin(1);
    Thumbs().Play("rrrr....................");
    EXPECT_TRUE(FindObject("FirstSteps/ToLeft"));
    Touch("Header/Settings");
    Run(1);
    ASSERT_TRUE(UIManager::IsShowingUI<SettingsPopup>());
    EXPECT_EQ(CanvasGroup::OpacityOf(*FindObject("FirstSteps/ToLeft/Hand")), 0) << "beside the popup's own hand";
    Look("settings");
    LeaveByFinger();
}

TEST_F(AdventureTest, AThumbThatStaysDownLosesNothingAndALostLayoutDoesNotCount)
{
    Begin(3);
    Thumbs thumbs;
    thumbs.Play(std::string(600, 'r'));
    EXPECT_NE(GameManager::Instance->State, GameManager::GameState::Dead);
    for (int falls = 0; falls < 5 && GameManager::Instance->State != GameManager::GameState::Dead; ++falls) {
        Hero().Owner().SetWorldPosition(Point{27, 0});
        thumbs.Play(std::string(12, '.'));
    }
    Run(4);
    Look("lost");
    EXPECT_EQ(GameManager::Instance->State, GameManager::GameState::Dead);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._level, 2);
}

TEST_F(AdventureTest, TryingAgainDropsTheCoinsOfThisAttempt)
{
    Begin(3);
    *AdventureConstant::coins += 7;
    Spawn(Pack("Games/adventure/Again", R"({ "Menu_Gameover": {} })"), {})->Send("TryAgain");
    Run(4);
    EXPECT_TRUE(GameManager::IsPlaying() && Playing() == 3);
    EXPECT_EQ(*AdventureConstant::coins, 0);
    LeaveByFinger();
}

TEST_F(AdventureTest, AChildWhoHasLostToTheDragonIsShownHowToThrowWhenTryingAgain)
{
    Begin(9);
    for (const bool hasLost : {false, true}) {
        Hero().Owner().SetWorldPosition(FindObject("Things/Arena")->WorldPosition());
        Thumbs().Play(std::string(40, '.'));
        EXPECT_EQ(bool(FindObject("FirstSteps/Throw")), hasLost);
        GlobalValue::SetSaveLives(0);
        GameManager::Instance->GameOver();
        Run(1);
        MenuManager::Instance->RestartGame();
        Run(0.5f);
        Thumbs::WaitForPlay();
    }
    LeaveByFinger();
}

TEST_F(AdventureTest, ALayoutCanBePassedAndItsOwnMenuAsksBeforeItLeaves)
{
    Begin(3);
    MenuManager::Instance->NextLevel();
    Run(0.5f);
    Thumbs::WaitForPlay();
    EXPECT_EQ(Playing(), 4);
    MenuManager::Instance->ForceFinishLevel();
    Run(4);
    Touch("Next");
    Run(4);
    EXPECT_EQ(Playing(), 5);
    MenuManager::Instance->HomeScene();
    Run(0.5f);
    EXPECT_TRUE(UIManager::IsShowingUI<ExitGamePopup>());
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._level, 4);
}

TEST_F(AdventureTest, ALevelBeyondTheLastPlaysTheLast)
{
    Begin(77);
    EXPECT_EQ(Playing(), LayoutCount);
    LeaveByFinger();
}

TEST_F(AdventureTest, TheComicIsToldBeforeTheFirstLayoutAndCanBeLeft)
{
    OpenPath();
    StartGame();
    Play();
    for (int page = 1; page <= 4; ++page) {
        Run(page == 1 ? 3.5f : 4.2f);
        Look(fmt::format("comic{}", page));
        EXPECT_TRUE(FindObject(fmt::format("Story/Page{}", page - 1)));
    }
    EXPECT_FALSE(GameManager::Instance);
    Run(7);
    EXPECT_TRUE(GameManager::IsPlaying() && !FindObject("Story"));
    LeaveByFinger();
    StartGame();
    Play();
    Run(1);
    LeaveByFinger();
    EXPECT_FALSE(IsInGame());
}

/// Doesn't replay the stored ways, because the random numbers are different here, and so are the fights. Instead,
/// Thumbs::AimAtBoss() looks where the boss is.
TEST_F(AdventureTest, AChildWhoAimsBeatsEachBossAndTheSchoolKnows)
{
    int beaten = 0;
    for (const int layout : {9, 9, 19, 19, 19, 29, 29}) { // a child who loses tries again
        if (beaten >= layout)
            continue;
        Begin(layout);
        Object& arena = *FindObject("Things/Arena");
        const Ref<BossManager> boss = arena.Find<BossManager>("Boss");
        Hero().Owner().SetWorldPosition(arena.WorldPosition());
        Run(layout == 29 ? 7.5f : 5);
        Look(fmt::format("talk{}", layout));
        Thumbs thumbs;
        for (int turn = 0; turn < 400 && !boss->isDead && !Hero().isDead; ++turn) {
            thumbs.Play(Thumbs::AimAtBoss());
            if (turn % 12 == 0)
                Look(fmt::format("fight{}_{:03}", layout, turn));
        }
        thumbs.Move('.');
        Run(1.2f);
        Look(fmt::format("beaten{}", layout));
        Run(8);
        Look(fmt::format("won{}", layout));
        LeaveByFinger();
        beaten = KeptOfGame()._level;
    }
    EXPECT_EQ(beaten, 29);
}

/// Saves a picture from the middle of each layout, with PICTURES=folder and --gtest_also_run_disabled_tests.
TEST_F(AdventureTest, DISABLED_Pictures)
{
    for (int layout = 1; layout <= LayoutCount; ++layout) {
        layout == 1 ? Begin(1) : MenuManager::Instance->NextLevel();
        Run(0.5f);
        Thumbs::WaitForPlay();
        const std::string way = KeptWay(layout);
        Thumbs().Play(way.substr(0, way.size() / 2));
        Look(fmt::format("layout{:02}", layout));
    }
    LeaveByFinger();
}

/// Saves pictures of the later part of each layout, where most enemies are.
TEST_F(AdventureTest, DISABLED_PicturesOfEnemies)
{
    for (int layout = 2; layout < LayoutCount; ++layout) {
        layout == 2 ? Begin(2) : MenuManager::Instance->NextLevel();
        Run(0.5f);
        Thumbs::WaitForPlay();
        const float flag = FindTagged("Finish")->WorldPosition()._x;
        for (const int before : {52, 18}) {
            Point place{flag - float(before), 3.5f};
            while (Physics::At({place._x, 0.5f}, {Layer("Ground")}) == nullptr || Physics::At(place, {Layer("Ground")}))
                place._x -= 1;
            Hero().Owner().SetWorldPosition(place);
            Run(1.9f);
            Look(fmt::format("enemies{:02}_{}", layout, before));
        }
    }
    LeaveByFinger();
}

}
