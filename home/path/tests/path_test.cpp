#include "backend/student/student_service_impl.h"
#include "content/tests/playing.h"
#include "engine/net/http.h"
#include "engine/storage/files.h"
#include "engine/ui/canvas.h"
#include "home/games_path/screen_time/game_screen_timer.h"
#include "home/path/base_deliverable_contents.h"
#include "home/path/qirel_character.h"
#include "shell/language/localized_text.h"
#include "shell/popups/no_internet_popup.h"
#include <filesystem>

using BackendResponse::DeliverableContent;
using BackendResponse::DeliverableEntity;
using BackendResponse::DeliverableStatus;

namespace {

/// Gives the contents that the test names, and notes which books are finished.
class PathsService final : public StudentServiceImpl {
public:
    static inline int _asked, _finished;

    void GetNormalDeliverableContents(int64_t, const BackendResponse::DeliverableDTO&) override { ++_asked; }
    void GetGRDeliverableContents(int64_t, const BackendResponse::DeliverableDTO&) override { ++_asked; }
    void PutGuidedReadingDeliverableStatus(DeliverableStatus status, const OpaqueJson&) override
    {
        _finished += status == DeliverableStatus::FINISHED;
    }
};

void UseRealScene(const std::string& name)
{
    std::string file;
    ASSERT_TRUE(Files::Read(std::filesystem::absolute(AssetPath("Scenes/" + name + ".json")).string(), file));
    Pack("Scenes/" + name, file);
}

/// The paths of lessons and books with all that may lie on them.
class Paths : public AtHome {
protected:
    Paths() : AtHome([]() -> std::shared_ptr<IStudentService> { return std::make_shared<PathsService>(); })
    {
        PathsService::_asked = PathsService::_finished = 0;
        UseRealScene("DeliverableContentsScene");
        UseRealScene("GRContentsScene");
    }
    void OpenLesson() { Open(NormalDeliverableContentsScene(Lesson(), {})); }
    void OpenBook(Status status = Status::STARTED) { Open(GRDeliverableContentsScene(Lesson(status), {})); }

    /// `contents` has two characters for each content. The first is the kind: a for an activity, T for a test, e for
    /// enrichment, g for a game. The second is the status: + for done, . for not done, a space if the school sends
    /// none.
    static void Answer(std::string_view contents, std::optional<ContentProgress> enrichment = {},
                       std::optional<ContentProgress> test = {})
    {
        DeliverableEntity lesson;
        for (size_t i = 0; i < contents.size(); i += 2) {
            DeliverableContent& content = lesson._deliverableContents.emplace_back();
            const char kind = contents[i], status = contents[i + 1];
            content._type = kind == 'T'   ? ContentType::Assessment
                            : kind == 'e' ? ContentType::EnE
                            : kind == 'g' ? ContentType::WordsGames
                                          : ContentType::MCQ;
            if (status != ' ')
                content._status = status == '+' ? ContentProgress::COMPLETED : ContentProgress::PENDING;
        }
        lesson._deliverableAssociatedEne.emplace();
        lesson._deliverableAssociatedEne->_eneStatus = enrichment;
        lesson._deliverableAssociatedEne->_assessmentStatus = test;
        School()._lessonsReceiveEvent.Raise(true, &lesson, ErrorType::None, 200);
    }

    /// Each card: Done, Next or -; with ! if it can't be tapped.
    static std::string Cards()
    {
        std::string cards;
        for (int i = 0; const Object* card = FindObject("Content " + std::to_string(i)); ++i) {
            cards += card->Find("Done")->IsShown() ? 'D' : card->Find("Next")->IsShown() ? 'N' : '-';
            if (!card->Find<Button>("Disc")->IsUsable())
                cards += '!';
        }
        return cards;
    }

private:
    template <class Loader>
    void Open(Loader scene)
    {
        SceneManager::_instance().PushScene(std::move(scene));
        Run(0.1f);
    }
};

}

