#include "backend/analytics/services.h"
#include "backend/services/metadata_service.h"
#include "backend/services/student_service.h"
#include "content/progress/content_play_progress_handler.h"
#include "content/progress/vain_tries.h"
#include "core/bundles/ab_download_manager.h"
#include "engine/net/http.h"
#include "engine/scene/app.h"
#include "engine/scene/scenes.h"
#include "engine/storage/files.h"
#include "engine/ui/toggle.h"
#include "home/deliverables/assigned_assessments_ui.h"
#include "home/deliverables/deliverable_card.h"
#include "home/deliverables/deliverables_list_adapter.h"
#include "home/games_path/screen_time/game_screen_timer.h"
#include "shell/boot/app_launcher.h"
#include "shell/header/app_header_new.h"
#include "shell/language/localized_text.h"
#include "shell/popups/no_internet_popup.h"
#include "shell/popups/one_button_popup.h"
#include "shell/popups/parental_lock_ui.h"
#include "shell/popups/qirel_utility.h"
#include "shell/popups/qirelora_academy_ad_ui.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/tests/on_screen.h"
#include <fmt/format.h>

using BackendResponse::DeliverableDTO;
using BackendResponse::DeliverableScreenViewType;

// ---- rows ----

/// "H" is a heading, "-" an empty cell.
static std::string RowsOf(std::string_view work, int cellsInRow)
{
    std::vector<DeliverableDTO> list;
    for (const char sign : work) {
        DeliverableDTO& one = list.emplace_back();
        one._contentId = sign;
        if (sign == 'H')
            one._viewType = DeliverableScreenViewType::HEADER_TITLE;
    }
    std::string rows;
    for (const DeliverableDTO& cell : DeliverablesListAdapter::PrepareData(list, cellsInRow))
        rows += cell._viewType == DeliverableScreenViewType::EMPTY ? "-" : cell._contentId;
    return rows;
}

TEST(HomeRows, AHeadingHasARowToItself)
{
    EXPECT_EQ(RowsOf("HABCDHE", 3), "H--ABCD--H--E");
    EXPECT_EQ(RowsOf("ABCHDH", 3), "ABCH--D--H--");
    EXPECT_EQ(RowsOf("HH", 2), "H-H-");
    EXPECT_EQ(RowsOf("AHB", 1), "AHB");
    EXPECT_EQ(RowsOf("", 4), "");
}

// ---- the screen ----

namespace {

class Home : public OnScreen {
protected:
    Home()
    {
        bool isReady = false;
        IMetadataService& metadata = Metadata();
        metadata._initializationEvent.Add(nullptr, [&] { isReady = true; });
        metadata.Initialize(*_client);
        RunUntil([&] { return isReady; });
        metadata._initializationEvent.RemoveAll();
        SignInAs(Yousef); // he may choose assessments, and the school allows the popup about the academy
        Pack("Scenes/DeliverableContentsScene", "[]");
    }
    static constexpr int64_t Maryam = 1001, Yousef = 1031;
    void Open()
    {
        SceneManager::_instance().PushScene(StudentScene());
        Run(0.1f);
        RunUntilAnswered();
        Run(0.1f);
    }
    static Object& At(std::string_view path)
    {
        Object* home = FindObject("Home");
        return *(path.empty() ? home : home->Find(path));
    }
    /// Headings and contents that can be seen, from the top.
    static std::string List()
    {
        std::string list;
        const auto& grid = *At("List").Get<DeliverablesListAdapter>();
        for (int i = 0; i < grid.Count(); ++i)
            if (const Object* row = grid.ShownRow(i)) {
                for (const Text* heading : row->Find("Heading")->GetAllBelow<Text>())
                    list += std::string(heading->Written()) + ": ";
                if (row->Find("Heading")->IsShown())
                    continue;
                for (const DeliverableCard* card : row->GetAllBelow<DeliverableCard>())
                    list += card->Deliverable()._contentId + " ";
            }
        return list;
    }
    /// What the school says next: one content on each tab, or none.
    void Answer(std::string_view open, std::string_view done)
    {
        const auto section = [](std::string_view id) {
            return id.empty() ? ""
                              : fmt::format(R"({{"_title": "Week", "_contents": [{{"_contentId": "{0}",
                "_payload": {{"_deliverableId": "{0}", "_studentId": {1}}}}}]}})",
                                            id, Yousef);
        };
        _door.Say("/deliverables", fmt::format(R"({{"_status": 200, "_statusCode": 200, "_entity": {{
            "_incompleteDeliverables": [{}], "_completedDeliverables": [{}]}}}})",
                                               section(open), section(done)));
    }
    static void TapCard()
    {
        Run(1.1f); // children tap often, so only one tap a second counts
        At("List").GetBelow<DeliverableCard>()->Owner().Get<Button>()->Click();
    }
    static bool IsLoading() { return UIManager::IsShowingUI<LoadingUI>(); }
};

}

