#include "engine/draw/drawn.h"
#include "engine/draw/polygon.h"
#include "engine/draw/renderer/flat_list.h"
#include "engine/scene/time.h"
#include "engine/scene/world.h"
#include "particles.h"
#include "trail.h"

namespace engine {
namespace {

struct Effects : Drawn {
    static void Wait(double seconds)
    {
        for (int i = 0; i < int(seconds * 60 + 0.5); ++i)
            World::Frame(1.0 / 60);
    }
    /// How many things the graphic draws now.
    static size_t Count(Graphic& graphic)
    {
        Painter::Result result;
        Painter painter(result, 1);
        graphic.Draw(painter);
        return result._records.size();
    }
    Particles& Sparks(Object& object)
    {
        Particles& sparks = object.Add<Particles>();
        sparks._plays = false;
        sparks._life = {1, 1};
        sparks.SetRate(30);
        return sparks;
    }
};

TEST_F(Effects, ParticlesPlayStopAndClear)
{
    Object& object = Root("Sparks");
    Particles& sparks = Sparks(object);
    sparks.Clear();
    sparks._loops = true;
    sparks._burst = 5;
    Particles& below = Sparks(Make("Below", &object));
    below.Clear();

    sparks.Play();
    EXPECT_EQ(Count(sparks), 5u);
    Wait(0.5);
    EXPECT_EQ(Count(sparks), 20u);
    EXPECT_EQ(Count(below), 15u); // plays along
    sparks.Play();                // goes on, without another burst
    EXPECT_EQ(Count(sparks), 20u);

    sparks.Pause();
    Wait(0.5);
    EXPECT_EQ(Count(sparks), 20u);
    sparks.Play();
    sparks.Stop();
    Wait(0.3);
    EXPECT_TRUE(sparks.IsPlaying());
    Wait(0.8);
    EXPECT_FALSE(sparks.IsPlaying());

    sparks.Emit(7);
    EXPECT_EQ(Count(sparks), 7u);
    Time::Scale = 0;
    Wait(2);
    EXPECT_EQ(Count(sparks), 7u);
    object.SetRealTime(true); // as popups do: real time goes on while game time stands still
    Wait(2);
    Time::Scale = 1;
    EXPECT_EQ(Count(sparks), 0u);
}

TEST_F(Effects, LastParticleTakesItsObjectAlong)
{
    Object& flash = Root("Flash");
    Particles& sparks = Sparks(flash);
    sparks._seconds = 0.2f;
    sparks._ends = true;
    sparks.Play();
    const Ref<Object> left = &flash;
    Wait(1);
    EXPECT_TRUE(left);
    Wait(0.4);
    EXPECT_FALSE(left);
}

TEST_F(Effects, ParticlesFollowTheTurnOfTheirObject)
{
    Object& exhaust = Root("Exhaust");
    exhaust.SetAngles({90, 0, 0}); // its "up" points away from the viewer
    Particles& smoke = Sparks(exhaust);
    smoke.Clear();
    smoke._cone = true;
    smoke._spread = 40;
    smoke._speed = {2, 2};
    smoke.Emit(50);
    Wait(0.5);
    Painter::Result result;
    Painter painter(result, 1);
    smoke.Draw(painter);
    float widest = 0;
    for (const Record& record : result._records) {
        EXPECT_NEAR(record._a._z, 0.97f, 0.04f);
        widest = std::max(widest, std::abs(record._a._y));
    }
    EXPECT_GT(widest, 0.2f);
}

TEST_F(Effects, PolygonsAndSectorsFillTheirInside)
{
    TestCamera();
    Polygon& arrow = Root("Arrow").Add<Polygon>();
    arrow.SetPoints({{-6, -2}, {-4, 2}, {-2, -2}, {-4, 0}}); // clockwise, with a notch
    RingSector& clock = Root("Clock").Add<RingSector>();
    clock.Owner().SetSize({4, 4});
    clock.Owner().SetPosition({0, 0, 0});
    clock.SetHole(0.5f);
    clock.SetFill(0.25f);
    const Look look;
    EXPECT_EQ(look.At(320, 480), 'W');
    EXPECT_EQ(look.At(320, 340), 'k');
    EXPECT_TRUE(arrow.Contains({-4, 1}) && !arrow.Contains({-4, -1}));
    EXPECT_EQ(look.At(640 + 85, 400 + 85), 'W');
    EXPECT_EQ(look.At(640 + 30, 400 + 30), 'k');
    EXPECT_EQ(look.At(640 - 85, 400 + 85), 'k');
}

TEST_F(Effects, TrailIsCutWhenSwitchedOff)
{
    Object& ball = Root("Ball");
    Trail& trail = ball.Add<Trail>();
    for (int i = 0; i < 20; ++i) {
        ball.SetPosition({i * 0.1f, 0, 0});
        Wait(1.0 / 60);
    }
    EXPECT_GT(Count(trail), 10u);
    trail.SwitchOn(false);
    ball.SetPosition({50, 0, 0});
    Wait(0.1);
    trail.SwitchOn(true);
    Wait(1.0 / 60);
    EXPECT_EQ(Count(trail), 0u); // nothing streaks across the screen
    Wait(2);
    EXPECT_EQ(Count(trail), 0u);
}

}
}
