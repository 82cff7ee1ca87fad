#include "activities/page/common/dragging/dragged_object.h"
#include "activities/page/common/shell/activity_page.h"
#include "activities/page/common/shell/page_progress_bar.h"
#include "activities/page/common/shell/page_stars.h"
#include "activities/page/common/shell/paged_activity.h"
#include "activities/page/common/tests/playing_pages.h"
#include "activities/page/sorting/big_small/drag_big_small_template.h"
#include "core/audio/audio_manager.h"
#include "engine/motion/animator.h"
#include "engine/scene/data.h"
#include "engine/storage/files.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"

namespace {

class Sorting : public PlayingPages {
protected:
    static Object& Item(int number) { return Seen("Item" + std::to_string(number)); }
    static Object& TargetOf(int number) { return Item(number).Get<DraggedObject>()->Target->Owner(); }
    static Point At(const Object& object) { return Hand::Middle(object); }
    static int Count() { return The<ActivityPage>().currentAnsCount; }
    static void Place(int number) { Drag(Item(number), TargetOf(number)); }
    static void WaitForItems()
    {
        Wait(The<PagedActivity>().pageNum == 1 ? 2.6 : 0.5);
        WaitUntil([] { return Hand::CanReach(Item(0)); });
    }
    static double WaitForNextPage()
    {
        const int page = The<PagedActivity>().pageNum;
        return WaitUntil([page] { return The<PagedActivity>().pageNum != page; });
    }

    /// Plays a page with two mistakes: first drops a thing beside its target, later drags a thing that has already
    /// landed. Returns how many seconds it takes until the next page comes.
    static double PlayPage(const std::string& picture)
    {
        WaitForItems();
        const Point home = At(Item(0));
        Drag(Item(0), Point{home._x, home._y > 300 ? 30.0f : home._y + 70});
        Wait(0.35);
        EXPECT_LT(Distance(At(Item(0)), home), 1);
        EXPECT_EQ(Count(), 0);
        const int needed = The<ActivityPage>().correctAnsCount;
        for (int item = 0; item < needed; ++item) {
            if (item == 1)
                Place(0);
            if (item == needed - 1)
                Look(picture);
            Place(item);
            EXPECT_EQ(Count(), item + 1);
        }
        return 0.25 + WaitForNextPage();
    }
};

struct Activity {
    const char* _content;
    double _pause;
    std::vector<int> _stars; // lit after each page
};

class EachSorting : public Sorting, public testing::WithParamInterface<Activity> {};

}

TEST_P(EachSorting, IsPlayedFromTheLibraryWithMistakes)
{
    const Activity& activity = GetParam();
    Open(activity._content);
    for (size_t page = 0; page < activity._stars.size(); ++page) {
        SCOPED_TRACE(page);
        EXPECT_NEAR(PlayPage(activity._content + ("_" + std::to_string(page))), activity._pause, 0.1);
        EXPECT_EQ(All<PageStars>().Count() ? The<PageStars>().LitCount() : 0, activity._stars[page]);
    }
    ExpectEnding();
}

TEST_P(EachSorting, ReachesTheSchoolAfterAWildStart)
{
    OpenAsHomework(GetParam()._content);
    for (int touch = 0; touch < 25; ++touch) {
        const auto anywhere = [] { return Point{Random::Number(0, 2048), Random::Number(0, 1250)}; };
        Hand::Drag(anywhere(), anywhere(), 0.1f);
    }
    while (!Shows("WinScreen")) {
        WaitForItems();
        Wait(0.5);
        const int page = The<PagedActivity>().pageNum;
        for (int item = 0; page && item < The<ActivityPage>().correctAnsCount; ++item) {
            Hand::Drag(At(Item(item)), At(TargetOf(item)), 0.1f); // lets go before the thing reaches the finger
            Wait(0.25);
            EXPECT_EQ(Count(), item + 1);
        }
        WaitUntil([page] { return !page || The<PagedActivity>().pageNum != page; });
    }
    ExpectEnding();
    EXPECT_TRUE(IsDoneAtSchool(GetParam()._content));
}

INSTANTIATE_TEST_SUITE_P(, EachSorting,
                         testing::Values(Activity{"Matching_1", 2.8, {0, 0, 0, 0}},
                                         Activity{"Grid_1", 2.8, {0, 0, 0, 0, 0}},
                                         Activity{"BigSmall_1", 2.8, {0, 0, 0, 0, 0, 0}},
                                         Activity{"HeavyLight_1", 3.5, {1, 2, 3, 4}},
                                         Activity{"TallShort_1", 2.8, {1, 2, 3, 4}},
                                         Activity{"PicturePuzzle_1", 4, {1, 1, 1, 1, 2, 2, 2, 2, 2, 3}}),
                         [](const auto& test) { return test.param._content; });

TEST_F(Sorting, ItemsRefuseUntilTheyAreReady)
{
    for (const char* content : {"Matching_1", "Grid_1"}) {
        Open(content);
        const Point home = At(Item(0));
        Hand::Press(home);
        Hand::MoveTo(At(TargetOf(0)), 0.25f);
        EXPECT_EQ(At(Item(0)), home);
        EXPECT_LT(Item(0).Get<Graphic>()->Tint()._r, 0.6);
        Hand::Release();
        Hand::Drag(home, At(TargetOf(0)), 0.1f);
        WaitForItems();
        EXPECT_EQ(Count(), 0);
        EXPECT_EQ(Item(0).Get<Graphic>()->Tint()._r, 1);
        Place(0);
        EXPECT_EQ(Count(), 1);
        Tap("Host/Back");
        Do("until Shelf showing");
    }
}