TEST_F(Home, ShowsWhatTheSchoolAssigned)
{
    Answer("Lesson_1", "Lesson_2");
    Open();
    EXPECT_FALSE(IsLoading());
    EXPECT_EQ(List(), "Week: Lesson_1 ");
    EXPECT_TRUE(At("TopStars").IsShown());
    EXPECT_TRUE(At("Assessments").IsShown());

    At("Tabs/Done").Get<Toggle>()->Flip();
    EXPECT_EQ(List(), "Week: Lesson_2 ");
    EXPECT_FALSE(At("Assessments").IsShown()) << "none is finished";

    Answer("Lesson_1", "");
    App::SetFocus(false); // the child was in another app
    App::SetFocus(true);
    RunUntilAnswered();
    EXPECT_EQ(List(), "") << "nothing is finished, and the other tab's lessons don't belong here";
    EXPECT_TRUE(At("NothingDone").IsShown());

    Open(); // the child comes back: the same tab
    EXPECT_TRUE(At("Tabs/Done").Get<Toggle>()->Value());
    QirelUtility::_studentForgotten.Raise();
    Open(); // another child
    EXPECT_TRUE(At("Tabs/ToDo").Get<Toggle>()->Value());
}

TEST_F(Home, SaysWhyThereIsNothing)
{
    const struct {
        const char* _answer;
        const char* _heading;
    } rows[] = {
        {R"({ "_status": 200, "_statusCode": 371 })", "KEY_DISABLED_SCHOOL_MSG_HEADING"},
        {R"({ "_status": 200, "_statusCode": 200 })", "KEY_NO_DELIVERABLES_FOUND_HEADING"},
    };
    for (const auto& row : rows) {
        _door.Say("/deliverables", row._answer);
        Open();
        EXPECT_FALSE(IsLoading());
        EXPECT_EQ(At("NoDeliverables/Panel/Heading").Get<Text>()->Written(), Localized(row._heading));
        EXPECT_FALSE(At("Tabs").IsShown());
        EXPECT_FALSE(At("TopStars").IsShown());
    }
}

TEST_F(Home, AFailureCanBeTriedAgain)
{
    Http::PretendOffline = true;
    Open();
    EXPECT_TRUE(UIManager::IsShowingUI<NoInternetPopup>());
    Http::PretendOffline = false;
    _door.Spoil(school::Fault::Nonsense, "/deliverables");
    Tap("Retry");
    RunUntil([] { return UIManager::IsShowingUI<OneButtonPopup>(); });
    Answer("Lesson_1", "Lesson_2");
    Tap("Ok");
    RunUntil([] { return !IsLoading(); });
    EXPECT_EQ(List(), "Week: Lesson_1 ");
}

TEST_F(Home, StarsThatWereEarnedAreSeenWhateverCouldBeHad)
{
    for (const auto& [most, earned, seen] : {std::array{3, 2, 3}, {2, 2, 2}, {5, 2, 2}, {0, 3, 3}, {0, 0, 0}}) {
        _door.Say("/deliverables",
                  fmt::format(R"({{"_statusCode":200,"_entity":{{"_incompleteDeliverables":[{{"_title":"Week",
            "_contents":[{{"_contentId":"Lesson_1","_starsScored":{},"_maxStarsScore":{}}}]}}]}}}})",
                              earned, most));
        Open();
        const Object& stars = *At("List").GetBelow<DeliverableCard>()->Find("Stars");
        int shown = 0, full = 0;
        for (const char* star : {"Star1", "Star2", "Star3"}) {
            shown += stars.Find(star)->IsShown();
            full += stars.Find(star)->IsShown() && stars.Find(star)->Find("Full")->IsShown();
        }
        EXPECT_EQ(shown, seen) << earned << " of " << most;
        EXPECT_EQ(full, earned) << earned << " of " << most;
    }
}