TEST_F(Paths, OnlyWhatIsDoneOrNextCanBePlayed)
{
    const struct {
        const char* _contents;
        const char* _cards;
        std::optional<ContentProgress> _enrichment, _test;
    } cases[] = {
        {"a.", "N", {}, {}},
        {"a+a+a.a.", "DDN-!", {}, {}},
        {"a+a a.", "DN-!", {}, {}}, // some schools say nothing of what is open
        {"a+g g ", "DN-", {}, {}},  // games open together
        {"a.g g ", "N-!-!", {}, {}},
        {"g ", "N", {}, {}},
        {"a+a+e.", "DD!N", {}, {}}, // the enrichment comes before repeating
        {"a+a+e.", "DDN", ContentProgress::COMPLETED, {}},
        {"T+e.", "D!N", {}, {}},
        {"T+e.", "DN", {}, ContentProgress::COMPLETED},
    };
    for (const auto& c : cases) {
        OpenLesson();
        Answer(c._contents, c._enrichment, c._test);
        EXPECT_EQ(Cards(), c._cards) << c._contents;
        EXPECT_FALSE(UIManager::IsShowingUI<LoadingUI>());
    }
}

TEST_F(Paths, AnItemThatCantBeDoneOpensTheNextOne)
{
    const auto tryInVain = [](const char* id) {
        DeliverableContent item;
        item._contentId = id;
        item._status = ContentProgress::PENDING;
        ContentPlayProgressHandler::GetHandler(Lesson(), item, {}).Play();
        Run(0.5f);
    };
    const auto open = [this] {
        OpenLesson();
        DeliverableEntity lesson;
        for (const char* id : {"unknown-1", "unknown-2", "unknown-3", "unknown-4"}) {
            DeliverableContent& item = lesson._deliverableContents.emplace_back();
            item._contentId = id;
            item._status = ContentProgress::PENDING;
            item._type = ContentType::MCQ;
        }
        School()._lessonsReceiveEvent.Raise(true, &lesson, ErrorType::None, 200);
        return Cards();
    };
    EXPECT_EQ(open(), "N-!-!-!");
    Http::PretendOffline = true;
    tryInVain("unknown-1");
    EXPECT_EQ(open(), "N-!-!-!") << "perhaps only the network is missing";
    Http::PretendOffline = false;
    tryInVain("unknown-1");
    EXPECT_EQ(open(), "-N-!-!") << "it can be tried again, and the next one calls";
    tryInVain("unknown-2");
    EXPECT_EQ(open(), "--N-!");
    const VainTries whole(Lesson()._id);
    EXPECT_FALSE(whole.AreEnough());
    tryInVain("unknown-3");
    tryInVain("unknown-4");
    EXPECT_EQ(open(), "NNNN") << "nothing else is left, and they may have been mended";
    EXPECT_TRUE(whole.AreEnough()) << "the home calls to other work";
}

TEST_F(Paths, EnrichmentByTheChildsFirstScoreThenGamesFollow)
{
    DeliverableEntity lesson;
    lesson._deliverableContents.emplace_back()._contentId = "MCQ_1";
    lesson._deliverableAssociatedGames = {{1, "Game_1"}, {2, "Game_2"}};
    auto& enrichment = lesson._deliverableAssociatedEne.emplace();
    enrichment._available = true;
    enrichment._levels = {{1, "Easy", 0, 50, {{"Easy_1"}, {"Easy_2"}}}, {2, "Hard", 50, 101, {{"Hard_1"}}}};
    for (const int score : {70, 20}) { // only the first score counts
        enrichment._assessmentScore = score;
        OpenLesson();
        School()._lessonsReceiveEvent.Raise(true, &lesson, ErrorType::None, 200);
        std::string ids;
        for (const DeliverableContent& content : BaseDeliverableContents::DeliverableEntity->_deliverableContents)
            ids += content._contentId + " ";
        EXPECT_EQ(ids, "MCQ_1 Hard_1 Game_1 Game_2 ");
    }
}

