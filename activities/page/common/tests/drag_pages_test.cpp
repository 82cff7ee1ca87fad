#include "activities/page/common/dragging/drag_animal_template.h"
#include "activities/page/common/dragging/dragged_object.h"
#include "activities/page/common/shell/page_progress_bar.h"
#include "activities/page/common/tests/playing_pages.h"
#include "content/engines/common_game_handler.h"
#include "content/hints/hint_manager.h"
#include "core/audio/audio_manager.h"
#include "engine/scene/screen.h"
#include "engine/sound/speaker.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"

namespace {

class DragPages : public PlayingPages {
protected:
    static DraggedObject& Item(int number) { return *Seen("Item" + std::to_string(number)).Get<DraggedObject>(); }
    static int Count() { return The<ActivityPage>().currentAnsCount; }
    static bool IsSpeaking() { return AudioManager::instance()->IsVoPlaying(); }

    static void SolvePage()
    {
        for (int item = Count(); item < The<ActivityPage>().correctAnsCount; ++item)
            Drag(Item(item).Owner(), Seen("Target"));
    }
    /// Taps "Ok" in the message that something is wrong with the activity. The activity must then close, and must not
    /// count as done.
    void LeaveUndone(const char* content)
    {
        Wait(1);
        Tap("Ok");
        WaitUntil([] { return !CommonGameHandler::instance(); });
        EXPECT_FALSE(IsDoneAtSchool(content));
        Do("forgive");
    }
    static double WaitForNextPage()
    {
        const int page = The<PagedActivity>().pageNum;
        return WaitUntil([page] { return The<PagedActivity>().pageNum != page; });
    }
};

}

TEST_F(DragPages, EachIsPlayedFromTheLibraryWithMistakes)
{
    for (const std::string content : {"Colours_1", "Shapes_1", "Homes_1", "Families_1"}) {
        SCOPED_TRACE(content);
        Open(content);
        for (int page = 1; page <= 5; ++page) {
            Drag(Item(4).Owner(), Seen("Target"));
            EXPECT_EQ(Count(), 0);
            Drag(Item(0).Owner(), Seen("Target"));
            Look(content + "_" + std::to_string(page));
            SolvePage();
            WaitForNextPage();
        }
        ExpectEnding();
    }
}

TEST_F(DragPages, WhereNothingFitsAChildIsTold)
{
    OpenAsHomework("Homes_1");
    Wait(10);
    for (DraggedObject& item : All<DraggedObject>())
        item.index = 99; // an author may write this by mistake
    for (int tries = 0; tries < 3; ++tries)
        Drag(Item(tries).Owner(), Seen("Target"));
    for (int times = 0; times < 12; ++times, Wait(2))
        Tap("TaskButton");
    EXPECT_FALSE(Shows("OneButtonPopup")) << "as long as somebody speaks it may be only a pause";
    WaitUntil([] { return Shows("OneButtonPopup"); });
    Look("nothing_fits");
    LeaveUndone("Homes_1");
}

TEST_F(DragPages, AChildWhoKeepsTryingWhereNothingFitsIsToldToo)
{
    OpenAsHomework("Homes_1");
    Wait(10);
    for (DraggedObject& item : All<DraggedObject>())
        item.index = 99;
    int tries = 0;
    for (; tries < 40 && !Shows("OneButtonPopup"); ++tries, Wait(1)) // each is answered by a sound
        Drag(Item(tries % 3).Owner(), Seen("Target"));
    EXPECT_GT(tries, 5) << "it was told too early";
    EXPECT_TRUE(Shows("OneButtonPopup"));
    LeaveUndone("Homes_1");
}

TEST_F(DragPages, AChildWhoHasTouchedNothingHasWonNothing)
{
    OpenAsHomework("Homes_1");
    PageActivity::Instance->ShowWinScreen(); // as faulty data may do
    WaitUntil([] { return Shows("OneButtonPopup"); });
    EXPECT_FALSE(Shows("WinScreen"));
    LeaveUndone("Homes_1");
}

TEST_F(DragPages, KeepsItsRhythmAndTheSchoolHearsOfIt)
{
    OpenAsHomework("Homes_1");
    const auto pageSpeaks = [] { return The<ActivityPage>().Get<Speaker>()->IsPlaying(); };
    EXPECT_GT(WaitUntil(pageSpeaks), 2) << "the guide comes first";
    for (const float bar : {0.2f, 0.4f, 0.6f, 0.8f, 0.9f}) {
        EXPECT_TRUE(pageSpeaks());
        EXPECT_TRUE(Seen("Back").Get<Button>()->IsUsable());
        SolvePage();
        EXPECT_NEAR(The<PageProgressBar>().Value(), bar, 0.01);
        EXPECT_NEAR(WaitForNextPage(), 2.8 - 0.25, 0.1);
    }
    EXPECT_FALSE(Seen("Back").Get<Button>()->IsUsable());
    The<PagedActivity>().LoadShapePage();
    EXPECT_TRUE(Shows("WinScreen")) << "there is no way back";
    EXPECT_NEAR(WaitUntil([] { return CommonGameHandler::instance()->_gameState == GameplayState::Complete; }), 2.5,
                0.05);
    EXPECT_EQ(The<PageProgressBar>().Value(), 1);
    WaitUntil([] { return IsDoneAtSchool("Homes_1"); });
}

