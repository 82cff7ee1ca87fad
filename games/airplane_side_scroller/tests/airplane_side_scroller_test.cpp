#include "engine/motion/animator.h"
#include "engine/physics/body.h"
#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include "engine/ui/image.h"
#include "games/airplane_side_scroller/course.h"
#include "games/airplane_side_scroller/ghosts.h"
#include "games/airplane_side_scroller/side_flight_level.h"
#include "games/airplane_side_scroller/side_flight_player.h"
#include "games/host/testing/hosted.h"

namespace airplane_side_scroller {

class SideFlight : public Hosted {
protected:
    SideFlight() : Hosted("Games/airplane_side_scroller/AirplaneSideScroller")
    {
        OpenPath();
        StartGame();
        Look("splash");
    }
    static Point Sky() { return Screen::Size() / 2; }
    static SideFlightPlayer& Plane() { return *SideFlightPlayer::instance(); }
    static Point Place() { return Plane().Owner().Position().Flat(); }
    static SideFlightGameController& Controller() { return *SideFlightGameController::instance(); }
    static SideFlightLevel& Level() { return *Controller()._level; }

    /// The height, at x, of the line from star to star.
    static float Way(float x)
    {
        Point before{-9, 0.5f};
        for (const SideFlightPickup* pickup : Level().Owner().GetAllBelow<SideFlightPickup>(Hidden::Too)) {
            const Point after = pickup->Owner().WorldPosition().Flat();
            if (after._x > x)
                return Lerp(before._y, after._y, (x - before._x) / (after._x - before._x));
            before = after;
        }
        return before._y;
    }
    static void FlyTo(float x)
    {
        if (Plane().IsWaiting())
            Hand::Press(Sky());
        while (Plane().IsEngineOn() && !Plane().HasReachedGoal() && Place()._x < x) {
            const float rise = Plane().Get<Body>()->Velocity()._y, nose = ShortestTurn(0, Plane().Owner().Angles()._z);
            const bool press = nose < 9 + 18 * (Way(Place()._x + 4.8f) - Place()._y) - 4 * rise;
            if (press != Hand::IsPressing())
                press ? Hand::Press(Sky()) : Hand::Release();
            Run(0.05f);
        }
    }
    /// Starts the game as if the child had won a level before. Then no hand shows how to fly, and the flight isn't
    /// slowed down.
    void PlayAsOneWhoHasWon()
    {
        GameStore::Set("MaxLvl", 2);
        GameStore::Set(LevelKey(1, "levelStars"), 1);
        Play();
    }
    void LetGoAndCrash()
    {
        if (Hand::IsPressing())
            Hand::Release();
        for (int tenths = 0; tenths < 150 && !Plane().IsWaiting(); ++tenths)
            Run(0.1f);
        ASSERT_TRUE(Plane().IsWaiting());
        Run(0.8f);
    }
};

TEST_F(SideFlight, AllCoursesCanBeFlownWithAllStarsOneAfterTheOther)
{
    Play();
    for (int level = 1; level <= 3; ++level) {
        ASSERT_EQ(Controller()._currentLvl, level);
        const double start = Time::Now();
        for (const float x : {9, 33, 68, 147, 160}) {
            FlyTo(x);
            Look("level" + std::to_string(level) + "_" + std::to_string(int(x)));
        }
        ASSERT_TRUE(Plane().HasReachedGoal()) << Place()._x;
        EXPECT_NEAR(Level().Seconds(), Time::Now() - start, 0.2);
        EXPECT_EQ(GameStore::GetInt(LevelKey(level, "all")), 1)
            << Controller()._starText->GetText() << " in " << Level().Seconds();
        if (Hand::IsPressing())
            Hand::Release();
        Run(4);
        Look("won");
        EXPECT_EQ(bool(Reachable("Next")), level < 3);
        Touch(level < 3 ? "Next" : "Restart");
        Run(3);
    }
    EXPECT_EQ(Controller()._currentLvl, 3);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._level, 4);
    EXPECT_GT(KeptOfGame()._coins, 20);
}

TEST_F(SideFlight, ACrashTakesBackOnlyTheStarsSinceTheLastFlag)
{
    Play();
    FlyTo(51);
    const int stars = Level().Stars();
    const size_t ahead = All<SideFlightPickup>().Count(), birds = All<SideFlightBird>().Count();
    FlyTo(66);
    EXPECT_GT(Level().Stars(), stars);
    LetGoAndCrash();
    EXPECT_EQ(Level().Stars(), stars);
    EXPECT_EQ(Level().Crashes(), 1);
    EXPECT_EQ(All<SideFlightPickup>().Count(), ahead);
    EXPECT_EQ(All<SideFlightBird>().Count(), birds);
    EXPECT_NEAR(Place()._x, 50, 0.01);
    EXPECT_LT(std::abs(SideFlightCamera::instance()->Lag()), 1) << "the camera is back";
    Look("again");
}

TEST_F(SideFlight, HoldingOnCrashesInEveryCourse)
{
    Play();
    for (int level = 1; level <= 3; ++level) {
        Hand::HoldKey(Key::Space);
        RunUntil([] { return Level().Crashes() > 0; });
        Hand::ReleaseKey(Key::Space);
        EXPECT_LT(Place()._x, 100) << level;
        GameStore::Set("ASCHighestlevel", level + 1);
        MiniGameHandler::instance()->RestartLevel();
        Run(2);
    }
}

