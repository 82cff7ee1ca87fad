#include "backend/requests/dispatch.h"
#include "backend/tests/patience.h"
#include "content/play/item_done.h"
#include "content/play/trouble.h"
#include "content/tests/playing.h"
#include "engine/motion/tween.h"
#include "engine/net/http.h"
#include "shell/popups/no_internet_popup.h"
#include "shell/popups/one_button_popup.h"
#include "shell/screens/scene_manager.h"

using Http = engine::Http;

namespace {

/// Can throw in each of the ways in which a component's code runs.
class Clumsy final : public Component {
public:
    static void Fail() { throw std::runtime_error("something is missing"); }
    Routine FailInRoutine()
    {
        co_await NextFrame();
        Fail();
    }
    bool _failsInFrame = false;

private:
    void OnFrame() override
    {
        if (std::exchange(_failsInFrame, false))
            Fail();
    }
    DESCRIBE(Clumsy, Component)
};
COMPONENT(Clumsy);

}

TEST_F(Playing, ALessonItemIsPlayedAndTheSchoolKnows)
{
    Begin(Handler::GetHandler(Lesson(), Item(), {}));
    EXPECT_EQ(Scenes::Current(), "TemplateScene");
    EXPECT_EQ(_task->_metadata._id, "LetterSelection_1");
    EXPECT_FALSE(_task->_isCompletedBefore);
    RunUntilAnswered();
    EXPECT_EQ(Kept()._status, Status::STARTED);

    const auto first = *_task;
    Handler::GetHandler(Lesson(), Item("MCQ_1"), {}).Play();
    Run(0.1f);
    EXPECT_EQ(_task->_metadata._id, first._metadata._id) << "one content at a time";

    End(GameplayProgress::Complete);
    EXPECT_EQ(Scenes::Current(), "TemplateScene") << "it stays until the school has answered";
    EXPECT_TRUE(UIManager::IsShowingUI<LoadingUI>());
    RunUntilIn("DeliverableContentsScene");
    EXPECT_EQ(Kept()._contents.Find("LetterSelection_1")->_status, ContentProgress::COMPLETED);

    first._progressListener(first._metadata, GameplayProgress::Complete, 3, nullptr);
    Run(0.1f);
    EXPECT_EQ(Scenes::Current(), "DeliverableContentsScene") << "a second outcome is heard by nobody";
}

TEST_F(Playing, AnItemThatFollowsALessonIsReportedWithoutNamingTheLesson)
{
    constexpr int64_t Salma = 1051;
    SignInAs(Salma);
    BackendResponse::DeliverableContent item = Item("MemoryPun_1");
    item._type = ContentType::EnE;
    Begin(Handler::GetHandler(Lesson(Status::STARTED), item, {}));
    End(GameplayProgress::Complete);
    RunUntilIn("DeliverableContentsScene");
    const school::Kept kept = _school.KeptOf(Salma);
    ASSERT_TRUE(kept._tasks.Has("Lesson_3")) << "the one that holds it";
    EXPECT_EQ(kept._tasks.Find("Lesson_3")->_enrichment.Find("MemoryPun_1")->_status, ContentProgress::COMPLETED);
}

TEST_F(Playing, ABooksItemTellsHowLongItTookUnlessTheBookWasDone)
{
    for (const auto& [status, reported] : {std::pair(Status::ASSIGNED, "STARTED;item after a while;"),
                                           {Status::STARTED, "item after a while;"},
                                           {Status::FINISHED, ""}}) {
        _reported.clear();
        Begin(Handler::GetGRHandler(Lesson(status), Item(), {}));
        Run(3);
        End(GameplayProgress::Complete);
        RunUntilIn("DeliverableContentsScene");
        EXPECT_EQ(_reported, reported);
    }
}

TEST_F(Playing, AChildWhoQuitsGoesBackAtOnceAndCanTryAgain)
{
    for (int round = 0; round < 2; ++round) {
        Begin(Handler::GetHandler(Lesson(Status::STARTED), Item(), {}));
        End(GameplayProgress::Quit);
        Run(0.02f);
        EXPECT_EQ(Scenes::Current(), "DeliverableContentsScene");
    }
    RunUntilAnswered();
    EXPECT_TRUE(Kept()._contents.IsEmpty());
}