TEST_F(DragPages, AMissIsSilentAWrongAnswerIsNotAndWhatHasLandedStays)
{
    Open("Colours_1");
    const Point home = Hand::Middle(Item(5).Owner());
    Drag(Item(5).Owner(), Point{100, 900});
    EXPECT_FALSE(IsSpeaking());
    EXPECT_LT(Distance(Hand::Middle(Item(5).Owner()), home), 1);
    Drag(Item(5).Owner(), Seen("Target"));
    EXPECT_TRUE(IsSpeaking());
    EXPECT_LT(Distance(Hand::Middle(Item(5).Owner()), home), 1);

    for (int time = 0; time < 3; ++time)
        Drag(Item(1).Owner(), Seen("Target"));
    EXPECT_EQ(Count(), 1);
    EXPECT_LT(Distance(Hand::Middle(Item(1).Owner()), Hand::Middle(Seen("Target/Place1"))), 1);
}

TEST_F(DragPages, OnAPhoneAPictureThatWasOnlyTouchedStays)
{
    Screen::SetMillimetres(68);
    Open("Homes_1");
    Drag(Item(0).Owner(), Hand::Middle(Item(0).Owner()) + Point{80, 40});
    EXPECT_EQ(Count(), 0);
    Drag(Item(0).Owner(), Hand::Middle(Seen("Target")) + Point{0, -400});
    EXPECT_EQ(Count(), 1) << "but it may miss by as many millimetres as on a tablet";
    Screen::SetMillimetres(0);
}

TEST_F(DragPages, AChildWhoFailsThreeTimesIsShownWhatFits)
{
    Open("Colours_1");
    Wait(12); // the first hint is over, and it is too early for a reminder
    const auto helps = [] { return HintManager::instance()->Hand()->IsShown(); };
    for (const int wrong : {3, 4, 5}) {
        EXPECT_FALSE(helps());
        Drag(Item(wrong).Owner(), Seen("Target"));
        Wait(1);
    }
    EXPECT_TRUE(helps());
    EXPECT_LT(std::abs(HintManager::instance()->Hand()->Owner().WorldPosition()._x - Hand::Middle(Item(0).Owner())._x),
              60);
}

TEST_F(DragPages, TheSpeakerSaysAgainWhatToDo)
{
    Open("Colours_1");
    Wait(12);
    const auto& voice = *Seen("TaskButton/Voice").Get<Speaker>();
    EXPECT_FALSE(voice.IsPlaying());
    Tap("TaskButton");
    Wait(0.5);
    EXPECT_TRUE(voice.IsPlaying());
}

TEST_F(DragPages, APictureGlidesIsPulledInAndFleesASecondFinger)
{
    Open("Colours_1");
    const Object& item = Item(0).Owner();
    const Point home = Hand::Middle(item), target = Hand::Middle(Seen("Target"));
    const float reach = Seen("Target").Size()._x / 6;
    const Point outside = target + Point{reach + 10, 0}, inside = target + Point{reach - 10, 0};
    Hand::Press(home);
    Hand::MoveTo(outside, 0.05f);
    EXPECT_GT(Distance(Hand::Middle(item), outside), 100);
    Wait(0.8);
    EXPECT_LT(Distance(Hand::Middle(item), outside), 2);
    Hand::MoveTo(inside);
    Wait(0.8);
    EXPECT_LT(Distance(Hand::Middle(item), target), 2);

    Input::AllowSeveralTouches(true);
    Hand::Tap({100, 900}, 1);
    Wait(0.3);
    Hand::Release();
    Wait(0.3);
    EXPECT_LT(Distance(Hand::Middle(item), home), 1);
    EXPECT_EQ(Count(), 0);
}

TEST_F(DragPages, TheQuitPopupStopsTimeAndBackLeavesAtAnyMoment)
{
    Open("Families_1");
    EXPECT_EQ(Seen("PageNumber/Text").Get<Text>()->Written(), "1/5");
    SolvePage();
    CommonGameHandler::instance()->showQuitPopup();
    Wait(4);
    EXPECT_EQ(The<PagedActivity>().pageNum, 1);
    CommonGameHandler::instance()->hideQuitPopup();
    WaitForNextPage();
    SolvePage();
    Tap("Host/Back");
    WaitUntil([] { return !CommonGameHandler::instance(); });
}