TEST_F(SideFlight, AGhostMayRepeatWithTheCameraBehindItUntilAFlagClearsIt)
{
    Play();
    SideFlightRecorder& recorder = *SideFlightRecorder::instance();
    SideFlightGhost& ghost = *FirstInScene<SideFlightGhost>(Hidden::Too);
    recorder._cam = SideFlightCamera::instance();
    recorder._clearOnCheckpoint = ghost._autoRepeat = true;
    FlyTo(20);
    LetGoAndCrash();
    Run(float(ghost._track.size()) / 60 + 1.5f);
    EXPECT_NEAR(ghost.Owner().Position()._x, 14, 8) << "on its second round";
    Hand::Tap(Sky());
    EXPECT_FALSE(Plane().IsEngineOn()) << "the first tap only brings the camera back";
    Run(1);
    FlyTo(52);
    EXPECT_FALSE(ghost.IsShown());
}

TEST_F(SideFlight, FourAttemptsShareThreeGhostsWhichTiltAsThePlaneDid)
{
    PlayAsOneWhoHasWon();
    const std::vector<SideFlightGhost*> ghosts = FindObject("Ghosts")->GetAllBelow<SideFlightGhost>(Hidden::Too);
    for (size_t attempt = 0; attempt < 4; ++attempt) {
        FlyTo(attempt < 3 ? 4 : 25);
        Look("ghosts" + std::to_string(attempt));
        LetGoAndCrash();
        EXPECT_EQ(All<SideFlightGhost>().Count(), std::min<size_t>(attempt + 1, 3));
    }
    EXPECT_GT(ghosts[0]->_deathTime, ghosts[2]->_deathTime + 60);
    Hand::Tap(Sky());
    Run(float(ghosts[1]->_deathTime - 5) / 60);
    EXPECT_LT(ShortestTurn(0, ghosts[1]->Owner().Angles()._z), -20);
}

TEST_F(SideFlight, WindLiftsAndAPlatformDoesNoHarm)
{
    PlayAsOneWhoHasWon();
    Object& wind = CopyTo(*Packed("Games/airplane_side_scroller/parts/Wind"), &Level().Owner(), Place());
    Run(1.5f);
    EXPECT_GT(Place()._y, 0.7f);
    wind.Destroy();
    const Object* gusts = Pack("Gusts", R"({ "use": "Games/airplane_side_scroller/parts/Wind",
        "airplane_side_scroller.SideFlightWind": { "random": true, "force": -130 } })");
    CopyTo(*gusts, &Level().Owner(), Place()).DestroyAfter(1.5f);
    Run(1.6f);
    EXPECT_LT(Plane().Get<Body>()->Velocity()._y, 0);
    Copy(*Pack("Platform", R"({ "place": [0, -1], "BoxCollider": { "size": [60, 1] } })"), &Level().Owner());
    Hand::Tap(Sky());
    Run(3.5f);
    EXPECT_EQ(Level().Crashes(), 0);
    EXPECT_GT(Place()._x, 8);
}

TEST_F(SideFlight, MenuPartsShowWhatWasWon)
{
    Play();
    GameStore::Set(LevelKey(1, "all"), 1);
    Object& menu = Copy(*Pack("FlightMenu", R"({ "Canvas": {}, "Image": { "tint": "Clear" },
        "airplane_side_scroller.SideFlightGameOverlay": { "fadeImage": "." },
        "airplane_side_scroller.SideFlightPlaneSelect": { "planeImages": ["pictures/star", "pictures/owl", "pictures/kite"],
            "planeAnimators": "Looks/*" },
        "airplane_side_scroller.SideFlightLevelButton": { "levelToLoad": 1, "unlockStars": 2, "lock": "Lock", "open": "Open",
            "timeScore": "Time", "stars": "Stars/*", "goldStar": "pictures/star" },
        "airplane_side_scroller.SideFlightCompleteScreen": { "levelText": "Title", "stars": "Stars/*", "texts": "Texts/*" },
        "children": [{ "name": "Lock" }, { "name": "Open" }, { "name": "Time", "Text": {} }, { "name": "Title", "Text": {} },
            { "name": "Looks", "children": [{ "Animator": {} }, { "Animator": {} }, { "Animator": {} }] },
            { "name": "Stars", "children": [{ "Image": {} }, { "Image": {} }, { "Image": {} }, { "Image": {} }] },
            { "name": "Texts", "children": [{ "Text": {} }, { "Text": {} }, { "Text": {} }, { "Text": {} }] }] })"),
                        &Controller().Owner());
    Run(0.1f);
    EXPECT_EQ(GameStore::GetInt("level_1_levelStars"), 1);
    EXPECT_FALSE(menu.Find("Open")->IsShown());
    EXPECT_EQ(menu.Find<Text>("Title")->GetText(), "Level 1 Complete");
    menu.Send("PrevPlane");
    EXPECT_EQ(menu.Get<Image>()->_picture.ToText(), "pictures/kite.png");
    EXPECT_FALSE(menu.Find("Looks")->Child(0).Get<Animator>()->IsOn());
    EXPECT_TRUE(menu.Find("Looks")->Child(2).Get<Animator>()->IsOn());
    menu.Send("NextPlane");
    EXPECT_EQ(menu.Get<Image>()->_picture.ToText(), "pictures/star.png");

    Controller().Mode("Pause");
    Controller().ModeActivate();
    Run(0.5f);
    EXPECT_LT(Time::Scale, 0.01f);
    EXPECT_FLOAT_EQ(menu.Get<Image>()->Opacity(), 0.25f);
    menu.Send("Disable");
    Run(0.5f);
    EXPECT_FALSE(menu.IsShown());

    Controller()._completeScreen = &menu;
    Controller().Mode("Complete");
    Controller().ModeActivate();
    EXPECT_TRUE(menu.IsShown());
    EXPECT_EQ(Time::Scale, 1);
}

}
