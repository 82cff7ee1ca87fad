#include "content/progress/content_play_progress_handler.h"
#include "core/dates/dates.h"
#include "engine/draw/camera.h"
#include "engine/sound/mixer.h"
#include "engine/sound/sound_group.h"
#include "engine/sound/speech.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input.h"
#include "games/host/controls/common_user_controller.h"
#include "games/host/guide/guide.h"
#include "games/host/screens/game_headers.h"
#include "games/host/screens/stop_watch_widget.h"
#include "games/host/splash_menu_manager.h"
#include "games/host/store/game_store.h"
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
    WaitForPath();
    EXPECT_EQ(KeptOfGame()._coins, 40);
    EXPECT_EQ(KeptOfGame()._level, 3);
    EXPECT_EQ(KeptOfGame()._minutes, 2);

    StartGame();
    EXPECT_EQ(Says("Number"), "40");
    Play();
    Game().OpenPopup(GamePopups::GameOver, 10, 1);
    Press("Close");
    WaitForPath();
    EXPECT_EQ(KeptOfGame()._coins, 40);
}

TEST_F(Hosted, TheGameEndsWithTheChildsTime)
{
    OpenPath();
    AllowMinutes(1);
    StartGame();
    Play();
    Run(30);
    Game().OpenPopup(GamePopups::GameOver, 25);
    Press("Restart");
    Run(2); // again without splash, and with the half minute that was left
    EXPECT_TRUE(Game().Find("Play")->IsShown());
    EXPECT_EQ(StopWatchWidget::_latestTimeLeft / 10, 2);
    EXPECT_FALSE(UIManager::IsShowingUI<TimeOutPopup>());
    Run(30);
    EXPECT_TRUE(UIManager::IsShowingUI<TimeOutPopup>());
    EXPECT_EQ(Time::Scale, 0);
    Press("Ok");
    WaitForPath();
    EXPECT_EQ(Time::Scale, 1);
    EXPECT_EQ(KeptOfGame()._coins, 25) << "won before the restart";
}

TEST_F(Hosted, AChildWhoReopensAGameOfALessonHasTheTimeThatWasLeft)
{
    const auto open = [] {
        ContentPlayProgressHandler::GetHandler(*Metadata().GetContentMetadata(Id), ContentPlayInfo{}).Play();
        RunUntil([] { return UIManager::IsShowingUI<SplashHeader>(); });
    };
    AllowMinutes(1);
    open();
    Play();
    Run(40);
    Game().OnClickQuit();
    Press("Yes");
    open();
    Run(25);
    EXPECT_TRUE(UIManager::IsShowingUI<TimeOutPopup>());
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
        WaitForPath();
        EXPECT_EQ(Time::Scale, 1);
        EXPECT_FALSE(UIManager::IsShowingUI<SplashHeader>());
    }
}

TEST_F(Hosted, SettingsThatAGameChangesArePutBack)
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
        WaitForPath();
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
        Game().OpenPopup(GamePopups::GameOver); // the old round may still try to open popups
        Game().CreateCustomPopup({._showsScore = true, ._leadsOn = true, ._score = 900}, 9);
        EXPECT_FALSE(UIManager::IsShowingUI<CustomPopup>());
        Run(2);
        EXPECT_EQ(Time::Scale, 1);
        EXPECT_EQ(GameStore::GetInt("MTPHighestlevel"), level);
        EXPECT_TRUE(Game().Find("Play")->IsShown());
    }
}

TEST_F(Hosted, TheChosenSteeringIsRemembered)
{
    OpenPath();
    StartGame();
    Play();
    Game().OnClickSetting();
    Press("Tilt");
    Press("Close");
    Game().GameQuit();
    WaitForPath();
    StartGame();
    Play();
    EXPECT_EQ(CommonUserController::instance()->GetActiveController(), InputModes::GYRO);
}