TEST_F(Playing, AnItemThatWasTriedInVainHoldsNobodyUp)
{
    const auto fail = [] {
        Event<> tapped;
        tapped.Add(nullptr, [] { throw std::runtime_error("its author has left something out"); });
        tapped.Raise();
    };
    const Action tell = [] { ContentPlayer::GiveUp(nullptr); };
    const auto wait = [](float seconds) {
        ContentPlayer::ItemIsAwaited.Raise(true);
        Run(seconds);
    };
    const auto giveUpWaiting = [] {
        ContentPlayer::AskAgain([] {}, [] {});
        UIManager::GetUI<NoInternetPopup>()->Leave();
    };
    const struct {
        const char* _what;
        Action _happens;
        int _triesUntilTheNextOpens; // 0: never
    } cases[] = {
        {"nothing: the child just leaves", [] {}, 0},
        {"its drawing was saved", [] { QirelUtility::ShowOneButtonPopup("KEY_IMAGE_SAVED"); }, 0},
        {"the files took a while", [&] { wait(9), ContentPlayer::ItemIsAwaited.Raise(false); }, 0},
        {"the child doesn't even wait for them", [&] { wait(0.5f); }, 0},
        {"a fault", fail, 1},
        {"the child was told so", tell, 1},
        {"it went the next time, and the child just leaves", [&] { tell(), ContentPlayer::TroubleIsOver.Raise(); }, 0},
        {"a gateway had no time for a file", [] { ContentPlayer::GiveUp(nullptr, ErrorTemporary); }, 2},
        {"the files never come", [&] { wait(9); }, 2},
        {"they never come, and the child has little patience", [&] { wait(4.5f); }, 3},
        {"its server doesn't answer", giveUpWaiting, 2},
        {"it may be left before it is done", [] { ContentPlayer::ItemCantBeDone.Raise(false); }, 2},
        {"it is never done", [] { ContentPlayer::ItemCantBeDone.Raise(true); }, 1},
        {"without internet nothing is known",
         [&] {
             tell();
             Http::PretendOffline = true;
         },
         0},
        {"the child is led away by what plays",
         [&] {
             tell();
             SceneManager::_instance().PushScene(StudentScene());
         },
         1},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c._what);
        const auto item = Item("MCQ_1");
        const auto isBehind = [&] { return VainTries(Lesson()._id, item._contentId).AreEnough(); };
        for (int tries = 1; tries <= 3; ++tries) {
            Begin(Handler::GetHandler(Lesson(Status::STARTED), item, {}));
            c._happens();
            End(GameplayProgress::Quit);
            Run(0.1f);
            Http::PretendOffline = false;
            UIManager::DestroyAllUIs();
            RunUntilAnswered();
            EXPECT_EQ(isBehind(), c._triesUntilTheNextOpens && tries >= c._triesUntilTheNextOpens) << tries;
        }
        EXPECT_FALSE(Kept()._contents.Has(item._contentId));
        SignInAs(1051);
        EXPECT_FALSE(isBehind()) << "another child tries it itself";
        SignInAs(Maryam);

        Begin(Handler::GetHandler(Lesson(Status::STARTED), item, {})); // it works now
        End(GameplayProgress::Complete);
        Run(1);
        EXPECT_FALSE(isBehind());
        EXPECT_TRUE(Kept()._contents.Has(item._contentId));
        _school.Keep(Maryam, {});
    }
    Begin(Handler::GetHandler(Lesson(Status::STARTED), {})); // work that consists of a single content
    tell();
    End(GameplayProgress::Quit);
    RunUntil([] { return VainTries(Lesson()._id).AreEnough(); });
    _errorsExpected += 3;
}

