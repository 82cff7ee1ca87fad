#include "backend/client/app_calls.h"
#include "backend/client/last_answers.h"
#include "backend/requests/requests.h"
#include "backend/services/student_service.h"
#include "backend/tests/at_school.h"
#include "engine/net/http.h"
#include "engine/storage/files.h"
#include <algorithm>

using namespace BackendResponse;

namespace {

/// Writes down what events tell: "yes, record, 0, None, 200;"
class Ears final : public Component {
public:
    std::string _heard;

    template <class... A>
    void Listen(Event<A...>& event)
    {
        event.Add(this, [this](A... told) {
            std::string line;
            ((line += (line.empty() ? "" : " ") + Text(told)), ...);
            _heard += line + ";";
        });
    }

private:
    static std::string Text(bool yes) { return yes ? "yes" : "no"; }
    static std::string Text(int number) { return std::to_string(number); }
    template <class T>
    static std::string Text(T* record)
    {
        return record ? "record" : "-";
    }
    template <class E>
        requires std::is_enum_v<E>
    static std::string Text(E value)
    {
        if constexpr (std::is_same_v<E, ErrorType>)
            return std::string(EnumName(value));
        else
            return "#" + std::to_string(int(value));
    }

    DESCRIBE(Ears, Component)
};
COMPONENT(Ears);

int popups;

class StudentTest : public AtSchool {
protected:
    IStudentService& _student = School();
    Ears& _ears = Make("Ears", nullptr).Add<Ears>();

    StudentTest()
    {
        SignInAs(1001);
        popups = 0;
        AppCalls::StudentRecordNotFound = [] { ++popups; };
    }
    ~StudentTest() override
    {
        AppCalls::StudentRecordNotFound = nullptr;
        _ears.Owner().DestroyNow();
    }
};

}

TEST_F(StudentTest, ALateAnswerIsntForTheNextChild)
{
    _ears.Listen(_student._deliverableReceiveEvent);
    _student.GetDeliverables();
    SignInAs(1051);
    RunUntilAnswered();
    EXPECT_EQ(_ears._heard, "");
    _student.GetDeliverables();
    RunUntilAnswered();
    EXPECT_EQ(_ears._heard, "yes record #0 None;");
}

