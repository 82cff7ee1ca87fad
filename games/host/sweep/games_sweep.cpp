// Tests that every game must pass. Each run tests one game: GAME=Games/happy_stack/HappyStack build/games_sweep
#include "engine/net/http.h"
#include "engine/physics/physics.h"
#include "engine/scene/screen.h"
#include "engine/sound/mixer.h"
#include "engine/ui/canvas.h"
#include "games/host/screens/game_headers.h"
#include "games/host/screens/stop_watch_widget.h"
#include "games/host/testing/hosted.h"
#include <cstdlib>
#include <fmt/format.h>

namespace {

std::string_view NameOfGame()
{
    if (const char* name = std::getenv("GAME"))
        return name;
    throw std::runtime_error("which game? GAME=Games/happy_stack/HappyStack build/games_sweep");
}

class EveryGame : public Hosted {
protected:
    EveryGame() : Hosted(NameOfGame())
    {
        Random::Seed(1);
        _listening = School()._miniGameProgressEvent.Add(nullptr, [this](bool, ErrorType) { ++_reports; });
        OpenPath();
    }
    ~EveryGame() override { School()._miniGameProgressEvent.Remove(_listening); }

    static std::string Habits()
    {
        return fmt::format("time {} {} {} {}, gravity {}, fingers {}, screens {}", Time::Scale, Time::PhysicsStep,
                           Time::MostInAFrame, Time::FrameRate, Physics::Gravity._y, Input::AllowsSeveralTouches(),
                           UIManager::IsShowingUI<ShrinkingPopup>() + UIManager::IsShowingUI<GameHeader>() +
                               UIManager::IsShowingUI<SplashHeader>());
    }

    /// Opens the game from the path and leaves it again. The app must be as it was, and the school must be told once.
    void Sit(std::string_view what, Action meanwhile)
    {
        SCOPED_TRACE(what);
        const std::string before = Habits();
        _reports = 0;
        StartGame();
        meanwhile();
        LeaveByFinger();
        EXPECT_EQ(Habits(), before);
        EXPECT_EQ(_reports, 1);
    }

    void Begin()
    {
        Play();
        Run(1);
    }
    static void Restart()
    {
        UIManager::DestroyAllUIs();
        Time::Scale = 1;
        MiniGameHandler::instance()->RestartLevel();
        Run(1.5f);
    }

    static bool IsPraiseOrVoiceHeard()
    {
        return std::ranges::any_of(Mixer::NowHeard(), [](const Mixer::Heard& sound) {
            return sound._file.ends_with(".mp3") || sound._file.find("cheer") != std::string::npos;
        });
    }
    static std::string AllThatIsWritten()
    {
        std::string written;
        for (const Text& text : All<Text>())
            written += std::string(text.Written()) + "|";
        return written;
    }

    int _reports = 0;
    uint32_t _listening = 0;
};

/// Returns true for the only game that shows its splash (start screen) again after a restart.
bool RestartsAtItsSplash(std::string_view game) { return game == "Games/block_puzzle/PuzzleBlock"; }

bool BeginsAnewAtBack(std::string_view game) { return game == "Games/pet_chase/PetChase"; }

Rectangle OnTheScreen(const Object& object)
{
    const Point size = object.Size() * object.WorldScale().Flat(), middle = Hand::Middle(object);
    return {middle._x - size._x / 2, middle._y - size._y / 2, size._x, size._y};
}

bool Overlap(const Rectangle& a, const Rectangle& b)
{
    return a._x < b._x + b._width && b._x < a._x + a._width && a._y < b._y + b._height && b._y < a._y + a._height;
}

/// If both thumbs have something to hold, the game must hear the second one, too.
void ExpectRoomForBothThumbs()
{
    bool isLeft = false, isRight = false;
    for (const Control& control : All<Control>())
        if (control._released.HasListener() && Hand::CanReach(control.Owner())) {
            const float across = Hand::Middle(control.Owner())._x / Screen::Width();
            isLeft |= across < 0.3f;
            isRight |= across > 0.7f;
        }
    EXPECT_TRUE(Input::AllowsSeveralTouches() || !isLeft || !isRight);
}

}

TEST_F(EveryGame, IsLeftFromSplashPlayAndEveryPopupOfTheHost)
{
    Sit("splash", [] {
        EXPECT_TRUE(GameAudio().IsSaying()) << "it says its name";
        GameAudio().StopAllSound();
        GameAudio().ToggleSFX(false);
        Hand::Tap(Hand::Middle(*FindObject("Sign/Speaker")));
        Run(0.2f);
        EXPECT_TRUE(IsPraiseOrVoiceHeard()) << "a child who taps the speaker wants to hear something";
        GameAudio().ToggleSFX(true);
        Look("splash");
    });
    Sit("play", [this] {
        Begin();
        Look("play");
    });
    Sit("settings", [this] {
        Begin();
        BaseGameBehaviour::Running()->OnClickSetting();
        Run(0.5f);
    });
    for (const GamePopups popup : {GamePopups::LevelComplete, GamePopups::GameOver, GamePopups::HighScore})
        Sit("after a round", [this, popup] {
            Begin();
            MiniGameHandler::StopAllSound.Raise();
            if (UIController::_uiController) {
                Game().OpenPopup(popup, 5);
                Run(1.2f);
                EXPECT_TRUE(IsPraiseOrVoiceHeard()) << "the end of a game is heard, too";
            }
            Look(fmt::format("popup{}", int(popup)));
        });
}

