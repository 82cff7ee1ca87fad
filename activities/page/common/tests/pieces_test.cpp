#include "activities/page/common/dragging/drag_lock.h"
#include "activities/page/common/dragging/dragged_object.h"
#include "activities/page/common/effects/bubble_effect.h"
#include "activities/page/common/effects/on_drag_success_effect.h"
#include "activities/page/common/shell/retrieve_for_print.h"
#include "activities/page/common/shell/sample_gameplay_handler.h"
#include "activities/page/common/shell/service_locator.h"
#include "activities/page/common/shell/text_to_arabic.h"
#include "activities/page/common/tests/playing_pages.h"
#include "activities/page/common/tweener/transform_tweener.h"
#include "core/audio/audio_manager.h"
#include "engine/motion/animator.h"
#include "engine/scene/app.h"
#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include "engine/storage/files.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"

class OneAtATime final : public DragLock {
    DESCRIBE(OneAtATime, DragLock)
};
COMPONENT(OneAtATime);

namespace {

/// Tests components that many activities share. No activity is open: each test puts its own objects on a canvas in
/// front of the app.
class Pieces : public PlayingPages {
protected:
    ~Pieces() override
    {
        if (_stage)
            _stage->Destroy();
    }
    void Stage(const std::string& children)
    {
        const std::string name = testing::UnitTest::GetInstance()->current_test_info()->name();
        const std::string json = R"({"name": "Stage", "order": 900, "Canvas": {}, "children": [)" + children + "]}";
        _stage = &Copy(*Pack(name, json), nullptr);
        SteppedClock::Step();
    }
    static void ExpectAt(std::string_view thing, std::string_view place)
    {
        EXPECT_LT(Distance(Hand::Middle(Seen(thing)), Hand::Middle(Seen(place))), 25) << place;
    }

    Ref<Object> _stage;
};

constexpr const char* Walker = R"(
    {"name": "Home", "rect": [0, 0, 9, 9]}, {"name": "A", "rect": [300, 0, 9, 9], "rotation": 40, "scale": 2},
    {"name": "B", "rect": [300, 300, 9, 9]},
    {"name": "Walker", "rect": [0, 0, 9, 9], "TransformTweener": {
        "initialtransform": "Home", "targetTransform": "A", "targetsTransforms": ["A", "B"], "tweenRotation": true,
        "tweenScale": true, "multiTargets": [{"targetTransform": "A", "tweeningTime": 0.5},
                                             {"targetTransform": "B", "isFlip": true, "tweeningTime": 2}]}})";

}

TEST_F(Pieces, TheTweenerFindsATargetThatMovesAndComesBackAsLarge)
{
    Stage(Walker);
    TransformTweener& walker = The<TransformTweener>();
    int arrivals = 0, returns = 0;
    walker.AddActionOnTargetReached(&walker, [&] { ++arrivals; });
    walker.onInitialTransformReached.Add(&walker, [&] { ++returns; });
    walker.TweenToTargetTransformAfter(0.5f);
    Wait(0.4);
    ExpectAt("Walker", "Stage/Home");
    Seen("Stage/A").SetAnchored({-400, 100});
    Wait(1.2);
    ExpectAt("Walker", "Stage/A");
    EXPECT_NEAR(walker.Owner().Angles()._z, 40, 0.1);
    walker.TweenToInitialTransform();
    Wait(1.1);
    ExpectAt("Walker", "Stage/Home");
    EXPECT_EQ(walker.Owner().Scale()._x, 2);
    EXPECT_EQ(arrivals, 1);
    EXPECT_EQ(returns, 1);
}

TEST_F(Pieces, TheTweenerGoesRoundForEverAndAlongItsPathOnce)
{
    Stage(Walker);
    TransformTweener& walker = The<TransformTweener>();
    int arrivals = 0;
    walker.AddActionOnTargetReached(&walker, [&] { ++arrivals; });
    walker.TweenToAllTargets();
    for (const char* place : {"Stage/A", "Stage/Home", "Stage/A"}) { // after B it jumps home
        WaitUntil([&walker, leg = walker.currentTargetIndex] { return walker.currentTargetIndex != leg; });
        ExpectAt("Walker", place);
    }
    Tween::StopAll(walker.Owner());
    walker.targetsTransforms.clear();
    walker.TweenToAllTargets();
    EXPECT_EQ(arrivals, 0);

    walker.TweenToAllTarget_Once();
    EXPECT_NEAR(WaitUntil([&] { return arrivals == 1; }), 2.5, 0.06);
    ExpectAt("Walker", "Stage/B");
    EXPECT_NEAR((walker.Owner().Rotation() * Point3{1, 0, 0})._x, -1, 0.01);
}