TEST_F(Sorting, AWrongNumberWigglesHomeAndTheWorksheetIsPrinted)
{
    Open("Grid_1");
    WaitForItems();
    EXPECT_EQ(Item(0).GetBelow<Text>()->Written(), "3");
    EXPECT_NEAR(The<PageProgressBar>().Owner().Scale()._x, 0.2, 0.01);
    const Point home = At(Item(1));
    Place(1);
    EXPECT_GT(Distance(At(Item(1)), home), 300) << "it wiggles first";
    Wait(0.4);
    EXPECT_LT(Distance(At(Item(1)), home), 1);
    EXPECT_EQ(Item(1).Scale()._x, 1);
    EXPECT_EQ(Count(), 0);

    Tap("PrintButton");
    WaitUntil([] { return Files::Exists(DataFolder() + "Printed/sums_1.pdf"); });
}

TEST_F(Sorting, AHandThatSlipsOnAnItemHasNotAnswered)
{
    Open("Grid_1");
    WaitForItems();
    const Point home = At(Item(1));
    const auto slip = [home] {
        Input::InjectDown(home, 2);
        SteppedClock::Step();
        Input::InjectMove(home + Point{40, 0}, 2);
        Wait(0.1);
    };
    slip();
    Hand::Press(home + Point{-200, 700});
    Wait(0.1);
    EXPECT_TRUE(Item(1).Get<Graphic>()->_takesTouches) << "it wiggles, as a wrong one does";
    Hand::Release();
    Input::InjectUp(2);
    Wait(0.5);
    slip();
    Input::InjectCancel(2); // some tablets recognise a resting hand themselves
    Wait(0.1);
    EXPECT_TRUE(Item(1).Get<Graphic>()->_takesTouches);
}

TEST_F(Sorting, TheBeamTiltsWithLevelPansAndTheLightThingJumps)
{
    Open("HeavyLight_1");
    Place(1);
    EXPECT_EQ(Seen("Beam").Angles()._z, 0);
    Place(0);
    Wait(0.95);
    Look("tilted");
    EXPECT_NEAR(Seen("Beam").Angles()._z, 25, 0.1);
    for (const int item : {0, 1})
        EXPECT_NEAR(ShortestTurn(0, Item(item).WorldRotation().Angles()._z), 0, 0.1);
    EXPECT_LT(Distance(At(Item(0)), At(TargetOf(0))), 1);
    EXPECT_NEAR(At(Item(1))._y - At(TargetOf(1))._y, 15, 3);
}

TEST_F(Sorting, TheStickSlidesOnlyInsideItsBand)
{
    Open("TallShort_1");
    const Object& stick = Item(1);
    const Point home = At(stick);
    Hand::Press(home);
    Hand::MoveTo({home._x - 500, 1000}, 0.2f);
    Wait(0.8);
    EXPECT_LT(Distance(At(stick), Point{home._x, 1000}), 1);
    Input::AllowSeveralTouches(true);
    Hand::Tap({1000, 500}, 1);
    for (const float outside : {1500.0f, 10.0f}) {
        Hand::MoveTo({home._x, outside});
        Wait(0.5);
        EXPECT_NEAR(At(stick)._y, 1000, 1);
    }
    Hand::Release();
    Wait(0.5);
    EXPECT_EQ(stick.Get<Animator>()->State().Text(), "Wrong");
    Wait(0.6);
    EXPECT_EQ(stick.Get<Animator>()->State().Text(), "Idle");
    Place(1);
    EXPECT_EQ(stick.Get<Animator>()->State().Text(), "Right");
}

TEST_F(Sorting, HalvesFlyToOppositeSidesAndThePauseHoldsThePage)
{
    Open("PicturePuzzle_1");
    Hand::Drag(At(Item(0)), At(Item(0)) + Point{40, 0}, 0.1f);
    EXPECT_EQ(Count(), 0) << "it lies on its place, but has not been put there";
    WaitForItems();
    const float middle = At(Seen("Board"))._x;
    EXPECT_LT((At(Item(0))._x - middle) * (At(Item(1))._x - middle), -500 * 500);
    Place(0);
    Place(1);
    Wait(0.6);
    EXPECT_TRUE(Shows("Whole"));
    Look("whole");

    Tap("Rest");
    Wait(5);
    Look("paused");
    EXPECT_EQ(The<PagedActivity>().pageNum, 1);
    Tap("GoOn");
    WaitForNextPage();
    EXPECT_FALSE(Shows("GoOn"));
}

TEST_F(Sorting, APageMayCelebrateWithItsOwnSound)
{
    const char* changed = R"({ "use": "Activities/big_small/made/BigSmall_1",
        "big_small.DragBigSmallTemplate": { "HasCustomSFX": true, "GuideAudio": null } })";
    Object& scene = Copy(*Pack("OwnSound", changed), nullptr);
    Wait(0.1);
    auto& manager = *scene.Get<big_small::DragBigSmallTemplate>();
    const Speaker& own = *manager.currentPage->Get<Speaker>();
    EXPECT_FALSE(own.IsPlaying()) << "without a guide no page speaks";
    manager.Celebrate();
    EXPECT_TRUE(own.IsPlaying() && !scene.Get<Speaker>()->IsPlaying());
    scene.Destroy();
}
