#include "engine/motion/animator.h"
#include "engine/scene/screen.h"
#include "games/frog_tap/game_controller.h"
#include "games/frog_tap/player_control.h"
#include "games/frog_tap/reskin_manager.h"
#include "games/host/testing/hosted.h"

using namespace frog_tap;

class FrogTap : public Hosted {
protected:
    FrogTap() : Hosted("Games/frog_tap/FrogTap")
    {
        OpenPath();
        StartGame();
        Run(0.7f);
        Look("splash");
        Touch("Start");
        Run(1);
    }
    static GameController& Pond() { return GameController::instance(); }
    static PlayerControl& Frog() { return *Pond()._playerControlScript; }
    static void ShootAlong(Function<Point3()> way)
    {
        while (!Frog().IsDizzy() && !(Frog().IsAiming() && AngleBetween(Frog().Aim(), way()) < 3))
            Run(0.01f);
        Hand::Tap({300, 500});
        Run(0.4f);
    }
    static void ClimbTo(int score)
    {
        while (Pond()._score < score && !Frog().IsDizzy()) {
            ShootAlong(
                [] { return Pond()._levelManager->Offered()->WorldPosition() - Frog().Owner().WorldPosition(); });
            if (Pond()._score == 1)
                Look("tongue");
            Run(2);
        }
    }
};

TEST_F(FrogTap, CareClimbsThroughAllContainersAndWaitingSinksIntoTheThorns)
{
    ShootAlong([] { return Point3{1, 0, 0}; });
    Run(1);
    EXPECT_TRUE(Frog().IsAiming()) << "a trunk sends the tongue back";
    for (const auto& [score, container] :
         {std::pair{4, "static"}, {5, "horizontal"}, {10, "vertical"}, {15, "round"}}) {
        ClimbTo(score);
        ASSERT_EQ(Pond()._score, score);
        EXPECT_TRUE(Pond()._levelManager->Container().Owner().NameText().ends_with(container));
    }
    Look("play");
    Run(22);
    ASSERT_TRUE(Frog().IsDizzy());
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 15);
}

TEST_F(FrogTap, TappingBlindlyLoses)
{
    for (int taps = 0; taps < 400 && !Frog().IsDizzy(); ++taps) {
        Hand::Tap({300, 500});
        // The pauses differ. With equal pauses, the pointer might have nearly the same direction at every tap.
        Run(Random::Number(0.2f, 0.5f));
    }
    EXPECT_TRUE(Frog().IsDizzy());
}

TEST_F(FrogTap, FliesBuyAFrogWhoseGameStartsByItself)
{
    ClimbTo(1);
    EXPECT_EQ(GameStore::GetInt("Flies"), 1);
    GameStore::Set("Flies", 4);
    Touch("Game/Home");
    Run(1);
    Touch("Frogs");
    Run(0.3f);
    Look("shop");
    Touch("Desert");
    EXPECT_FALSE(GameStore::Has("Frog_desert"));
    GameStore::Set("Flies", 5);
    for (int taps = 0; taps < 2; ++taps) {
        Run(0.6f);
        Touch("Desert");
    }
    EXPECT_EQ(GameStore::GetInt("Flies"), 0);
    LeaveByFinger();

    StartGame();
    Run(0.7f);
    Touch("Start");
    Run(1);
    EXPECT_EQ(Frog().Owner().NameText(), "Frog_desert");
    ASSERT_TRUE(Frog().IsAiming());
    Look("desert");
}

TEST_F(FrogTap, BackLeadsOneStepOutOfEachMenu)
{
    Pond().OnBackButtonPressed();
    EXPECT_EQ(Time::Scale, 0);
    Pond().OnBackButtonPressed();
    EXPECT_EQ(Time::Scale, 1);
    for (const char* menu : {"Hud/GameOver", "Hud/Credits"}) {
        Pond().Find(menu)->Show();
        Pond().OnBackButtonPressed();
        Run(1);
        EXPECT_FALSE(Pond().Find(menu)->IsShown());
        EXPECT_TRUE(Frog().IsAiming());
    }
    EXPECT_TRUE(Reachable("Frogs"));

    Frog().Get<Animator>()->SetBool("IsDeath", true);
    Run(0.1f);
    Pond().OpenShopMenu();
    Pond().Find("Hud/GameOver")->Show();
    Pond().OnBackButtonPressed();
    Run(1);
    EXPECT_TRUE(Reachable("Frogs")) << "from the shop after a game, home";
    EXPECT_FALSE(Frog().IsAiming());
    EXPECT_EQ(Frog().Get<Animator>()->State(), Name("Idle")) << "no longer dizzy";
}

TEST_F(FrogTap, EveryWorldCanBeClimbed)
{
    for (const std::string world : {"snow", "night"}) {
        FirstInScene<ReskinManager>()->SelectWorld("Frog_" + world);
        Pond().RestartGame();
        Run(1.5f);
        ClimbTo(1);
        EXPECT_EQ(Pond()._score, 1);
        Look(world);
    }
}

TEST_F(FrogTap, OnHardThePlatformSinksThreeTimesAsFast)
{
    Game()._difficultyLevel = BaseGameBehaviour::Difficulty::Hard;
    FirstInScene<ReskinManager>()->SelectWorld("Frog_desert"); // a frog reads the difficulty when it is made
    Pond().RestartGame();
    Run(1.5f);
    ClimbTo(1);
    ASSERT_EQ(Pond()._score, 1);
    const float height = Frog().Owner().WorldPosition()._y;
    Run(1);
    EXPECT_NEAR(height - Frog().Owner().WorldPosition()._y, 0.3f, 0.03f);
}
