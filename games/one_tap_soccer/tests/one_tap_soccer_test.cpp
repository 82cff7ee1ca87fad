#include "engine/physics/body.h"
#include "engine/scene/data.h"
#include "engine/ui/image.h"
#include "games/host/screens/game_popups.h"
#include "games/host/testing/hosted.h"
#include "games/one_tap_soccer/ball_controller.h"
#include "games/one_tap_soccer/ot_game_controller.h"
#include <cmath>

namespace OneTapSoccer {

class Kicking : public Hosted {
protected:
    Kicking() : Hosted("Games/one_tap_soccer/OneTapSoccer")
    {
        Random::Seed(2);
        OpenPath();
        StartGame();
        Look("splash");
    }
    static OTGameController& Match() { return *FirstInScene<OTGameController>(); }
    static BallController& Ball() { return *FirstInScene<BallController>(); }

    static void KickAt(float degrees)
    {
        Hand::Press({1000, 500});
        while (std::abs(Ball().shootDirection - degrees) > 2)
            Run(0.01f);
        Hand::Release();
    }
    static void AwaitBall()
    {
        while (!Ball().IsWaiting() && !Match().gameIsFinished)
            Run(0.1f);
    }
    static void Miss() { KickAt(85), AwaitBall(); }
    /// Kicks over a low pole, and below a high one.
    static void KickWithCare() { KickAt(FindObject("Pole")->Position()._y < -0.5f ? 44 : 5), AwaitBall(); }
};

TEST_F(Kicking, StreaksEarnBallsAndTheSchoolHearsTheGoals)
{
    Play();
    Run(0.4f);
    Look("play");
    EXPECT_EQ(Match().playerCurrentBalls, 10) << "the tap on the splash doesn't kick";
    for (int kick = 0; kick < 3; ++kick)
        KickWithCare();
    EXPECT_EQ(Match().playerGoals, 3);
    EXPECT_EQ(Match().playerCurrentBalls, 10);
    Miss();
    KickWithCare();
    EXPECT_EQ(Match().playerCurrentBalls, 8);

    for (int kick = 0; kick < 30 && Match().playerGoals < 12; ++kick)
        KickWithCare();
    ASSERT_EQ(Match().playerGoals, 12) << "past all three kinds of poles";
    Look("moving_pole");
    Match().playerCurrentBalls = 1;
    Miss();
    Run(2);
    Look("over");
    EXPECT_EQ(GameStore::GetInt("OTBestScore"), 12);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 12);
}

TEST_F(Kicking, TheHandFindsAShotPastEveryPole)
{
    Play();
    for (int kick = 0; kick < 20 && !Match().gameIsFinished; ++kick) {
        const TimedHand& hand = *Match().hudTapToShootHelper;
        for (int waited = 0; waited < 500 && !hand.IsPressing(); ++waited)
            Run(0.1f);
        ASSERT_TRUE(hand.IsPressing()) << "after " << kick;
        Hand::Tap({1000, 500});
        AwaitBall();
    }
    EXPECT_GT(Match().playerGoals, 10);
}

TEST_F(Kicking, TheLastBallStillCountsAndAgainSkipsTheSplash)
{
    Play();
    for (int kick = 0; kick < 9; ++kick)
        Miss();
    FindObject("Pole")->Hide();
    KickAt(42);
    Run(1.6f);
    Look("goal");
    Run(3);
    ASSERT_TRUE(UIManager::IsShowingUI<HighScorePopup>());
    EXPECT_EQ(GameStore::GetInt("OTBestScore"), 1);
    Touch("Restart");
    Run(1.5f);
    EXPECT_EQ(Match().playerCurrentBalls, 10);
}

TEST_F(Kicking, TappingBlindlyRunsOutOfBalls)
{
    Play();
    for (int kick = 0; kick < 60 && !Match().gameIsFinished; ++kick) {
        Run(Random::Number(0.3f, 2.3f));
        Hand::Tap({1000, 500});
        Run(0.1f);
        AwaitBall();
    }
    EXPECT_TRUE(Match().gameIsFinished);
}

TEST_F(Kicking, TheBackKeyPausesButNotUnderAPopup)
{
    Play();
    Touch("Settings");
    Run(0.5f);
    Hand::PressKey(Key::Escape);
    EXPECT_FALSE(FindObject("Paused"));
    Touch("Close");
    Run(0.6f);
    Hand::PressKey(Key::Escape);
    Run(0.3f);
    Look("paused");
    EXPECT_EQ(Time::Scale, 0);
    Touch("Btn-Resume");
    Run(0.5f);
    EXPECT_EQ(Time::Scale, 1);
    EXPECT_EQ(Match().playerCurrentBalls, 10) << "no button has kicked";
}

TEST_F(Kicking, TheAvatarsGoRound)
{
    const auto face = [] { return FindObject("Avatar")->Get<Image>()->_picture.ToText(); };
    Touch("Button-Prev");
    Run(0.4f);
    EXPECT_EQ(face(), "pictures/fox.png");
    Touch("Button-Next");
    EXPECT_EQ(face(), "pictures/child.png");
}

TEST_F(Kicking, TheBallsSpeedCanBeShownAndHasALimit)
{
    Play();
    Text& speed = *Copy(*Packed("Kit/Title"), FindObject("Match/Hud")).Get<Text>();
    Ball().ballSpeedDebug = &speed;
    Ball().Get<Body>()->SetVelocity({0, 90});
    Run(0.05f);
    EXPECT_TRUE(speed.GetText().starts_with("Speed: 2")) << speed.GetText();
}

}