/// Errors in objects that are older than the item don't count as failed tries, because the item hasn't caused them.
TEST_F(Playing, OnlyAnErrorInTheItemItselfOpensTheNextOne)
{
    const struct {
        const char* _way;
        void (*_fail)(Clumsy& whose, Clumsy& other);
    } cases[] = {
        {"each frame", [](Clumsy& whose, Clumsy&) { whose._failsInFrame = true; }},
        {"a routine", [](Clumsy& whose, Clumsy&) { whose.Start(whose.FailInRoutine()); }},
        {"a delay", [](Clumsy& whose, Clumsy&) { whose.After(0, &Clumsy::Fail); }},
        {"a tween", [](Clumsy& whose, Clumsy&) { Tween::MoveX(whose.Owner(), 1, 0).Then(&Clumsy::Fail); }},
        {"a listener of an event that the other raises",
         [](Clumsy& whose, Clumsy& other) {
             const auto told = std::make_shared<Event<>>();
             told->Add(&whose, &Clumsy::Fail);
             other.After(0, [told] { told->Raise(); });
         }},
        {"a callback that the other has fetched something for",
         [](Clumsy& whose, Clumsy& other) { other.After(0, While(&whose, &Clumsy::Fail)); }},
    };
    const auto made = [](const char* name) -> Clumsy& {
        Object& object = Make(name, nullptr);
        object.SurviveScenes();
        return object.Add<Clumsy>();
    };
    for (const auto& c : cases)
        for (const std::string whose : {"App", "Activity", "Popup"}) {
            SCOPED_TRACE(whose + ", " + c._way);
            Clumsy& app = made("App");
            Begin(Handler::GetHandler(Lesson(Status::STARTED), Item("MCQ_1"), {}));
            Clumsy &item = FindObject("Activity")->Add<Clumsy>(), &popup = made("Popup");
            whose == "App" ? c._fail(app, item) : c._fail(whose == "Popup" ? popup : item, app);
            Run(0.1f);
            ++_errorsExpected;
            End(GameplayProgress::Quit);
            Run(0.1f);
            RunUntilAnswered();
            VainTries tries(Lesson()._id, Item("MCQ_1")._contentId);
            EXPECT_EQ(tries.AreEnough(), whose != "App");
            tries.Forget();
            app.Destroy();
            popup.Destroy();
        }
}

TEST_F(Playing, WithoutInternetTheSamePostIsRepeated)
{
    Begin(Handler::GetHandler(Lesson(Status::STARTED), Item(), {}));
    Http::PretendOffline = true;
    End(GameplayProgress::Complete);
    for (int attempt = 0; attempt < 2; ++attempt) {
        RunUntil([] { return UIManager::IsShowingUI<NoInternetPopup>(); });
        EXPECT_EQ(Scenes::Current(), "TemplateScene");
        Http::PretendOffline = attempt == 0;
        Tap("Retry");
        RunUntilAnswered();
        Run(0.5f);
    }
    RunUntilIn("DeliverableContentsScene");
    EXPECT_TRUE(Kept()._contents.Has("LetterSelection_1"));
}

/// The school adds the seconds up. If only its answer was lost, it has counted them already.
TEST_F(Playing, SecondsOfWorkThatIsLeftCountOnce)
{
    int64_t before = 0;
    for (const bool isOffline : {false, true}) {
        Begin(Handler::GetHandler(Lesson(Status::STARTED), {}));
        Run(3);
        if (!isOffline)
            _door.Spoil(school::Fault::Lost, "student/deliverable");
        Http::PretendOffline = isOffline;
        End(GameplayProgress::Quit);
        RunUntil([] { return UIManager::IsShowingUI<NoInternetPopup>(); });
        Http::PretendOffline = false;
        Run(0.5f);
        Tap("Retry");
        RunUntilIn("DeliverableContentsScene");
        EXPECT_GE(Kept()._seconds, before + 2) << isOffline;
        EXPECT_LE(Kept()._seconds, before + 4) << isOffline;
        before = Kept()._seconds;
    }
}

/// A link signs another child in while the popup waits for the internet.
TEST_F(Playing, AResultOutlivesItsChildsSession)
{
    Begin(Handler::GetHandler(Lesson(Status::STARTED), Item(), {}));
    Http::PretendOffline = true;
    End(GameplayProgress::Complete);
    RunUntil([] { return UIManager::IsShowingUI<NoInternetPopup>(); });
    Http::PretendOffline = false;
    School().GetRewards();
    RunUntilAnswered();
    EXPECT_TRUE(Kept()._contents.IsEmpty()) << "it is the child who says \"again\"";

    QirelUtility::ForgetStudent();
    SignInAs(1051);
    SceneManager::_instance().PushScene(StudentScene());
    Run(0.1f);
    School().GetRewards();
    RunUntilAnswered();
    EXPECT_TRUE(Kept()._contents.Has("LetterSelection_1"));
}