TEST_F(Pieces, AThingHitsWithinHalfItsWidthAndOnlyOneIsDraggedUnderALock)
{
    Stage(R"({"name": "Goal", "rect": [0, 0, 300, 300], "AnswerInfo": {}, "OneAtATime": {}},
             {"name": "One", "rect": [59, 0, 120, 120], "DraggedObject": {"Target": "Goal"}},
             {"name": "Two", "rect": [61, 0, 120, 120], "DraggedObject": {"Target": "Goal"}})");
    DraggedObject &one = *Seen("One").Get<DraggedObject>(), &two = *Seen("Two").Get<DraggedObject>();
    EXPECT_TRUE(one.Intersects(one.Owner(), Seen("Stage/Goal")));
    EXPECT_FALSE(two.Intersects(two.Owner(), Seen("Stage/Goal")));

    one.StartDrag_AllAboutMe();
    two.StartDrag_AllAboutMe();
    EXPECT_FALSE(two.isDragging);
    EXPECT_GT(one.Owner().Index(), two.Owner().Index());
    one.ReturnToPos();
    Wait(0.25);
    two.StartDrag_AllAboutMe();
    two.OnCorrectAnswer({});
    Wait(0.25);
    EXPECT_TRUE(DragLock::Instance->isDragging) << "a landing doesn't open it";
}

TEST_F(Pieces, OnAPhoneAThingMayMissByAsManyMillimetresButNotWhereAnotherGoalIsNearer)
{
    Stage(R"({"name": "Goal", "rect": [0, 0, 100, 100], "AnswerInfo": {}},
             {"name": "Other", "rect": [200, 0, 100, 100], "AnswerInfo": {}},
             {"name": "One", "rect": [90, 0, 120, 120], "DraggedObject": {"Target": "Goal"}},
             {"name": "Two", "rect": [110, 0, 120, 120], "DraggedObject": {"Target": "Goal"}},
             {"name": "Three", "rect": [-90, 0, 9, 9], "DraggedObject": {"Target": "Goal", "isCheckUsingContain": true}})");
    const auto hits = [](std::string_view thing) {
        return Seen(thing).Get<DraggedObject>()->Intersects(Seen(thing), Seen("Stage/Goal"));
    };
    EXPECT_FALSE(hits("One") || hits("Two") || hits("Three"));
    Screen::SetMillimetres(68);
    EXPECT_TRUE(hits("One") && hits("Three"));
    EXPECT_FALSE(hits("Two"));
    Screen::SetMillimetres(0);
}

TEST_F(Pieces, BurstsAndBubblesComeAndGo)
{
    Stage(R"({"use": "Activities/Kit/Burst"}, {"use": "Activities/Kit/Explosion"}, {"use": "Activities/Kit/Bubbles"})");
    const Ref<Object> bubble = &Seen("Bubbles").Child(0);
    for (const auto& [name, least, most] : {std::tuple{"Burst", 5u, 7u}, {"Explosion", 10u, 15u}}) {
        Seen(name).Get<OnDragSuccessEffect>()->OnSuccessDrag({1000, 700, 0});
        Wait(1);
        Look(name);
        Wait(1.9);
        EXPECT_GE(Seen(name).ChildCount(), least);
        EXPECT_LE(Seen(name).ChildCount(), most);
        Wait(0.15);
        EXPECT_EQ(Seen(name).ChildCount(), 0u);
    }
    EXPECT_GT(Seen("Bubbles").ChildCount(), 0u);
    EXPECT_LT(WaitUntil([bubble] { return !bubble; }), 6.2);
}

TEST_F(Pieces, TheMouthFollowsTheVoiceAndCelebrates)
{
    Stage(R"({"use": "Activities/Kit/Mouth"})");
    Animator& mouth = *Seen("Mouth").Get<Animator>();
    const auto opening = [] { return Seen("Lips").Scale()._y; };
    WaitUntil([&] { return opening() < 0.41; });
    Look("shut");
    mouth.SetNumber("num", 3);
    AudioManager::instance()->PlayVOSound(Sound{{"sounds/voice_well_done"}});
    WaitUntil([&] { return opening() > 0.95; });
    Look("open");
    EXPECT_EQ(mouth.State().Text(), "Speaking");
    WaitUntil([&] { return !AudioManager::instance()->IsVoPlaying() && opening() < 0.41; });
    mouth.SetTrigger("celeb");
    Wait(0.2);
    EXPECT_GT(Seen("Head").Position()._y, 50);
}

