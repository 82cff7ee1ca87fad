#include "activities/page/common/shell/page_stars.h"
#include "activities/page/common/tests/playing_pages.h"
#include "activities/page/empty_full/tween_effect_2d.h"
#include "engine/scene/data.h"
#include <fmt/format.h>

namespace {

class EmptyFull : public PlayingPages {
protected:
    static void Lift(int by)
    {
        const Point from = Hand::Middle(Seen("Container"));
        Do(fmt::format("stroke {} {} {} {} speed 700", from._x, from._y, from._x, from._y + float(by)));
    }
};

}

TEST_F(EmptyFull, TwoArePouredOutAndOneIsFilled)
{
    OpenAsHomework("EmptyFull_1");
    for (const int level : {1, 2}) {
        const Point3 rest = Seen("Container").Position();
        Lift(120);
        Look("lifted" + std::to_string(level));
        Wait(1);
        EXPECT_LT(Distance(Seen("Container").Position(), rest), 1) << "that wasn't high enough";
        Lift(600); // while the opening line may still be spoken
        WaitUntil([] { return Shows("Stream"); });
        Wait(0.4);
        Look("poured" + std::to_string(level));
        Lift(600);
        WaitUntil([level] { return The<PageStars>().LitCount() == level; });
        Wait(1.5);
    }
    Drag(Seen("Marble0"), Hand::Middle(Seen("Jar")) + Point{0, 500});
    EXPECT_GT(Seen("Marble0").Anchored()._x, 300) << "the jar comes first";
    Tap("Jar");
    for (int marble = 0; marble < 5; ++marble)
        Drag(Seen("Marble" + std::to_string(marble)),
             Hand::Middle(Seen("Jar")) + Point{float(marble % 2 * 120 - 60), 500});
    Wait(2);
    Look("marbles");
    for (int marble = 0; marble < 5; ++marble) {
        const Point at = Seen("Marble" + std::to_string(marble)).Anchored();
        EXPECT_TRUE(std::abs(at._x) < 110 && at._y > -520 && at._y < -60) << at._x << " " << at._y;
    }
    ExpectEnding();
    EXPECT_TRUE(IsDoneAtSchool("EmptyFull_1"));
}

TEST_F(EmptyFull, AnEffectTurnsOnlyWithAnAxisAndTellsOfItsEnd)
{
    Object& scene = Copy(*Pack("Turning", R"({ "children": [
        { "name": "Turns", "empty_full.TweenEffect2D": { "tweenType": "kRotate", "angle": 30, "z": true, "speed": -1 } },
        { "name": "Still", "empty_full.TweenEffect2D": { "tweenType": "kRotate", "angle": 30 } } ] })"),
                         nullptr);
    auto& turns = *scene.Find<empty_full::TweenEffect2D>("Turns");
    int ends = 0;
    turns.OnComplete.Add(&turns, [&] { ++ends; });
    Wait(0.3);
    EXPECT_NEAR(turns.Owner().Angles()._z, 30, 0.1);
    EXPECT_EQ(scene.Find("Still")->Angles()._z, 0);
    EXPECT_EQ(ends, 1);
    scene.Destroy();
}