TEST_F(Paths, AGameCallsOnlyAChildWhoMayStillPlay)
{
    DeliverableEntity lesson;
    lesson._deliverableContents.emplace_back()._status = ContentProgress::COMPLETED;
    lesson._deliverableAssociatedGames = {{1, "Game_1"}};
    auto& timer = Make("Timer", nullptr).Add<GameScreenTimer>();
    for (const auto& [minutes, cards] : {std::pair(1, "DN"), {0, "D-"}}) {
        GameScreenTimer::_fetchGameScreenData.Raise({minutes, {}});
        OpenLesson();
        School()._lessonsReceiveEvent.Raise(true, &lesson, ErrorType::None, 200);
        EXPECT_EQ(Cards(), cards);
        EXPECT_EQ(FindObject("Back")->Find("Ring")->IsShown(), minutes == 0) << "the way back calls";
    }
    const double today = Time::Utc();
    Time::SetUtc(today + 24 * 60 * 60);
    EXPECT_FALSE(GameScreenTimer::IsTimeUp()) << "the tablet slept on the path";
    Time::SetUtc(today);
    timer.Owner().Destroy();
}

TEST_F(Paths, ABookWithNothingLeftIsReportedFinished)
{
    const struct {
        const char* _contents;
        Status _status;
        int _finished;
    } cases[] = {
        {"a+a+", Status::STARTED, 1},   {"a+a+g ", Status::STARTED, 1}, {"a+a ", Status::STARTED, 0},
        {"a+a+", Status::PRACTICAL, 0}, {"a+a+", Status::FINISHED, 0},  {"", Status::STARTED, 0},
    };
    for (const auto& c : cases) {
        PathsService::_finished = 0;
        OpenBook(c._status);
        Answer(c._contents);
        EXPECT_EQ(PathsService::_finished, c._finished) << c._contents;
    }
}

TEST_F(Paths, AFinishedBookIsReadFreelyWhileItIsAssignedAgain)
{
    OpenBook(Status::FINISHED);
    Answer("a.a."); // the school's answer is about a repetition of the book
    EXPECT_EQ(Cards(), "DD");
}

TEST_F(Paths, TheLastContentIsCelebratedOnce)
{
    const struct {
        const char* _contents;
        bool _feast;
        bool _isAnotherChild = false;
    } visits[] = {{"a+a.g ", false}, {"a+a+g ", true}, {"a+a+g ", false}, {"a+a.g ", false}, {"a+a+g ", false, true}};
    for (const auto& visit : visits) {
        if (visit._isAnotherChild)
            QirelUtility::_studentForgotten.Raise();
        OpenLesson();
        Answer(visit._contents);
        EXPECT_EQ(FindObject("Feast") != nullptr, visit._feast) << visit._contents;
    }
}

TEST_F(Paths, ALessonOrBookThatCantBeOpenedLeadsHome)
{
    const struct {
        bool _isBook;
        ErrorType _error;
        int _statusCode;
        const char* _message;
    } cases[] = {
        {false, ErrorType::None, 364, "KEY_LESSON_UNASSIGNED"}, {true, ErrorType::None, 489, "KEY_BOOK_UNASSIGNED"},
        {false, ErrorType::None, 489, "KEY_DATA_ISSUE"},        {true, ErrorType::HttpError, 500, "KEY_API_ISSUE"},
        {false, ErrorType::None, 200, "KEY_DATA_ISSUE"},
    };
    for (const auto& c : cases) {
        c._isBook ? OpenBook() : OpenLesson();
        School()._lessonsReceiveEvent.Raise(c._statusCode == 200, nullptr, c._error, c._statusCode);
        Run(0.5f);
        EXPECT_EQ(Says("Message"), Localized(c._message));
        Tap("Ok");
        RunUntilIn("DeliverablesScene");
        Run(0.5f);
    }
}

TEST_F(Paths, ALessonWithoutContentsIsAnEmptyPath)
{
    OpenLesson();
    const DeliverableEntity nothing;
    School()._lessonsReceiveEvent.Raise(true, &nothing, ErrorType::None, 200);
    Run(0.5f);
    EXPECT_FALSE(FindObject("OneButtonPopup"));
}