/// Praise takes a moment, in which a message or a link can lead the child away.
TEST_F(Playing, AFinishedItemCountsWhateverHappensDuringThePraise)
{
    for (const auto& [id, leaveBy] : {std::pair<std::string, Action>("LetterSelection_1", &QirelUtility::ForgetStudent),
                                      {"MCQ_1", [] { SceneManager::_instance().PushScene(StudentScene()); }}}) {
        SCOPED_TRACE(id);
        Begin(Handler::GetHandler(Lesson(Status::STARTED), Item(id), {}));
        RunUntilAnswered();
        ContentPlayer::ItemDone.Raise();
        EXPECT_FALSE(Kept()._contents.Has(id)) << "the outcome tells it";
        leaveBy();
        Run(0.1f);
        SignInAs(1051);
        School().GetRewards();
        RunUntilAnswered();
        EXPECT_TRUE(Kept()._contents.Has(id));
        SignInAs(1001);
    }
    Begin(Handler::GetHandler(Lesson(Status::STARTED), {}));
    ContentPlayer::ItemDone.Raise();
    const int before = School()._latestPost;
    QirelUtility::LeaveEverything();
    Run(0.02f);
    EXPECT_EQ(School()._latestPost, before) << "\"begun\" mustn't come after \"done\"";
    School().GetRewards();
    RunUntilAnswered();
    EXPECT_EQ(Kept()._status, Status::FINISHED);
}

TEST_F(Playing, ASilentSchoolHoldsNobodyUpForLong)
{
    Begin(Handler::GetHandler(Lesson(Status::STARTED), Item(), {}));
    RunUntilAnswered();
    _door.Spoil(school::Fault::Silent, "lesson-content");
    Patience = std::chrono::milliseconds(1);
    End(GameplayProgress::Complete);
    Run(3);
    EXPECT_EQ(Scenes::Current(), "TemplateScene");
    Run(5);
    EXPECT_EQ(Scenes::Current(), "DeliverableContentsScene");
    Patience = UsualPatience;
    EXPECT_EQ(Backend::Client()._outbox.Bodies("lesson-content").size(), 1u);
    _door.Close(); // otherwise the end of the test would wait for the unanswered request
}

/// What the school may answer to a finished item.
TEST_F(Playing, EveryAnswerLeadsBack)
{
    const std::pair<int, const char*> cases[] = {
        {222, ""},
        {315, "KEY_LESSON_UNASSIGNED"},
        {364, "KEY_LESSON_UNASSIGNED"},
        {400, "KEY_DATA_ISSUE"},
        {0, "KEY_API_ISSUE"},
    };
    for (const auto& [code, message] : cases) {
        SCOPED_TRACE(code);
        Begin(Handler::GetHandler(Lesson(Status::STARTED), Item(), {}));
        _door.Say("lesson-content", code ? "{\"_statusCode\":" + std::to_string(code) + "}" : "<html>");
        End(GameplayProgress::Complete);
        if (*message) {
            EXPECT_EQ(Message(), message);
            EXPECT_EQ(Scenes::Current(), "TemplateScene");
            PressOk();
        }
        RunUntilIn("DeliverableContentsScene");
    }
}

/// The "started" report may be answered after the "finished" one was sent: each waits for its own.
TEST_F(Playing, ADeliverableWaitsForItsOwnAnswer)
{
    Begin(Handler::GetHandler(Lesson(), {}));
    RunUntilAnswered();

    auto& student = School();
    End(GameplayProgress::Complete);
    const int own = student._latestPost;
    student._answeredPost = own - 1;
    student._deliverablePostEvent.Raise(true, nullptr, DeliverableResponseType::NA, ErrorType::None);
    World::Frame(1 / 60.0);
    EXPECT_TRUE(Scenes::Current() == "TemplateScene" || student._answeredPost == own);
    RunUntilIn("DeliverableContentsScene");
    EXPECT_EQ(Kept()._status, Status::FINISHED);
}

TEST_F(Playing, AChildWhoDoesntWaitForTheInternetLosesNothing)
{
    for (const auto& [progress, kept] :
         {std::pair{GameplayProgress::Quit, Status::STARTED}, {GameplayProgress::Complete, Status::FINISHED}}) {
        Begin(Handler::GetHandler(Lesson(), {}));
        RunUntilAnswered();
        Http::PretendOffline = true;
        End(progress);
        RunUntil([] { return UIManager::IsShowingUI<NoInternetPopup>(); });
        UIManager::GetUI<NoInternetPopup>()->HearBack();
        Run(0.5f);
        EXPECT_FALSE(UIManager::IsShowingUI<NoInternetPopup>());
        Http::PretendOffline = false;
        RunUntilIn("DeliverableContentsScene");
        School().GetRewards();
        RunUntilAnswered();
        EXPECT_EQ(Kept()._status, kept);
    }
}

