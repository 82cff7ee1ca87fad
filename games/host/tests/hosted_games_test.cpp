#include "core/dates/dates.h"
#include "engine/draw/camera.h"
#include "games/host/store/game_store.h"
#include "engine/ui/input.h"
#include "games/host/screens/game_headers.h"
#include "games/host/splash_menu_manager.h"
#include "games/host/screens/stop_watch_widget.h"
#include "games/host/testing/hosted.h"
#include "shell/language/localized_text.h"
#include "shell/popups/one_button_popup.h"

TEST_F(Hosted, AGameReportsCoinsMinutesAndLevel)
{
    OpenPath();
    StartGame();
    EXPECT_EQ(Says("Number"), "0") << "coins in the splash header";
    Play();
    EXPECT_FALSE(UIManager::IsShowingUI<SplashHeader>());
    Run(100);
    Game().OpenPopup(GamePopups::GameOver, 40, 3);
    Run(300); // while a popup is open no time passes
    Press("Close");
    Back();
    EXPECT_EQ(KeptOfGame()._coins, 40);
    EXPECT_EQ(KeptOfGame()._level, 3);
    EXPECT_EQ(KeptOfGame()._minutes, 2);

    StartGame();
    EXPECT_EQ(GameStore::GetInt("MTPHighscore"), 40) << "the child's best, whoever played here before";
    Play();
    Game().OpenPopup(GamePopups::GameOver, 10, 1);
    Press("Close");
    Back();
    EXPECT_EQ(KeptOfGame()._coins, 40);
}

TEST_F(Hosted, TheGameEndsWithTheChildsTime)
{
    OpenPath();
    AllowMinutes(1);
    StartGame();
    Play();
    Run(30);
    Game().OpenPopup(GamePopups::GameOver);
    Press("Restart");
    Run(2); // again without splash, and with the half minute that was left
    EXPECT_TRUE(Game().Find("Play")->IsShown());
    EXPECT_EQ(StopWatchWidget::_latestTimeLeft / 10, 2);
    EXPECT_FALSE(UIManager::IsShowingUI<TimeOutPopup>());
    Run(30);
    EXPECT_TRUE(UIManager::IsShowingUI<TimeOutPopup>());
    EXPECT_EQ(Time::Scale, 0);
    Press("Ok");
    Back();
    EXPECT_EQ(Time::Scale, 1);
    EXPECT_EQ(KeptOfGame()._coins, 0);
}

TEST_F(Hosted, ItCanBeLeftFromSplashAndPlay)
{
    OpenPath();
    for (const bool isPlaying : {false, true}) {
        StartGame();
        if (isPlaying)
            Play();
        Game().OnClickQuit();
        Run(0.5f);
        EXPECT_EQ(Time::Scale, 0);
        Press("No");
        EXPECT_EQ(Time::Scale, 1);
        EXPECT_FALSE(Game().IsPause);
        Game().OnClickQuit();
        Press("Yes");
        Back();
        EXPECT_EQ(Time::Scale, 1);
        EXPECT_FALSE(UIManager::IsShowingUI<SplashHeader>());
    }
}

TEST_F(Hosted, WhatAGameChangesIsPutBack)
{
    OpenPath();
    for (const char* way : {"Close", "Yes", "Ok"}) {
        AllowMinutes(1);
        StartGame();
        Play();
        Input::AllowSeveralTouches(true);
        Time::PhysicsStep = 0.01f;
        if (way == std::string("Ok"))
            Run(61);
        else
            Game().OpenPopup(way == std::string("Yes") ? GamePopups::Quit : GamePopups::GameOver);
        Run(0.5f);
        Press(way);
        Back();
        EXPECT_FALSE(Input::AllowsSeveralTouches()) << way;
        EXPECT_FLOAT_EQ(Time::PhysicsStep, 0.02f) << way;
        EXPECT_EQ(Time::Scale, 1) << way;
    }
}

TEST_F(Hosted, ALevelIsPlayedAgainOrTheNextOne)
{
    OpenPath();
    StartGame();
    Play();
    for (const auto& [button, level] : {std::pair("Restart", 5), {"Next", 6}}) {
        GameStore::Set("MTPHighestlevel", 6);
        Game().OpenPopup(GamePopups::LevelComplete, 40, 6);
        Press(button);
        Game().OpenPopup(GamePopups::GameOver); // by what still happens in the old round
        Run(2);
        EXPECT_EQ(Time::Scale, 1);
        EXPECT_EQ(GameStore::GetInt("MTPHighestlevel"), level);
        EXPECT_TRUE(Game().Find("Play")->IsShown());
    }
}

// ---- the path ----

TEST_F(Hosted, NoGameStartsInTheHoursOfRestOrWithoutTime)
{
    OpenPath();
    const int hour = DateTime::Now()._hour;
    const auto answer = [this] {
        Place(0).Owner().Get<Button>()->Click();
        RunUntil([] { return UIManager::IsShowingUI<OneButtonPopup>(); });
        const std::string said = Says("Message");
        Press("Ok");
        return said;
    };
    AllowMinutes(0, hour, hour + 1);
    EXPECT_EQ(answer(), Localized("KEY_RESTRICTED_TIME"));
    AllowMinutes(0, hour + 1, hour);
    EXPECT_EQ(answer(), Localized("KEY_SCREEN_TIME_OVER"));
}
