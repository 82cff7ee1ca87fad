#include "engine/ui/canvas.h"
#include "games/cheesy_run/game_manager.h"
#include "games/cheesy_run/mouse.h"
#include "games/host/testing/hosted.h"

using namespace cheesy_run;

class CheesyRun : public Hosted {
protected:
    CheesyRun() : Hosted("Games/cheesy_run/CheesyRun")
    {
        OpenPath();
        StartGame();
        Run(0.9f);
        Look("splash");
        Touch("Start");
        Run(0.3f);
    }
    static GameManager& Kitchen() { return *GameManager::instance(); }
    static Mouse& Runner() { return *Kitchen()._mouse; }
    static void Jump() { Hand::Tap({900, 700}); }
    static bool IsDangerNear()
    {
        const Object& things = *Kitchen().Find("Things");
        for (size_t i = 0; i < things.ChildCount(); ++i) {
            const float ahead = things.Child(i).Position()._x - Runner().Owner().Position()._x;
            if (ahead > 0 && ahead < 3.4f && !things.Child(i).NameText().starts_with("Cheese"))
                return true;
        }
        return false;
    }
};

TEST_F(CheesyRun, CareOutlastsTheTimeBarAndTheSchoolHearsTheScore)
{
    while (Kitchen().Score() < 1700 && !Runner().IsStopped()) {
        if (IsDangerNear()) {
            Jump();
            Run(0.3f);
            if (Kitchen().Score() < 400)
                Look("play");
            Jump();
            Run(1);
        }
        Run(0.03f);
    }
    ASSERT_FALSE(Runner().IsStopped());
    Run(7);
    ASSERT_TRUE(Runner().IsStopped()) << "doing nothing loses";
    const int score = Kitchen().Score();
    Look("chests");
    Touch("Panel/Leave");
    WaitForPath();
    EXPECT_EQ(KeptOfGame()._coins, score);
}

TEST_F(CheesyRun, AThirdJumpDoesNothing)
{
    float highest = -9;
    for (int taps = 0; taps < 4; ++taps) {
        Jump();
        Run(0.3f);
        highest = std::max(highest, Runner().Owner().Position()._y);
    }
    EXPECT_NEAR(highest, 1.3f, 0.5f);
}

TEST_F(CheesyRun, OneChestOpensAndEitherGoesOnOrOffersANewRun)
{
    bool wentOn = false, beganAnew = false;
    for (int stops = 0; stops < 50 && !(wentOn && beganAnew); ++stops) {
        while (!Runner().IsStopped())
            Run(0.2f);
        Run(0.1f);
        EXPECT_EQ(CanvasGroup::OpacityOf(*FindObject("Chests/Tap/Hand")), 1);
        const int score = Kitchen().Score();
        Touch("Chests/First");
        const bool hasHeart = FindObject("First/Heart");
        Touch("Chests/Third");
        EXPECT_FALSE(FindObject("Third/Heart"));
        Run(1.3f);
        ASSERT_EQ(Runner().IsStopped(), !hasHeart);
        if (hasHeart)
            wentOn = Kitchen().Score() > score;
        else {
            Touch("Buttons/Again");
            beganAnew = Kitchen().Score() < 10;
        }
    }
    EXPECT_TRUE(wentOn && beganAnew);
}

TEST_F(CheesyRun, WithoutCheeseTheBarIsEmptyAfterFortySeconds)
{
    Kitchen().Find("Things")->Hide();
    Run(38.5f);
    EXPECT_FALSE(Runner().IsStopped());
    Run(1.5f);
    EXPECT_TRUE(Kitchen().Find("GameOver/Panel/ByTime")->IsShown());
}
