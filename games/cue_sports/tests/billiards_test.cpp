#include "billiards.h"
#include "core/extensions/collections.h"
#include "engine/draw/camera.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input.h"
#include "games/cue_sports/match/aim_line_controller.h"
#include "games/cue_sports/match/generic_ball_behaviour.h"
#include "games/cue_sports/match/shot_input_controller.h"
#include "games/cue_sports/match/ui_foul_popup.h"
#include "games/cue_sports/match/view_controller.h"
#include "games/host/screens/settings_popup.h"
#include "games/host/store/game_store.h"

namespace CueSports {

TEST_F(Billiards, WonMatchesOfTheChildCountThoseOfTheOtherDont)
{
    OpenPath();
    StartGame();
    EXPECT_EQ(Says("Number"), "0");
    BeginMatch();
    int won = 0, lost = 0;
    while (won + lost < 12 && (!won || !lost)) {
        PlayToTheEnd();
        EXPECT_TRUE(UIManager::IsShowingUI<LevelCompletePopup>()) << "either is praised";
        const int counted = GameStore::GetInt("CueBilliardScore");
        ++(counted > won ? won : lost);
        EXPECT_EQ(counted, won);
        Press("Restart");
        EXPECT_FALSE(IsOver());
        EXPECT_EQ(Match().shotProgressController->Balls.size(), 16u);
    }
    EXPECT_GT(won, 0);
    EXPECT_GT(lost, 0);
    Press("Back");
    EXPECT_EQ(Time::Scale, 0);
    Press("Yes");
    WaitForPath();
    EXPECT_EQ(KeptOfGame()._coins, won * 100);

    StartGame();
    EXPECT_EQ(Says("Number"), std::to_string(won * 100)) << "it goes on with the child's own coins";
}

/// A child with an unsteady finger plays against the computer. The game shows the computer as a turtle.
class AgainstTheTurtle : public Billiards {
protected:
    void PlayUntilAWin(const std::vector<std::string_view>& game)
    {
        OpenPath();
        AllowMinutes(240);
        StartGame();
        Look("menu");
        BeginMatch("Start", game);
        Random::Seed(3);
        for (int moves = 0; moves < 6000 && !UIManager::IsShowingUI<LevelCompletePopup>(); ++moves) {
            if (moves == 60)
                Look(game.back());
            Move();
            Run(1);
        }
        Run(1);
        LeaveByFinger();
        EXPECT_EQ(KeptOfGame()._coins, 100);
    }

private:
    static void TapTable(Point3 place)
    {
        const Point slip{Random::Number(-10, 10), Random::Number(-10, 10)};
        Hand::Tap(Match().Find<Camera>("Views/CameraTopDown")->ToScreen(place).Flat() + slip);
    }
    static void Move()
    {
        if (UIManager::IsShowingUI<GameOverPopup>())
            return Run(1), Touch("Restart");
        if (Match().uiFoulPopup->IsShown())
            return AnswerFoul();
        if (Match().turnController->AIOpponentsTurn())
            return;
        if (Match().freeBallController->FreeBallIsActive)
            TapTable({Random::Number(0.5f, 0.8f), 0, Random::Number(-0.25f, 0.25f)}); // in or near the D of snooker
        else if (Match().shotInputController->_toNominate) {
            Look("nomination");
            TapTable(Match().Find("Markers/Marker" + std::to_string(Random::Whole(1, 7)))->Position());
        } else if (Match().shotInputController->IsHumansMove()) {
            TapTable(PlayerOfTests(Match()).BestAim());
            Touch("btnShoot");
        }
    }
    static void AnswerFoul()
    {
        Run(0.6f);
        if (const Object* button = Reachable("Continue"); button && button->Get<Button>()->IsUsable()) {
            Look("foul");
            Touch("Continue");
        }
    }
};

TEST_F(AgainstTheTurtle, EightBallIsWon) { PlayUntilAWin({"btn8Ball"}); }
TEST_F(AgainstTheTurtle, NineBallIsWon) { PlayUntilAWin({"btn9Ball"}); }
TEST_F(AgainstTheTurtle, SnookerIsWon) { PlayUntilAWin({"btnSnooker", "btn6BallSnooker"}); }

TEST_F(Billiards, ItIsLeftInEveryWay)
{
    OpenPath();
    for (const std::string way : {"menu", "match", "time"}) {
        SCOPED_TRACE(way);
        AllowMinutes(1);
        StartGame();
        if (way != "menu") {
            BeginMatch();
            Press("Settings");
            EXPECT_EQ(Time::Scale, 0);
            Press("Close");
            EXPECT_EQ(Time::Scale, 1);
        }
        if (way == "time") {
            Run(61);
            Press("Ok");
        } else {
            Press("Back");
            Press("No");
            EXPECT_EQ(Time::Scale, 1);
            Press("Back");
            Press("Yes");
        }
        WaitForPath();
        EXPECT_EQ(Time::Scale, 1);
        EXPECT_FALSE(UIManager::IsShowingUI<GameHeader>());
        EXPECT_FALSE(UIManager::IsShowingUI<SplashHeader>());
        EXPECT_FALSE(HandleCueBallBehaviour::instance);
    }
}

TEST_F(Billiards, AChildWhoIsLostInAWindowIsLedBackEachTime)
{
    OpenPath();
    StartGame();
    BeginMatch();
    for (int time = 0; time < 2; ++time) {
        Touch("btnOpenMatchOptions");
        Run(20);
        EXPECT_TRUE(FindObject("OnButton")) << time;
        Touch("btnBack");
        Run(12); // a hand shows how to shoot
    }
}

TEST_F(Billiards, AChildWhoStopsBeforeAimingIsShownHowToAimAndNotHowToShoot)
{
    OpenPath();
    StartGame();
    BeginMatch();
    Run(1);
    Touch("btnShoot");
    RunUntil([] { return FindObject("AimHint"); });
    Run(20);
    EXPECT_FALSE(FindObject("OnButton"));
    EXPECT_EQ(CanvasGroup::OpacityOf(*FindObject("AimHint/Hand")), 1);

    Match().shotInputController->_toNominate = Point3{};
    Run(20);
    EXPECT_FALSE(FindObject("OnButton"));
}

TEST_F(Billiards, TheHandLeavesTheShootButtonWhenTheChildAimsAmiss)
{
    OpenPath();
    StartGame();
    BeginMatch();
    Run(20);
    EXPECT_TRUE(FindObject("OnButton"));
    Hand::Tap(Match().viewController->OnScreen({0, 0, 0.9f}));
    Run(1);
    EXPECT_FALSE(FindObject("OnButton"));
    EXPECT_EQ(CanvasGroup::OpacityOf(*FindObject("AimHint/Hand")), 1);
}

TEST_F(Billiards, AChildWhoStopsInTheViewBehindTheBallIsLedToTheViewForAiming)
{
    OpenPath();
    StartGame();
    BeginMatch();
    Run(1);
    Touch("btnShoot");
    RunUntil([] { return FindObject("AimHint"); });
    Touch("btnToggleView");
    EXPECT_FALSE(FindObject("btnShoot")->Get<Button>()->IsUsable()) << "it would do nothing";
    Run(20);
    EXPECT_FALSE(FindObject("OnButton"));
    ASSERT_TRUE(FindObject("AimHint"));
    Hand::Tap(Hand::Middle(*FindObject("AimHint")));
    Run(0.5f);
    EXPECT_TRUE(Match().viewController->ShowingTopDown());
    EXPECT_TRUE(FindObject("AimHint"));
}

TEST_F(Billiards, AFingerAimsAndPutsTheWhiteBall)
{
    OpenPath();
    StartGame();
    BeginMatch();
    const auto drag = [](Point3 to) {
        const Point screen = Match().Find<Camera>("Views/CameraTopDown")->ToScreen(to).Flat();
        Input::InjectDown(screen - Point{200, 0});
        Run(0.1f);
        Input::InjectMove(screen);
        Run(0.1f);
        Input::InjectUp();
        Run(0.1f);
    };
    const Point3 white = Match().cueBall->Owner().Position();
    for (const Point3 place : {Point3{0.3f, 0, 0.4f}, {-0.2f, 0, -0.3f}}) {
        drag(place);
        EXPECT_LT(AngleBetween(Match().aimLineController->Forward(), place - white), 0.5f);
    }
    const auto turned = [](const std::string& by) {
        const Point3 before = Match().aimLineController->Forward();
        by == "key" ? Hand::HoldKey(Key::Right) : Hand::Press(Hand::Middle(*Reachable(by)));
        Run(2);
        by == "key" ? Hand::ReleaseKey(Key::Right) : Hand::Release();
        const Point3 after = Match().aimLineController->Forward();
        Run(0.5f);
        EXPECT_EQ(Match().aimLineController->Forward(), after) << by << " is let go";
        return AngleBetween(before, after) * (Cross(before, after)._y > 0 ? 1 : -1);
    };
    EXPECT_NEAR(turned("btnAimRight"), 10, 0.5f);
    EXPECT_NEAR(turned("key"), 10, 0.5f);
    Touch("btnToggleView");
    EXPECT_NEAR(turned("btnAimLeft"), -30, 1) << "from behind it turns faster";
    Touch("btnToggleView");

    Match().freeBallController->ActivateFreeBall();
    drag({-0.2f, 0, 0.2f});
    EXPECT_FALSE(Match().freeBallController->FreeBallIsActive);
    EXPECT_LT(Distance(Match().cueBall->Owner().Position(), {-0.2f, 0, 0.2f}), 0.01f);
}

TEST_F(Billiards, AnythingCanBePressedAtAnyTime)
{
    OpenPath();
    StartGame();
    Random::Seed(5);
    for (int i = 0; i < 400; ++i) {
        if (Random::Chance(0.4f)) {
            Input::InjectDown({Random::Number(200, 1800), Random::Number(300, 1200)});
            Run(0.1f);
            Input::InjectMove({Random::Number(200, 1800), Random::Number(300, 1200)});
            Run(0.1f);
            Input::InjectUp();
        } else {
            std::vector<Button*> buttons = HandleCueBallBehaviour::instance->Owner().GetAllBelow<Button>();
            if (Button* any = GetRandom(buttons); any->IsUsable())
                any->Click();
        }
        Run(Random::Number(0, 2));
        if (IsOver())
            Press(Random::Chance(0.5f) ? "Restart" : "Close");
    }
}

}