TEST_F(Pieces, ServicesAreFoundOrMadeAndPlainTextsAreJoined)
{
    Stage(R"({"name": "Door", "rect": [400, 200], "Text": {"text": "\u0628\u0627\u0628"}, "TextToArabic": {}})");
    EXPECT_EQ(Seen("Door").Get<Text>()->GetText(), "\u0628\uFE8E\uFE91");
    EXPECT_EQ(&ServiceLocator::GetService<TextToArabic>(false).Owner(), &Seen("Door"));
    Seen("Door").Destroy();
    EXPECT_THROW(ServiceLocator::GetService<TextToArabic>(false), std::logic_error);
    EXPECT_EQ(ServiceLocator::GetService<TextToArabic>(true).Owner().NameText(), "TextToArabic");
    Seen("TextToArabic").Destroy();
}

TEST_F(Pieces, TheTweenerCanTurnAtOnceAndTakeItsHomeAlong)
{
    Stage(Walker);
    TransformTweener& walker = The<TransformTweener>();
    walker.tweenRotation = false;
    walker.changeRotationOnStart = true;
    walker.TweenToTargetTransform();
    EXPECT_NEAR(walker.Owner().Angles()._z, 40, 0.1);
    walker.SetCurrentAsInit();
    Wait(1.1);
    walker.TweenToInitialTransform();
    Wait(1.1);
    ExpectAt("Walker", "Stage/A");
}

TEST_F(Pieces, AThingMayLandFromAnywhereHighEnoughAndGoBehindTheOthers)
{
    Stage(
        R"({"name": "Sheet", "rect": {}, "PageTemplateManager": {"correctAnsCount": 2, "images": ["Goal"]}, "children": [
        {"name": "Goal", "rect": [600, 400, 200, 200], "Image": {"picture": "pictures/star"},
         "AnswerInfo": {"distanceToLoseLock": 40, "timeToLockAgain": 0.5}},
        {"name": "Other"},
        {"use": "Activities/Kit/Draggable", "name": "Apple", "rect": [-600, -600, 200, 200],
         "Image": {"picture": "pictures/red-apple"},
         "PointerEvents": {"dragBegin": "DraggedObject.StartDrag", "dragEnd": "DraggedObject.EndDrag"},
         "DraggedObject": {"Target": "Goal", "isWorldSpaceDrag": true, "isGoUpInHerachy": true}}]})");
    const AnswerInfo& goal = The<AnswerInfo>();
    EXPECT_TRUE(goal.DistanceToLoseLock() == 40 && goal.TimeToLockAgain() == 0.5f) << "for classes of other scenes";
    const Object& apple = Seen("Apple");
    Drag(apple, Point{900, 420});
    EXPECT_FALSE(The<DraggedObject>().HasLanded());
    Drag(apple, Point{400, 520});
    ExpectAt("Apple", "Sheet/Goal");
    EXPECT_EQ(apple.Index(), 1);
    The<AnswerInfo>().SetImage(apple.Get<Image>());
    EXPECT_TRUE(Seen("Sheet/Goal").Get<Image>()->Shown() == apple.Get<Image>()->Shown());
}

TEST_F(Pieces, APrintButtonWithoutAWorksheetPrintsNothing)
{
    Stage(R"({"use": "Activities/Kit/PrintButton", "RetrieveForPrint": {},
              "Button": {"click": "RetrieveForPrint.PrintWorksheet"}})");
    The<RetrieveForPrint>().RetrieveSheets();
    Tap("PrintButton");
    Wait(1);
    EXPECT_FALSE(Files::Exists(DataFolder() + "Printed/page.pdf"));
}

/// Has to be the last test, as it leaves the home and asks the app to close.
TEST_F(Pieces, TheSceneHandlerMakesObjectsAndLeavesWithTheTimeRunning)
{
    Stage(R"({"use": "Activities/Kit/Pause"}, {"name": "Model", "scale": 3, "rotation": 20})");
    SampleGameplayHandler& handler = *SampleGameplayHandler::Handler;
    const Object& made = handler.CreateObj(Seen("Model"), 100, 200, _stage.Get());
    EXPECT_EQ(made.WorldPosition(), (Point3{100, 200, 0}));
    EXPECT_EQ(made.Scale()._x, 1);
    EXPECT_EQ(made.Angles()._z, 0);

    handler.PauseGame();
    handler.OnQuit();
    EXPECT_TRUE(App::IsQuitting() && Time::Scale == 1);
    handler.PauseGame();
    handler.GoBack();
    EXPECT_EQ(Time::Scale, 1);
    WaitUntil([this] { return !_stage; });
}
