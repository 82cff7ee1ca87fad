#include "engine/draw/camera.h"
#include "engine/physics/body.h"
#include "engine/physics/collider.h"
#include "engine/scene/data.h"
#include "games/host/screens/game_headers.h"
#include "games/host/screens/game_popups.h"
#include "games/host/testing/hosted.h"
#include "games/racket_game/score_controller.h"

using namespace racket_game;

class RacketGame : public Hosted {
protected:
    RacketGame() : Hosted("Games/racket_game/RacketGame")
    {
        OpenPath();
        StartGame();
        Look("splash");
    }
    static ScoreController& Score() { return *FirstInScene<ScoreController>(); }
    static Object& Ball() { return *FindObject("Court/Ball"); }
    static Object& Racket() { return *FindObject("Racket1"); }

    static void SlideTo(float y)
    {
        if (!Hand::IsPressing())
            Hand::Press({600, 700});
        Hand::MoveTo(Input::Pointer()._position + Point{0, Clamp((y - Racket().Position()._y) * 40, -25, 25)});
    }
};

TEST_F(RacketGame, HittingWithTheRacketsEndWins)
{
    Play();
    Run(3.5f);
    Look("play");
    for (const double until = Time::Now() + 900; Time::Scale > 0 && Time::Now() < until;)
        SlideTo(Ball().Position()._y - (Ball().Get<Body>()->Velocity()._y < 0 ? -2.5f : 2.5f));
    Hand::Release();
    Run(1);
    Look("won");
    ASSERT_TRUE(UIManager::IsShowingUI<LevelCompletePopup>()) << Score().scorePlayer1 << ":" << Score().scorePlayer2;
    Touch("Next");
    Run(1);
    EXPECT_EQ(Score().scorePlayer1, 0);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 100);
}

TEST_F(RacketGame, DoingNothingLosesAndTheNextGameBeginsAfresh)
{
    Play();
    for (int second = 0; second < 200 && Time::Scale > 0; ++second)
        Run(1);
    ASSERT_TRUE(UIManager::IsShowingUI<GameOverPopup>());
    Run(1);
    Touch("Close");
    Run(1);
    EXPECT_TRUE(UIManager::IsShowingUI<SplashHeader>());
    Play();
    Run(3.2f);
    EXPECT_EQ(Score().scorePlayer2, 0);
    EXPECT_NEAR(Ball().Get<Body>()->Velocity()._x, -17, 0.1f) << "the child receives";
}

TEST_F(RacketGame, OnHardTheRacketIsNarrowAndStillStaysOnTheCourt)
{
    BaseGameBehaviour::Running()->_difficultyLevel = BaseGameBehaviour::Difficulty::Hard;
    Play();
    Hand::Drag({600, 300}, {600, 1200});
    EXPECT_EQ(Racket().Position(), (Point3{-23, 10, 0}));
    EXPECT_NEAR(Racket().Get<Collider>()->BoundsMax()._y, 12.25f, 0.05f);
}

TEST_F(RacketGame, AButtonOfItsOwnCanLeaveIt)
{
    Copy(*Pack("Exit", R"({"racket_game.PlayGame": {}})"), &BaseGameBehaviour::Running()->Owner()).Send("Exit");
    WaitForPath();
    EXPECT_FALSE(IsInGame());
}

TEST_F(RacketGame, AWildFingerNeverTrapsTheBall)
{
    Play();
    for (int game = 0; game < 5; ++game) {
        for (double crossed = Time::Now(); Time::Scale > 0;) {
            const float y = Ball().Position()._y + Random::Number(-7, 7);
            for (int frame = 0; frame < 6; ++frame)
                SlideTo(y);
            if (std::abs(Ball().Position()._x) < 10)
                crossed = Time::Now();
            ASSERT_LT(Time::Now() - crossed, 10) << Ball().Position()._x << " " << Ball().Position()._y;
        }
        Hand::Release();
        Run(1);
        Touch("Restart");
    }
}