TEST_F(EveryGame, TheBackKeyAsksAndASecondOneGoesOn)
{
    const auto pressBack = [] {
        Hand::PressKey(Key::Escape);
        Run(1);
    };
    Sit("splash", [&] {
        pressBack();
        EXPECT_TRUE(UIManager::IsShowingUI<ExitGamePopup>());
        pressBack();
        EXPECT_FALSE(UIManager::IsShowingUI<ExitGamePopup>());
        EXPECT_TRUE(IsInGame());
    });
    Sit("play", [&] {
        Begin();
        pressBack();
        if (BeginsAnewAtBack(NameOfGame()))
            return;
        const auto isAsked = [] { return UIManager::IsShowingUI<ExitGamePopup>() || Time::Scale == 0; };
        if (!isAsked())
            pressBack(); // the first one has closed a window, such as the day's gift
        EXPECT_TRUE(isAsked());
        pressBack();
        EXPECT_EQ(Time::Scale, 1);
        EXPECT_TRUE(IsInGame());
    });
}

TEST_F(EveryGame, IsPlayedAtRandom)
{
    for (const float seconds : {3, 10, 25, 40})
        Sit("at random", [this, seconds] {
            Play();
            Fiddle(seconds);
            ExpectRoomForBothThumbs();
        });
}

TEST_F(EveryGame, EndsByTheClockWhichCoversNothing)
{
    AllowMinutes(1);
    Sit("clock", [this] {
        Begin();
        Look("clock");
        const Object& clock = *FindObject("StopWatchWidget/Hook/Clock");
        for (const Graphic& graphic : All<Graphic>()) {
            const Object& part = graphic.Owner();
            const Canvas* canvas = Canvas::Of(part);
            const bool matters = (part.Get<Text>() || part.Get<Button>()) && canvas && canvas->IsOnScreen() &&
                                 part.Size()._y < Screen::Height() / 2 && !part.GetAbove<StopWatchWidget>();
            EXPECT_FALSE(matters && Overlap(OnTheScreen(part), OnTheScreen(clock))) << "it covers " << part.NameText();
        }
        FirstInScene<StopWatchWidget>()->Populate(1, 300);
        Run(2);
        EXPECT_TRUE(UIManager::IsShowingUI<TimeOutPopup>());
        Look("time");
    });
}

TEST_F(EveryGame, EndsAtOnceIfTheTimeIsOverWhenItBeginsAnew)
{
    AllowMinutes(1);
    Sit("again", [this] {
        Begin();
        StopWatchWidget::_latestTimeLeft = 0;
        Restart();
        EXPECT_TRUE(UIManager::IsShowingUI<TimeOutPopup>());
    });
}

TEST_F(EveryGame, KeepsWhatWasWonThroughTwoRestarts)
{
    Sit("earn", [this] {
        Begin();
        BaseGameBehaviour::KeepResult(700, 2);
        Restart();
        Restart();
        EXPECT_EQ(All<BaseGameBehaviour>().Count(), 1u);
        EXPECT_EQ(UIManager::IsShowingUI<SplashHeader>(), RestartsAtItsSplash(NameOfGame()));
    });
    Sit("again", [] {
        EXPECT_GE(BaseGameBehaviour::InputParameters()._coinsCollected, 700);
        EXPECT_GE(BaseGameBehaviour::InputParameters()._currentLevel, 2);
    });
}

TEST_F(EveryGame, CoinsReachTheSchoolHoweverTheSittingEnds)
{
    const struct {
        const char* name;
        Action ends;
    } ways[] = {
        {"back", [] {}},
        {"the clock",
         [] {
             FirstInScene<StopWatchWidget>()->Populate(1, 300);
             Run(2);
         }},
        {"an error page", [this] { _door.Spoil(school::Fault::Page, "game-progress"); }},
        {"a lost connection", [this] { _door.Spoil(school::Fault::Cut, "game-progress"); }},
        {"no network", [] { Http::PretendOffline = true; }},
        {"a message that leads home",
         [this] {
             SceneManager::_instance().PushScene(StudentScene());
             RunUntilIn("DeliverablesScene");
             OpenPath();
         }},
    };
    int coins = 50000, level = 50; // more than a game gives in this test, even at 100 coins a level
    for (const auto& way : ways) {
        SCOPED_TRACE(way.name);
        StartGame();
        Begin();
        BaseGameBehaviour::KeepResult(++coins, ++level);
        way.ends();
        if (IsInGame())
            LeaveByFinger();
        Http::PretendOffline = false;
        School().GetRewards(); // any request also sends the results that couldn't be sent before
        RunUntilAnswered();
        EXPECT_EQ(KeptOfGame()._coins, coins);
        EXPECT_EQ(KeptOfGame()._level, level);
    }
}

TEST_F(EveryGame, ASecondChildStartsFromNothing)
{
    const auto firstSight = [this] {
        Random::Seed(7);
        Begin();
        return AllThatIsWritten();
    };
    std::string ofTheFirst;
    Sit("the first", [&] {
        ofTheFirst = firstSight();
        Fiddle(30);
    });
    SignInAs(1031);
    SceneManager::_instance().PushScene(StudentScene());
    RunUntilIn("DeliverablesScene");
    OpenPath();
    Sit("the second", [&] { EXPECT_EQ(firstSight(), ofTheFirst); });
}
