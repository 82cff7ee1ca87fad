#include "engine/scene/screen.h"
#include "games/box_stacker/boxes.h"
#include "games/host/testing/hosted.h"

using namespace BoxStacker;

class Harbour : public Hosted {
protected:
    explicit Harbour(std::string_view bundle = "Games/box_stacker/BoxStacker") : Hosted(bundle)
    {
        OpenPath();
        StartGame();
        Play();
    }
    static GameController& Piles() { return *FirstInScene<GameController>(); }
    static void TapTheSky() { Hand::Tap(Screen::Size() / 2); }
    static void DropAt(float x)
    {
        const BoxSpawner& hook = *FirstInScene<BoxSpawner>();
        while (!hook.IsReady() || std::abs(hook.Owner().Position()._x - x) > 0.07f)
            Run(1 / 60.f);
        TapTheSky();
        Run(1.8f);
    }
    static constexpr float Gap = 3.95f;
};

TEST_F(Harbour, TheBestPileCountsTheViewRisesAndTheSchoolHearsTheRecord)
{
    for (const float x : {-5.5f, -5.5f, -5.5f, 0.f, 0.f})
        DropAt(x);
    EXPECT_EQ(Piles().GetScore(), 2);
    Look("boxes");
    for (int i = 0; i < 6; ++i)
        DropAt(0);
    Look("boxes_high");
    EXPECT_EQ(Piles().GetScore(), 7);
    EXPECT_GT(Camera::Main()->Owner().Position()._y, 6);
    DropAt(Gap);
    Run(2);
    Look("boxes_over");
    Touch("Restart");
    Run(1);
    for (const float x : {0.f, 0.f, Gap})
        DropAt(x);
    Run(1);
    EXPECT_EQ(GameStore::GetInt("BSHighscore"), 7);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 7);
}

TEST_F(Harbour, TheHookWaitsOverAPierForAChildWhoFollowsTheHand)
{
    const TimedHand& hand = *FirstInScene<TimedHand>();
    for (const float late : {0.3f, 0.5f, 0.8f}) {
        while (!hand.IsPressing())
            Run(0.02f);
        Run(late);
        EXPECT_LT(std::abs(FirstInScene<BoxSpawner>()->Owner().Position()._x), 1) << late;
        while (hand.IsPressing() || std::abs(FirstInScene<BoxSpawner>()->Owner().Position()._x) < 1)
            Run(0.02f);
    }
}

class HardHarbour : public Harbour {
protected:
    HardHarbour() : Harbour("Games/box_stacker/made/Hard") {}
};

TEST_F(HardHarbour, ItsNarrowPiersCarryAPile)
{
    for (int i = 0; i < 6; ++i)
        DropAt(0);
    EXPECT_EQ(Piles().GetScore(), 5);
    Look("hard");
}

TEST_F(Harbour, ACrateInTheWaterEndsItOnce)
{
    DropAt(3.95f); // between two piers
    EXPECT_EQ(All<ResultPopup>().Count(), 1u);
    Piles().GameOver();
    EXPECT_EQ(All<ResultPopup>().Count(), 1u);
}

TEST_F(Harbour, NothingDropsAtAButtonOrWhileTheHookIsEmptyAndThePoolGrows)
{
    Touch("Mute");
    EXPECT_FALSE(GameAudio().GetMusicState());
    EXPECT_EQ(All<Box>().Count(), 0u);
    TapTheSky();
    TapTheSky();
    EXPECT_EQ(All<Box>().Count(), 1u);
    for (int i = 0; i < 50; ++i)
        Piles().GetBoxObject().Show();
    EXPECT_EQ(All<Box>().Count(), 51u);
}