TEST_F(Home, KeepsItsPlaceWhileTheChildIsInALesson)
{
    SignInAs(Maryam); // has more to learn than fits on the screen
    Open();
    auto& grid = *At("List").Get<DeliverablesListAdapter>();
    grid.SetPosition(0.1);
    Run(1);
    const double place = grid.Position();
    const std::string seen = List();
    ASSERT_NE(seen.find("Lesson_14"), std::string::npos);
    Scenes::Load("DeliverableContentsScene");
    Run(0.1f);
    Open();
    EXPECT_EQ(List(), seen);
    EXPECT_NEAR(At("List").Get<DeliverablesListAdapter>()->Position(), place, 0.01);
}

TEST_F(Home, AssessmentsToChooseFromAreTurnedOverOneByOne)
{
    Open();
    auto& choice = *At("").GetBelow<AssignedAssessmentsUI>(Hidden::Too);
    BackendResponse::ABAssessment found;
    for (const char* title : {"a", "b", "done"}) {
        found._assessments.emplace_back()._title = title;
        found._assessments.back()._assignmentStatus = title == std::string("done") ? "FINISHED" : "ASSIGNED";
    }
    choice.OnDataResolved(found);
    choice.ShowIncompletSection();
    const auto turn = [&](int direction) {
        choice.MoveToAssessment(direction);
        return choice.Find<Text>("Title")->GetText();
    };
    EXPECT_EQ(turn(-1) + turn(1) + turn(1) + turn(-1), "abba");
    choice.ShowCompleteSection();
    EXPECT_EQ(turn(1), "done");
    EXPECT_FALSE(choice.Find("Start")->IsShown());
}

TEST_F(Home, TellsOfTheAcademyOnceAndOnlyHere)
{
    auto& hours = Make("Hours", nullptr).Add<GameScreenTimer>();
    hours.Owner().SurviveScenes();
    const auto shows = [] { return UIManager::IsShowingUI<QireloraAcademyAdUI>(); };
    const auto open = [this] {
        SceneManager::_instance().PushScene(StudentScene());
        Run(0.02f);
        RunUntilAnswered();
    };
    open();
    RunUntil([] { return Http::UnderWay() > 0; });                               // it asks the school about the offer
    SceneManager::_instance().PushScene(NormalDeliverableContentsScene({}, {})); // the child taps a lesson meanwhile
    RunUntilAnswered();
    EXPECT_FALSE(shows());
    open();
    RunUntil(shows);
    UIManager::GetUI<QireloraAcademyAdUI>()->CloseAd();
    open();
    Run(3);
    EXPECT_FALSE(shows());
    AppLauncher::didShowQireloraAd = false;
    hours.Destroy();
}

TEST_F(Home, BooksHaveAPathOfTheirOwn)
{
    Pack("Scenes/GRContentsScene", "[]");
    Answer("GRBook_1", "Lesson_2");
    Open();
    TapCard();
    RunUntil([] { return SceneManager::_instance().Peek()->_sceneName == "GRContentsScene"; });
}

TEST_F(Home, AGrownUpPrintsTheWorksheet)
{
    Answer("Worksheet_1", "Lesson_2");
    Open();
    TapCard();
    RunUntil([] { return UIManager::IsShowingUI<ParentalLockUI>(); });
    EXPECT_EQ(_school.KeptOf(Yousef)._tasks.Find("Worksheet_1"), nullptr);
    UIManager::GetUI<ParentalLockUI>()->_successAction();
    RunUntilAnswered();
    EXPECT_FALSE(UIManager::IsShowingUI<ParentalLockUI>());
    ASSERT_TRUE(_school.KeptOf(Yousef)._tasks.Find("Worksheet_1"));
    EXPECT_EQ(_school.KeptOf(Yousef)._tasks.Find("Worksheet_1")->_status, BackendResponse::DeliverableStatus::FINISHED);
}