TEST_F(Paths, WithoutInternetThePathIsAskedForAgain)
{
    OpenLesson();
    School()._lessonsReceiveEvent.Raise(false, nullptr, ErrorType::NoNetwork, 0);
    RunUntil([] { return UIManager::IsShowingUI<NoInternetPopup>(); });
    Tap("Retry");
    RunUntil([] { return PathsService::_asked == 2; });
    Answer("a.");
    EXPECT_EQ(Cards(), "N");
}

namespace {

/// The first lesson as the school gives it: five contents, then a game.
class Walking : public Playing {
protected:
    Walking()
    {
        QirelCharacter::Reset();
        UseRealScene("DeliverableContentsScene");
        SceneManager::_instance().PushScene(StudentScene());
        SceneManager::_instance().PushScene(NormalDeliverableContentsScene(Lesson(), {"Home", "Lesson", ""}));
        RunUntilThere();
    }
    static void RunUntilThere()
    {
        RunUntil([] { return FindObject("Content 0"); });
    }
    static void Play(int index)
    {
        _task.reset();
        FindObject("Content " + std::to_string(index))->Find<Button>("Disc")->Click();
        RunUntil([] { return _task.has_value(); });
        ContentPlayer::ActionOnLevelDataLoaded.Raise(true);
        Run(0.02f);
    }
    /// The card below the mascot's feet; -1 while it is elsewhere.
    static int MascotOn()
    {
        const Point feet = FindObject("Owl")->Anchored();
        for (int i = 0; const Object* card = FindObject("Content " + std::to_string(i)); ++i)
            if (const Point place = card->Parent()->Anchored(); std::abs(place._x - feet._x) < 0.01f)
                return feet._y == (i % 2 ? -90 : -10) ? i : -1;
        return -1;
    }
    static bool TakesTaps() { return CanvasGroup::TakesTouches(*FindObject("Content 1")); }
};

}

TEST_F(Walking, TheMascotLeadsFromCardToCard)
{
    EXPECT_EQ(MascotOn(), 0);
    Play(0);
    EXPECT_EQ(_task->_metadata._id, "LetterSelection_1");
    End(GameplayProgress::Quit);
    RunUntilThere();
    EXPECT_EQ(MascotOn(), 0);
    EXPECT_FALSE(TakesTaps()) << "the second tap on the way back would lead home";
    Run(0.5f);
    EXPECT_TRUE(TakesTaps());

    Play(0);
    End(GameplayProgress::Complete);
    RunUntilIn("DeliverableContentsScene");
    RunUntilThere();
    EXPECT_EQ(MascotOn(), 0) << "where the child left it";
    EXPECT_FALSE(TakesTaps());
    Run(1.5f);
    EXPECT_EQ(MascotOn(), -1) << "in the air";
    Run(0.6f);
    EXPECT_EQ(MascotOn(), 1);
    EXPECT_TRUE(TakesTaps());

    QirelUtility::ForgetStudent();
    SceneManager::_instance().PushScene(NormalDeliverableContentsScene(Lesson(), {}));
    Run(0.1f);
    RunUntilThere();
    EXPECT_EQ(MascotOn(), 1) << "another child sees no jump";
}

TEST(Mascot, JumpsAlongAnArc)
{
    QirelCharacter::Reset();
    auto& owl = Make("Owl", nullptr).Add<QirelCharacter>();
    owl.Owner().SetSize({10, 10});
    const auto run = [](float seconds) {
        for (; seconds > 0.001f; seconds -= 1 / 60.0f)
            World::Frame(1 / 60.0);
    };
    owl.SetPosition("Lesson_1", {100, 0}, 0);
    owl.SetPosition(" Lesson_1 ", {300, 0}, 1);
    run(1);
    for (const Point expected : {Point{166.67f, 30}, Point{233.33f, 3.33f}, Point{300, -90}}) {
        run(1 / 3.0f);
        EXPECT_NEAR(owl.Owner().Anchored()._x, expected._x, 8);
        EXPECT_NEAR(owl.Owner().Anchored()._y, expected._y, 8);
    }
    owl.Destroy();
}