TEST_F(Playing, AMessageSaysThatAnItemCantBePlayedAndLeadsBack)
{
    ContentMetadata daily("Daily_1", ContentType::Daily, ""),
        lost("Lost", ContentType::Common_Practise, "bundles/lost");
    const struct {
        const char* name;
        Function<Handler&()> handler;
        const char* message;
        const char* leadsTo;
        bool opens = true;
    } cases[] = {
        {"unknown item", []() -> Handler& { return Handler::GetHandler(Lesson(), Item("Unheard_1"), {}); },
         "KEY_SOMETHING_WRONG", "DeliverablesScene"},
        {"no engine", [&]() -> Handler& { return Handler::GetHandler(daily, {}); }, "KEY_DATA_ISSUE",
         "FreeplayCategories"},
        {"no bundle", [&]() -> Handler& { return Handler::GetHandler(lost, {}); }, "KEY_DATA_ISSUE",
         "FreeplayCategories"},
        {"no bundle for a game", [&]() -> Handler& { return Handler::GetHandler(lost, {}, GamePlayParams()); },
         "KEY_SOMETHING_WRONG", "DeliverableContentsScene"},
        {"broken activity", []() -> Handler& { return Handler::GetHandler(Lesson(), Item(), {}); },
         "KEY_SOMETHING_WRONG", "DeliverablesScene", false},
        {"video without an engine", []() -> Handler& { return Handler::GetHandler(Lesson(), Item("Video_1"), {}); },
         "KEY_SOMETHING_WRONG", "DeliverablesScene"},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        SceneManager::_instance().PushScene(StudentScene());
        SceneManager::_instance().PushScene(NormalDeliverableContentsScene(Lesson(), {}));
        Run(0.02f);
        _opens = c.opens;
        c.handler().Play();
        EXPECT_EQ(Message(), c.message);
        EXPECT_FALSE(Handler::IsPlaying());
        PressOk();
        RunUntilIn(c.leadsTo);
        EXPECT_EQ(Count<OneButtonPopup>(), 0u);
    }
    _opens = true;
    Begin(Handler::GetHandler(Lesson(), Item(), {}));
    _errorsExpected += 4;
}

TEST_F(Playing, AChildWhoIsLedElsewhereMayPlayAgain)
{
    Begin(Handler::GetHandler(Lesson(Status::STARTED), Item(), {}));
    const auto left = *_task;
    SceneManager::_instance().PushScene(StudentScene()); // a message from the school was tapped
    Run(0.02f);
    EXPECT_FALSE(Handler::IsPlaying());
    left._progressListener(left._metadata, GameplayProgress::Complete, 0, nullptr);
    Run(0.02f);
    EXPECT_EQ(Scenes::Current(), "DeliverablesScene");
    Begin(Handler::GetHandler(Lesson(Status::STARTED), Item(), {}));
    EXPECT_EQ(Scenes::Current(), "TemplateScene");
}

TEST_F(Playing, AChildWhoIsCalledAwayByALinkHasQuit)
{
    for (const bool isLink : {false, true}) {
        Begin(Handler::GetHandler(Lesson(Status::STARTED), {}));
        const int before = School()._latestPost;
        if (isLink)
            QirelUtility::LeaveEverything();
        else
            SceneManager::_instance().PushScene(StudentScene()); // by a popup of the activity itself
        Run(0.02f);
        EXPECT_EQ(School()._latestPost - before, isLink ? 1 : 0);
        EXPECT_FALSE(Handler::IsPlaying());
        RunUntilAnswered();
        EXPECT_EQ(Kept()._status, isLink ? Status::STARTED : Status::ASSIGNED);
    }
}

using ListeningOnItsOwn = Playing;

TEST_F(ListeningOnItsOwn, EndsInTheTesterOrAfterAFailureInTheLibrary)
{
    Pack("Scenes/ContentTester", "[]");
    const ContentMetadata& story = *Metadata().GetContentMetadata("ListeningTemplate_1");
    Begin(Handler::GetListeningTemplateHandler(story));
    End(GameplayProgress::Complete);
    RunUntilIn("ContentTester");

    _opens = false;
    Handler::GetListeningTemplateHandler(story).Play();
    EXPECT_EQ(Message(), "KEY_SOMETHING_WRONG");
    PressOk();
    RunUntilIn("FreeplayCategories");
    ++_errorsExpected;
}