/// Each request with each code that means something, and what is heard then. "popup": the account is gone.
TEST_F(StudentTest, EveryCodeOfEveryRequest)
{
    IStudentService& s = _student;
    const OpaqueJson note{"{}"};
    DeliverableDTO lesson;
    lesson._contentId = "Lesson_1";
    const struct {
        const char* name;
        Action ask;
        Action listen;
        std::vector<std::pair<int, const char*>> codes; // 0: no answer that can be read
    } cases[] = {
        {"deliverables",
         [&] { s.GetDeliverables(); },
         [&] { _ears.Listen(s._deliverableReceiveEvent); },
         {{200, "yes record #0 None;"},
          {270, "popup"},
          {371, "yes - #2 None;"},
          {400, "no - #4 None;"},
          {0, "no - #4 HttpError;"}}},
        {"books",
         [&] { s.GetGRDeliverables(); },
         [&] { _ears.Listen(s._grDeliverableReceiveEvent); },
         {{200, "yes record #0 None;"},
          {222, "popup"},
          {270, "yes - #1 None;"},
          {371, "yes - #2 None;"},
          {0, "no - #4 HttpError;"}}},
        {"worksheets",
         [&] { s.GetWorksheetDeliverables(); },
         [&] { _ears.Listen(s._worksheetDeliverableReceiveEvent); },
         {{200, "yes record #0 None;"}, {306, "popup"}, {270, "no - #4 None;"}}},
        {"free play",
         [&] { s.GetArchives(); },
         [&] { _ears.Listen(s._archiveReceiveEvent); },
         {{200, "yes record None;"}, {270, "yes - None;"}, {400, "no - HttpError;"}, {0, "no - HttpError;"}}},
        {"status",
         [&] { s.PostNormalDeliverableStatus(DeliverableStatus::STARTED, 5, note); },
         [&] { _ears.Listen(s._deliverablePostEvent); },
         {{200, "yes - #5 None;"}, {0, "no - #5 HttpError;"}}},
        {"contents",
         [&] { s.GetGRDeliverableContents(1001, lesson); },
         [&] { _ears.Listen(s._lessonsReceiveEvent); },
         {{200, "yes record None 200;"}, {222, "popup"}, {364, "no - None 364;"}, {0, "no - HttpError 374;"}}},
        {"progress",
         [&] { s.PostNormalDeliverableContentProgress(note); },
         [&] { _ears.Listen(s._lessonsProgressPostEvent); },
         {{200, "yes record None 200;"}, {222, "no - None 222;"}, {315, "no - None 315;"}}},
        {"questions",
         [&] { s.GetAssessmentBankQuestions(1001, "a"); },
         [&] { _ears.Listen(s._assessmentQuestionsReceivedEvent); },
         {{200, "yes record None 200;"}, {306, "popup"}, {471, "no - None 471;"}, {0, "no - None 374;"}}},
        {"answers",
         [&] { s.PostAssessmentQuestionsProgress({}); },
         [&] { _ears.Listen(s._assessmentQuestionsProgressPostEvent); },
         {{200, "yes record None 200;"}, {330, "yes - None 200;"}, {473, "no - None 473;"}}},
        {"baseline",
         [&] { s.GetBaselineAssessment(); },
         [&] { _ears.Listen(s._baselineReceiveEvent); },
         {{200, "#0 record None;"}, {306, "popup"}, {320, "#1 - None;"}, {0, "#2 - HttpError;"}}},
        {"bank",
         [&] { s.GetABStudentAssessments(); },
         [&] { _ears.Listen(s._aBAssessmentEvent); },
         {{200, "yes record;"}, {400, "no -;"}}},
        {"rewards",
         [&] { s.GetRewards(); },
         [&] { _ears.Listen(s._rewardsReceivedEvent); },
         {{200, "yes None;"}, {0, "no HttpError;"}}},
        {"stars",
         [&] { s.FetchMineAndTopStars(); },
         [&] { _ears.Listen(s._topStarsReceiveEvent); },
         {{200, "yes record None;"}, {0, "no - None;"}}},
        {"games",
         [&] { s.GetAllGames(); },
         [&] { _ears.Listen(s._allGamesReceiveEvent); },
         {{200, "yes record None;"}, {0, "no - None;"}}},
        {"screen time",
         [&] { s.GetAllowedScreentime(); },
         [&] { _ears.Listen(s._miniGameScreenTimeEvent); },
         {{200, "yes record None;"}, {0, "no - HttpError;"}}},
        {"assets",
         [&] { s.GetStudentAssets("c"); },
         [&] { _ears.Listen(s._studentAssetsReceivedEvent); },
         {{200, "yes record None;"}, {400, "yes - None;"}}},
        {"new assets",
         [&] { s.PostStudentAssets("c", {}, ""); },
         [&] { _ears.Listen(s._studentAssetsPostEvent); },
         {{222, "popup"},
          {440, "no - HttpError;"},
          {485, "no - HttpError;"},
          {488, "no - HttpError;"},
          {500, "no - None;"}}},
        {"academy",
         [&] { s.GetIfSchoolIsWhiteListedForQireloraAd(); },
         [&] { _ears.Listen(s._qireloraAdReceived); },
         {{200, "yes record;"}, {0, "no -;"}}},
    };
    for (const auto& c : cases) {
        c.listen();
        for (const auto& [code, told] : c.codes) {
            SCOPED_TRACE(std::string(c.name) + " " + std::to_string(code));
            _ears._heard.clear();
            popups = 0;
            LastAnswers::Forget();
            const std::string entity = c.name == std::string("status") ? "\"STARTED\"" : "{}";
            _door.Say("",
                      code ? "{\"_statusCode\":" + std::to_string(code) + ",\"_entity\":" + entity + "}" : "<html>");
            c.ask();
            RunUntilAnswered();
            EXPECT_EQ(popups ? "popup" : _ears._heard, told);
        }
    }
}

TEST_F(StudentTest, AnAnswerAboutThePreviousItemIsIgnored)
{
    _ears.Listen(_student._assessmentQuestionsReceivedEvent);
    _door.Say("Assessment_1", R"({"_statusCode": 471})");
    _student.GetAssessmentQuestions(1001, "Assessment_1", AssessmentType::FORMATIVE);
    _student.GetAssessmentQuestions(1001, "Assessment_2", AssessmentType::FORMATIVE);
    RunUntilAnswered();
    EXPECT_EQ(_ears._heard, "yes record None 200;");
}

TEST_F(StudentTest, AvatarKeepsTheStudentsNumber)
{
    _ears.Listen(_student._avatarUpdateEvent);
    _door.Say("update", R"({"_statusCode":200,"_entity":{"_id":"p1001","_avatar":"new"}})");
    _student.UpdateAvatar("new");
    RunUntilAnswered();
    EXPECT_EQ(_student._currentStudent->_avatar, "new");
    EXPECT_EQ(_student._currentStudent->_studentId, 1001);

    _door.Say("update", R"({"_statusCode":200,"_entity":{"_id":"another","_avatar":"x"}})");
    _student.UpdateAvatar("x");
    RunUntilAnswered();
    EXPECT_EQ(_student._currentStudent->_avatar, "new");
    EXPECT_EQ(_ears._heard, "yes;yes;");
}

