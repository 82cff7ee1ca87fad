#include "games/adventure/adventure.h"
#include "games/adventure/proof/thumbs.h"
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
    EXPECT_EQ(*AdventureConstant::coins, coins);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._level, 1);
    EXPECT_EQ(KeptOfGame()._coins, coins);

    Begin(1);
    EXPECT_EQ(Playing(), 2);
    LeaveByFinger();
}

TEST_F(AdventureTest, HoldingOneButtonLosesAndTheLayoutDoesNotCount)
{
    Begin(3);
    Thumbs().Play(std::string(600, 'r'));
    Run(4);
    Look("lost");
    EXPECT_EQ(GameManager::Instance->State, GameManager::GameState::Dead);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._level, 2);
}

TEST_F(AdventureTest, ALevelBeyondTheLastPlaysTheLast)
{
    Begin(77);
    EXPECT_EQ(Playing(), LayoutCount);
    LeaveByFinger();
}

/// With PICTURES=folder and --gtest_also_run_disabled_tests: one from the middle of each layout.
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

}