TEST_F(Hosted, TheSoundSwitchMutesTheGamesOwnSpeakersForThisChild)
{
    OpenPath();
    StartGame();
    const auto isMuted = [] { return SoundGroup::BusFor(Game().Owner())->_muted; };
    GameAudio().ToggleSFX(false);
    EXPECT_TRUE(isMuted());
    EXPECT_FALSE(SoundGroup::BusFor(GameAudio().Owner())->_muted) << "the music goes on";
    Game().GameQuit();
    WaitForPath();
    StartGame();
    EXPECT_TRUE(isMuted());
}

TEST_F(Hosted, AChildWhoStopsAtTheSettingsIsLedBack)
{
    OpenPath();
    StartGame();
    Play();
    Game().OnClickSetting();
    Run(20);
    EXPECT_TRUE(FindObject("Close/CallBack/TapHand"));
    Press("Close");
    Run(1);
    EXPECT_FALSE(FindObject("TapHand"));
}

TEST_F(Hosted, AHandComesToTheWayOnAndNeverLiesOverAQuestion)
{
    OpenPath();
    StartGame();
    for (int second = 0; second < 10; ++second) {
        Hand::PressKey(Key::Left);
        Run(1);
    }
    EXPECT_FALSE(FindObject("OnButton")) << "a child who plays with keys isn't disturbed";
    Run(10);
    EXPECT_TRUE(FindObject("OnButton"));
    Game().OnClickQuit();
    Run(0.1f);
    EXPECT_FALSE(FindObject("OnButton"));
    Press("No");
    Run(10);
    EXPECT_TRUE(FindObject("OnButton"));
    Play();
    EXPECT_FALSE(FindObject("OnButton"));
}

TEST_F(Hosted, AGamesHandGivesWayToThatOfTheGuideAndOfAQuestion)
{
    OpenPath();
    StartGame();
    const Object& hand = Copy(*Packed("Games/Kit/Hands/Hold"), FindObject("Stage")).Child(0);
    Run(1);
    EXPECT_EQ(CanvasGroup::OpacityOf(hand), 1);
    Run(10);
    EXPECT_EQ(CanvasGroup::OpacityOf(hand), 0);
    EXPECT_EQ(CanvasGroup::OpacityOf(*FindObject("OnButton/Tap/Hand")), 1);
    Game().OnClickQuit();
    Run(1);
    EXPECT_EQ(CanvasGroup::OpacityOf(hand), 0);
    Tap("No");
    Run(0.1f);
    EXPECT_TRUE(FindObject("ExitGamePopup"));
    EXPECT_EQ(CanvasGroup::OpacityOf(hand), 0) << "the question still shrinks";
    Run(1);
    EXPECT_EQ(CanvasGroup::OpacityOf(hand), 1);
}

TEST_F(Hosted, AChildWhoOnlyTapsDisabledButtonsIsLedOnButNotOneWhoTapsTwiceToChoose)
{
    OpenPath();
    StartGame();
    Object& tile = Copy(*Packed("Kit/RoundButton"), FindObject("Stage"));
    Copy(*Packed("Kit/RoundButton"), &tile).Get<Button>()->SwitchOn(false); // lets taps through to the tile
    const auto tap = [&tile](bool isUsable) {
        tile.Get<Button>()->SetUsable(isUsable);
        Hand::Tap(Hand::Middle(tile));
        Run(0.3f);
    };
    for (const bool isUsable : {true, false, true, false, true, false, true, true, true, true})
        tap(isUsable);
    Run(1.5f);
    EXPECT_FALSE(FindObject("OnButton"));
    for (int taps = 0; taps < 3; ++taps)
        tap(false);
    Run(1.5f);
    EXPECT_TRUE(FindObject("OnButton"));
}

TEST_F(Hosted, AChildWhoTapsTheStartButtonManyTimesSeesNoHandWhereItWas)
{
    OpenPath();
    StartGame();
    const Point start = Hand::Middle(*Reachable("Start"));
    for (int tap = 0; tap < 6; ++tap) {
        Hand::Tap(start);
        Run(0.05f);
    }
    for (int look = 0; look < 40; ++look) {
        Run(0.05f);
        EXPECT_FALSE(FindObject("OnButton"));
    }
}

