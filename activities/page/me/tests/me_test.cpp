#include "activities/page/common/shell/page_progress_bar.h"
#include "activities/page/common/tests/playing_pages.h"
#include "activities/page/me/all_about_me.h"
#include "activities/page/me/small_behaviours.h"
#include "activities/page/me/stroke_recogniser.h"
#include "activities/page/me/tooth_manager.h"
#include "content/hints/way_on.h"
#include "engine/scene/data.h"
#include "engine/ui/image.h"
#include <cmath>
#include <set>

using namespace me;

namespace {

class Me : public PlayingPages {
protected:
    static Object& Part(int number) { return Seen("Part" + std::to_string(number)); }
    static void WaitForPalette()
    {
        Wait(0.1);
        WaitUntil([] { return Part(5).Get<Image>()->_takesTouches; });
    }
    /// Brushes from side to side. This always works: the game asks either for this stroke or for circles, and when it
    /// asks for circles, every stroke counts.
    static void BrushUntil(const Object& spot, Function<bool()> holds)
    {
        const Point place = Hand::Middle(spot);
        for (float side = 60; !holds(); side = -side)
            Hand::MoveTo(place + Point{side, 0}, 0.1f);
    }
};

}

TEST_F(Me, AFaceIsKeptForEachGender)
{
    OpenAsHomework("AboutMe_1");
    Tap("GirlButton");
    WaitForPalette();
    const Point3 home = Part(1).Position();
    The<PlayAudios>().SetIsDragging(true);
    Drag(Part(3), Seen("Head"));
    EXPECT_FALSE(Part(3).Get<AllAboutMeDrag>()->HasLanded()) << "one at a time";
    The<PlayAudios>().SetIsDragging(false);
    WaitForPalette();
    for (const int part : {1, 7, 9, 0, 11}) {
        EXPECT_FALSE(WayOn::Open()) << "before its face is whole";
        Drag(Part(part), Seen("Head"));
    }
    Wait(0.3);
    EXPECT_LT(Distance(Part(1).Position(), home), 1) << "other hair has taken its place";
    Look("face");
    const auto hair = Seen("Worn1").Get<Image>()->Shown();
    for (const char* button : {"GirlButton", "BoyButton", "GirlButton"}) {
        Tap(button);
        Wait(0.2);
        EXPECT_EQ(Shows("Worn1") && Seen("Worn1").Get<Image>()->Shown() == hair,
                  std::string_view(button) != "BoyButton");
        EXPECT_EQ(bool(WayOn::Open()), std::string_view(button) != "BoyButton");
    }
    Tap("Save");
    ExpectEnding();
    EXPECT_TRUE(IsDoneAtSchool("AboutMe_1"));

    Open("AboutMe_1");
    EXPECT_FALSE(Shows("Worn0"));
    Tap("GirlButton");
    Wait(0.1);
    EXPECT_TRUE(Seen("Worn1").Get<Image>()->Shown() == Part(7).Get<Image>()->Shown());
    auto& last = *Part(7).Get<AllAboutMeDrag>();
    last.Start(last.GoToNextPage());
    ExpectEnding();
}

TEST_F(Me, EachPartOfTheBodyHasItsPlace)
{
    Open("BodyParts_1");
    WaitForPalette();
    Drag(Part(0), Seen("Slot6"));
    EXPECT_FALSE(Part(0).Get<AllAboutMeDrag>()->HasLanded());
    for (int part = 0; part < 6; ++part) {
        WaitForPalette();
        if (part == 3)
            Look("body");
        Drag(Part(part), Seen("Slot" + std::to_string(part + 1)));
    }
    ExpectEnding();
}

TEST_F(Me, ASpotPalesBeforeItFliesOff)
{
    Open("Teeth_1");
    Object& extra = Copy(Seen("Spot1"), Seen("Spot1").Parent());
    extra._name = "Extra";
    extra.Hide();
    The<ToothManager>().ExtraCavity = &extra;
    Do("press Grip");
    for (int number = 0; number < 12; ++number) {
        const Object& spot = Seen("Spot" + std::to_string(number));
        const float before = The<PageProgressBar>().Value();
        BrushUntil(spot, [&] { return spot.Get<Image>()->Opacity() < 1; });
        EXPECT_EQ(The<PageProgressBar>().Value(), before);
        BrushUntil(spot, [&] { return The<PageProgressBar>().Value() > before; });
        EXPECT_EQ(Shows("Extra"), number >= 10) << number;
        if (number == 4)
            Look("teeth");
    }
    Do("release");
    ExpectEnding();
}

TEST_F(Me, CirclesAreToldFromStrokes)
{
    using enum ToothPlayerGesture;
    const std::pair<Point (*)(float), ToothPlayerGesture> paths[] = {
        {[](float step) { return Point{std::cos(step / 8), std::sin(step / 8)} * 200; }, Circle},
        {[](float step) { return Point{0, 30 * step}; }, UpDown},
        {[](float step) { return Point{-30 * step, 0}; }, RightLeft},
        {[](float step) { return Point{30 * step, 30 * step}; }, None}};
    for (const auto& [path, wanted] : paths) {
        StrokeRecogniser recogniser({2048, 1536});
        std::set<ToothPlayerGesture> told;
        for (int step = 0; step < 60; ++step)
            if (const auto gesture = recogniser.GetGesture(path(float(step)))) {
                EXPECT_GE(step, 9);
                told.insert(*gesture);
            }
        EXPECT_EQ(*told.rbegin(), wanted);
        recogniser.Reset();
        EXPECT_FALSE(recogniser.GetGesture({}));
    }
}

TEST_F(Me, SmallBehavioursTrailNoticeAndStretch)
{
    Object& scene = Copy(*Pack("Small", R"({ "rect": [400, 200], "children": [
        { "name": "Card", "rect": [50, 20, 100, 100], "me.SelectedItem": {} },
        { "name": "Zone", "place": [0, 0], "BoxCollider": { "size": [20, 20], "trigger": true }, "me.CheckCollision": {} },
        { "name": "Goal", "place": [100, 0] },
        { "name": "Trail", "place": [0, 0], "tag": "Collider", "Body": { "kind": "Moved" }, "CircleCollider": { "trigger": true },
          "me.uitrail": { "speed": 1, "target": "Goal" } } ] })"),
                         nullptr);
    Wait(6);
    EXPECT_TRUE(scene.Find<CheckCollision>("Zone")->isOut);
    EXPECT_NEAR(scene.Find("Trail")->Position()._x, 100, 1);
    scene.Find<SelectedItem>("Card")->SetPosition();
    scene.SetSize({800, 200});
    EXPECT_EQ(scene.Find("Card")->Size(), (Point{200, 100}));
    scene.Destroy();
}
