#include "activities/discovery/bubbles.h"
#include "activities/discovery/solar_system.h"
#include "activities/discovery/under_water.h"
#include "activities/page/common/tests/playing_pages.h"
#include "content/engines/common_game_handler.h"
#include "core/audio/audio_manager.h"
#include "engine/ui/input.h"

using namespace solar_system;
using namespace under_water;

namespace {

class Discovery : public PlayingPages {
protected:
    static SolarSystemManager& Sky() { return The<SolarSystemManager>(); }
    static Planet::State StateOf(std::string_view body) { return Seen(body).Get<Planet>()->Now(); }
    static void AwaitSilence()
    {
        Wait(0.1);
        WaitUntil([] { return !AudioManager::instance()->IsVoPlaying(); });
        Wait(0.1);
    }
    static void Find(std::string_view thing)
    {
        AwaitSilence();
        Tap(thing);
    }
};

}

TEST_F(Discovery, OnlyBodiesThatHaveSpokenToTheEndCount)
{
    OpenAsHomework("SolarSystem_1");
    Wait(11);
    Tap("Sun");
    WaitUntil([] { return Seen("Sun/Mouth").Scale()._y > 1; });
    Drag(Seen("Astronaut"), Seen("Earth"));
    EXPECT_EQ(StateOf("Sun"), Planet::State::Waiting);
    EXPECT_EQ(StateOf("Earth"), Planet::State::Speaking);
    AwaitSilence();
    Tap("Earth");
    EXPECT_EQ(Sky().VisitedCount(), 1);

    Tap("Mars");
    Look("space");
    Tap("Again");
    Wait(11);
    EXPECT_EQ(Sky().VisitedCount(), 0) << "also who was speaking";
    EXPECT_TRUE(Shows("Earth/Mouth"));
    for (const Ref<Planet>& planet : Sky().planets) {
        EXPECT_EQ(The<PageStars>().LitCount(), Sky().VisitedCount() / 3);
        Hand::Tap(Hand::Middle(planet->Owner()));
        WaitUntil([&] { return planet->Now() == Planet::State::Visited; });
    }
    ExpectEnding();
    EXPECT_TRUE(IsDoneAtSchool("SolarSystem_1"));
}

TEST_F(Discovery, TheAstronautLeavesABodyWhereverItIsHeldAndVoicesEndWithBack)
{
    Open("SolarSystem_1");
    Wait(11);
    Tap("Earth");
    AwaitSilence();
    const Point side = Hand::Middle(Seen("Astronaut")) - Point{80, 0};
    Hand::Press(side);
    Hand::MoveTo(side - Point{0, 10}, 0.2f);
    Wait(0.2);
    Hand::MoveTo(Hand::Middle(Seen("Venus")) - Point{80, 0}, 1);
    Hand::Release();
    EXPECT_EQ(StateOf("Venus"), Planet::State::Speaking);
    CommonGameHandler::instance()->onQuit();
    Wait(1);
    EXPECT_FALSE(AudioManager::instance()->IsVoPlaying());
}

TEST_F(Discovery, SpaceIsZoomedAndMovedWithinItsBounds)
{
    Open("SolarSystem_1");
    Wait(11);
    const Point middle = Hand::Middle(Seen("Space")), below = middle - Point{0, 250};
    Hand::Pinch(below, 100, 900);
    EXPECT_FLOAT_EQ(Seen("Space").Scale()._x, 1.6f);
    Hand::Drag(below, below + Point{600, 0});
    EXPECT_GT(Seen("Space").Anchored()._x, 500);
    Look("near");
    Input::InjectDown(below - Point{0, 300}, 2); // a resting hand, which must not count as part of a pinch
    Wait(1);
    Hand::Drag(below, below - Point{400, 0});
    EXPECT_LT(Seen("Space").Anchored()._x, 300);
    EXPECT_FLOAT_EQ(Seen("Space").Scale()._x, 1.6f);
    Input::InjectUp(2);
    Hand::TurnWheel(middle, {0, -20});
    Wait(0.1);
    EXPECT_LE(Seen("Space").Anchored()._x, 160);
    CommonGameHandler::instance()->onQuit();
    WaitUntil([] { return !Input::AllowsSeveralTouches(); });
}

TEST_F(Discovery, FourFindsEndTheSeaUnlessItIsReset)
{
    OpenAsHomework("UnderWater_1");
    Wait(2.2);
    Find("crab");
    Tap("Tv");
    EXPECT_EQ(The<UnderWaterGameManager>().FoundCount(), 0) << "not over another voice";
    Hand::Hold({700, 900}, 2);
    EXPECT_EQ(Seen("Bubbles").ChildCount(), 300u);
    Look("sea");
    const std::pair<const char*, int> finds[] = {
        {"Tv", 1}, {"Tv", 1}, {"Octopus", 1}, {"Duckling", 2}, {"PineApple", 3}};
    for (const auto& [thing, stars] : finds) {
        Find(thing);
        EXPECT_EQ(The<PageStars>().LitCount(), stars) << thing;
    }
    Tap("Again");
    Find("Tv");
    Wait(3);
    EXPECT_FALSE(Shows("WinScreen"));
    for (const char* thing : {"Octopus", "Duckling", "PineApple"})
        Find(thing);
    ExpectEnding();
    EXPECT_TRUE(IsDoneAtSchool("UnderWater_1"));
}