TEST_F(Hosted, AChildWhoTapsInVainStillHearsWhatIsBeingSaid)
{
    OpenPath();
    StartGame();
    Sound title, voice;
    title.FromText("sounds/voice_home");
    AudioController::Current().OfferTitle(title);
    voice.FromText("sounds/voice_mum_follow");
    GameAudio().Say(voice);
    for (int hold = 0; hold < 3; ++hold)
        Hand::Hold({100, 700}, 0.7f);
    Run(1.5f);
    EXPECT_FALSE(FindObject("OnButton")) << "many a hand shows to hold: that isn't in vain";
    for (int tap = 0; tap < 3; ++tap) {
        Hand::Tap({100, 700});
        Run(0.5f);
    }
    Run(1);
    EXPECT_TRUE(FindObject("OnButton"));
    EXPECT_TRUE(std::ranges::any_of(Mixer::NowHeard(), [](const Mixer::Heard& sound) {
        return sound._file.find("voice_mum_follow") != std::string::npos;
    }));
}

/// A hand that comes when the child has stopped, and shows a long press.
static const Object& HandInPlay()
{
    Object& hand = Copy(*Packed("Games/Kit/Hands/Hold"), FindObject("Stage"));
    hand.Hide();
    FindObject("Play")->Add<ShowsAgain>()._hand = &hand;
    return hand;
}

TEST_F(Hosted, AChildWhoStopsIsShownHowToPlayAndMayThinkLongerNextTime)
{
    OpenPath();
    StartGame();
    Play();
    const Object& hand = HandInPlay();
    for (const float thinks : {9, 17, 33}) {
        Run(thinks);
        EXPECT_FALSE(hand.IsShown()) << thinks;
        Run(2);
        EXPECT_TRUE(hand.IsShown()) << thinks;
        Hand::Hold({100, 700}, 0.7f);
    }
}

TEST_F(Hosted, AChildWhoPlaysOnWithKeysSeesNoHandBetweenTwoPresses)
{
    OpenPath();
    StartGame();
    Play();
    const Object& hand = HandInPlay();
    Run(11);
    EXPECT_TRUE(hand.IsShown());
    Hand::PressKey(Key::Left);
    Run(1);
    EXPECT_FALSE(hand.IsShown());
}

TEST_F(Hosted, AHandGoesWithItsButton)
{
    OpenPath();
    StartGame();
    Run(10);
    EXPECT_TRUE(FindObject("OnButton"));
    FindObject("Start")->Destroy();
    Run(0.5f);
    EXPECT_FALSE(FindObject("OnButton"));
}

TEST_F(Hosted, AChildWhoTapsInVainIsToldWhatToDoEvenIfTheHandGoesAtEachTouch)
{
    OpenPath();
    StartGame();
    Play();
    Sound title;
    title.FromText("sounds/voice_home");
    AudioController::Current().OfferTitle(title);
    Object& hand = Copy(*Packed("Games/Kit/Hands/Hold"), FindObject("Stage"));
    Run(1);
    for (int tap = 0; tap < 3; ++tap) {
        Hand::Tap({100, 700});
        hand.Hide();
        Run(0.5f);
        hand.Show();
        Run(0.5f);
    }
    Run(1);
    EXPECT_TRUE(DoesAnybodySpeak());
}

TEST_F(Hosted, AStoreBelongsToOneChildAndGameButThePurseToAllGames)
{
    ThisSitting<int> level;
    GameStore::Open(1, "A");
    *level = 3;
    GameStore::Set("Sound", 1);
    GameStore::Set("Coins", 7);
    const std::string file = GameStore::PathOf("save.json");
    for (const auto& [child, game, sound, coins] : {std::tuple(1, "B", 0, 7), {2, "A", 0, 0}, {1, "A", 1, 7}}) {
        GameStore::Open(child, game);
        EXPECT_EQ(GameStore::GetInt("Sound"), sound);
        EXPECT_EQ(GameStore::GetInt("Coins"), coins);
        EXPECT_EQ(GameStore::PathOf("save.json") == file, sound == 1);
        EXPECT_EQ(*level, 0);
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