/// In the data file of the home screen, the list can also be a WorksheetDeliverablesListAdapter or a
/// NormalDeliverablesListAdapter.
TEST_F(Home, AListOfWorksheetsReportsNothingAndAPlainOneOpensLessons)
{
    std::string home;
    ASSERT_TRUE(Files::Read("packed:/Scenes/DeliverablesScene.json", home));
    const size_t list = home.find("\"DeliverablesListAdapter\"") + 1;
    Pack("Scenes/DeliverablesScene", std::string(home).insert(list, "Worksheet"));
    Answer("Worksheet_1", "Lesson_2");
    Open();
    TapCard();
    RunUntil([] { return UIManager::IsShowingUI<ParentalLockUI>(); });
    UIManager::GetUI<ParentalLockUI>()->_successAction();
    RunUntilAnswered();
    EXPECT_EQ(_school.KeptOf(Yousef)._tasks.Find("Worksheet_1"), nullptr);

    Pack("Scenes/DeliverablesScene", std::string(home).insert(list, "Normal"));
    Answer("Lesson_1", "Lesson_2");
    Open();
    TapCard();
    RunUntil([] { return SceneManager::_instance().Peek()->_sceneName == "DeliverableContentsScene"; });
    EXPECT_EQ(SceneManager::_instance().Peek<NormalDeliverableContentsScene>()._contentPlayInfo.type,
              "Lesson Activity");
    ForgetPacked();
}

TEST_F(Home, ContentThatIsNotOnTheDeviceIsFetchedFirst)
{
    auto& bundles = Make("Bundles", nullptr).Add<ABDownloadManager>();
    bundles.Owner().SurviveScenes();
    EXPECT_EQ(Services::DownloadService(), &bundles);
    const std::string emptyArchive = "PK\5\6" + std::string(18, '\0');
    Files::Write(_school.UploadFolder() + "/bucket/bundles/Android/GPCF10", emptyArchive);
    Answer("GPCF10", "Lesson_2");
    Open();
    const Object& cover = *At("List").GetBelow<DeliverableCard>()->Find("Cover");
    EXPECT_TRUE(cover.IsShown());
    TapCard();
    RunUntil([&] { return !cover.IsShown(); });
    EXPECT_FALSE(ContentPlayProgressHandler::IsPlaying()) << "it plays at the next tap";
    bundles.Destroy();
    Run(0.1f);
}

TEST_F(Home, CallsToWhatCanBeDoneAsLongAsThereIsAny)
{
    SignInAs(Maryam);
    Open();
    std::vector<std::string> called;
    const auto look = [&called] {
        for (const DeliverableCard* card : At("List").GetAllBelow<DeliverableCard>())
            if (card->Find("Next")->IsShown())
                called.push_back(card->Deliverable()._id);
    };
    look();
    ASSERT_EQ(called.size(), 1u);
    VainTries(called[0]).Add();
    look();
    ASSERT_EQ(called.size(), 2u);
    EXPECT_NE(called[0], called[1]);

    Answer("Lesson_1", "");
    Open();
    VainTries("").Add();
    look();
    EXPECT_EQ(called.size(), 3u) << "it may have been mended";
    EXPECT_FALSE(At("NothingCalls").IsShown());

    Answer("Worksheet_1", "");
    Open();
    EXPECT_TRUE(At("NothingCalls").IsShown()) << "it is for grown-ups";
}

TEST_F(Home, ATapOpensTheLesson)
{
    Answer("Lesson_1", "Lesson_2");
    Open();
    Http::PretendOffline = true;
    TapCard();
    RunUntil([] { return UIManager::IsShowingUI<NoInternetPopup>(); });
    Http::PretendOffline = false;
    TapCard();
    RunUntil([] { return SceneManager::_instance().Peek()->_sceneName == "DeliverableContentsScene"; });
    EXPECT_EQ(SceneManager::_instance().Peek<NormalDeliverableContentsScene>()._deliverableDto._contentId, "Lesson_1");
}
