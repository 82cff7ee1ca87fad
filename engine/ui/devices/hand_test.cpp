#include "engine/scene/time.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/mask.h"
#include "engine/ui/touching.h"

namespace engine {
namespace {

class Traced final : public Component {
public:
    std::vector<Point> _places; // of the finger, one for each frame
    size_t _told = 0;           // how many places were reported, also between frames
    size_t _mostFingers = 0;

private:
    void OnFrame() override
    {
        if (Input::Pointer()._isDown)
            _places.push_back(Input::Pointer()._position);
        _told += FingerWay().size();
        _mostFingers = std::max(_mostFingers, Input::Touches().size());
    }
    DESCRIBE(Traced, Component)
};
COMPONENT(Traced);

using HandTest = Touching;

TEST_F(HandTest, AStrokeKeepsItsSpeedRoundCorners)
{
    const Traced& traced = _canvas.Add<Traced>();
    Hand::Stroke({{100, 100}, {100, 100}, {105, 100}, {400, 100}, {400, 395}}, 600);
    ASSERT_EQ(traced._places.size(), 61u);
    EXPECT_NEAR(traced._places[15]._x, 250, 0.1f);
    EXPECT_NEAR(traced._places[45]._y, 250, 0.1f);
    EXPECT_EQ(traced._places.back(), (Point{400, 395}));
    EXPECT_FALSE(Hand::IsPressing());
}

TEST_F(HandTest, ASlowTabletDrawsFewerFramesButItsGlassTellsEveryPlace)
{
    const Traced& traced = _canvas.Add<Traced>();
    SteppedClock::FramesAtMost = 12;
    Time::FrameRate = 60; // some games ask for this rate
    const double before = Time::UnscaledNow();
    Hand::Press({100, 100});
    Hand::MoveAlong({{400, 100}, {400, 400}}, 600);
    SteppedClock::FramesAtMost = 60;
    EXPECT_NEAR(Time::UnscaledNow() - before, 13 / 12.f, 0.01f);
    EXPECT_EQ(traced._places.size(), 13u);
    EXPECT_EQ(traced._told, 61u);
    EXPECT_EQ(traced._places.back(), (Point{400, 400}));
}

TEST_F(HandTest, APinchHasTwoFingers)
{
    const Traced& traced = _canvas.Add<Traced>();
    Input::AllowSeveralTouches(true);
    Hand::Pinch({1000, 700}, 200, 600);
    EXPECT_EQ(traced._mostFingers, 2u);
    EXPECT_EQ(traced._places.back(), (Point{700, 700}));
    EXPECT_TRUE(Input::Touches().empty());
}

TEST_F(HandTest, AnObjectOutOfSightIsOutOfReach)
{
    Object& page = Element("Page", {0, 0, 4000, 1536});
    Object& list = Element("List", {100, 100, 400, 400}, &page);
    list.Add<Mask>();
    const Object& seen = Element("Seen", {0, 0, 100, 100}, &list);
    const Object& scrolledOut = Element("Out", {600, 0, 100, 100}, &list);
    const Object& beyondTheEdge = Element("Beyond", {3000, 0, 100, 100}, &page);
    Frames();
    EXPECT_TRUE(Hand::CanReach(seen));
    EXPECT_FALSE(Hand::CanReach(scrolledOut));
    EXPECT_FALSE(Hand::CanReach(beyondTheEdge));
}

}
}