TEST_F(StudentTest, ALessonIsPlayedAndItsStarsCome)
{
    DeliverableDTO lesson;
    DeliverableEntity contents;
    _student._deliverableReceiveEvent.Add(&_ears,
                                          [&](bool, const Deliverables* all, DeliverableResponseType, ErrorType) {
                                              ASSERT_TRUE(all);
                                              lesson = all->_incompleteDeliverables[0]._contents[0];
                                          });
    _student._lessonsReceiveEvent.Add(&_ears, [&](bool, const DeliverableEntity* all, ErrorType, int) {
        ASSERT_TRUE(all);
        contents = *all;
    });
    _student.GetDeliverables();
    RunUntilAnswered();
    _student.GetGRDeliverableContents(1001, lesson);
    RunUntilAnswered();
    ASSERT_FALSE(contents._deliverableContents.empty());

    const auto countDone = [&] {
        return std::ranges::count(contents._deliverableContents, ContentProgress::COMPLETED,
                                  &DeliverableContent::_status);
    };
    EXPECT_EQ(countDone(), 0);
    _door.Spoil(school::Fault::Gateway, "lesson-content-student-status", 3);
    _student.PostNormalDeliverableContentProgress(contents._deliverableContents[1]._payload);
    RunUntilAnswered();
    _student.GetGRDeliverableContents(1001, lesson);
    RunUntilAnswered();
    EXPECT_EQ(countDone(), 1) << "it waits for the school, and counts for the child";
    EXPECT_EQ(contents._deliverableContents[1]._status, ContentProgress::COMPLETED);

    _student.PostNormalDeliverableStatus(DeliverableStatus::STARTED, 0, lesson._payload);
    for (const DeliverableContent& content : contents._deliverableContents)
        _student.PostNormalDeliverableContentProgress(content._payload);
    RunUntilAnswered();
    _student.GetRewards();
    RunUntilAnswered();
    ASSERT_TRUE(_student._studentReward);
    EXPECT_EQ(_student._studentReward->_currentMonthStars, 3);
}

TEST_F(StudentTest, EnrichmentThatWaitsForTheSchoolCountsForItsChildOnly)
{
    BackendResponse::DeliverableDTO lesson;
    lesson._id = lesson._contentId = "Lesson_3";
    std::optional<ContentProgress> status;
    _student._lessonsReceiveEvent.Add(&_ears, [&](bool, const DeliverableEntity* all, ErrorType, int) {
        status = all->_deliverableAssociatedEne->_levels[0]._contents[0]._status;
    });
    _door.Spoil(school::Fault::Gateway, "ene-progress-update", 100);
    for (const auto& [child, isDone] : {std::pair("1002", false), {"1001", true}}) {
        _student.PostEnEProgress({1, 1, "MemoryPun_1", child});
        RunUntilAnswered();
        _student.GetNormalDeliverableContents(1001, lesson);
        RunUntilAnswered();
        EXPECT_EQ(status == ContentProgress::COMPLETED, isDone);
    }
}

TEST_F(StudentTest, RecordingsReachTheSchool)
{
    const std::string recording(2'000'000, 'r');
    Files::Write("reading.mp3", recording);
    std::string reports;
    const auto listener = [&](const ResponseMessage<SignUploadResponse>& answer, ErrorType error) {
        reports += std::to_string(answer._statusCode) + " " + std::string(EnumName(error)) + ";";
        if (!IsErrorNone(error) || !answer.IsGood())
            return;
        Http::Get(nullptr, answer._entity->_readUrl, [&](HttpAnswer& file) { EXPECT_TRUE(file._body == recording); });
    };
    const auto upload = [&](const std::string& file) {
        _student.StudentAssetUploaderAPI(Files::SystemPath(file), Enumerations::AssetType::STUDENT_AUDIOS, listener);
        const size_t before = reports.size();
        RunUntil([&] { return reports.size() > before; });
        RunUntilAnswered();
    };
    upload("reading.mp3");
    upload("missing.mp3");
    _door.Spoil(school::Fault::Page, "uploads");
    upload("reading.mp3");
    _door.Say("signed-url", R"({"_statusCode":306})");
    upload("reading.mp3");
    _student._currentStudent.reset();
    upload("reading.mp3");
    EXPECT_EQ(reports, "200 None;200 HttpError;200 HttpError;306 None;374 HttpError;");
}
