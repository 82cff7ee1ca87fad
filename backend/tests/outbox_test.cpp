#include "backend/requests/dispatch.h"
#include "backend/requests/requests.h"
#include "backend/services/environment_service.h"
#include "backend/services/login_service.h"
#include "backend/services/service_factory.h"
#include "backend/services/student_service.h"
#include "backend/tests/at_school.h"
#include "backend/tests/patience.h"
#include "engine/net/http.h"
#include "engine/scene/workers/workers.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"

using engine::Http;
using school::Fault;

namespace {

constexpr int64_t Maryam = 1001, Salma = 1051; // of two families

class OutboxTest : public AtSchool {
protected:
    OutboxTest() { SignInAs(Maryam); }

    static RequestMessage Game(int32_t coins, int64_t minutes = 0, int64_t child = Maryam)
    {
        return Requests::Gaming::Rewards::PostGameProgress(child, "GP0020", coins, minutes, 1);
    }
    int32_t Send(RequestMessage request) // returns the status code
    {
        int32_t code = 0;
        _client->Send(std::move(request), [&](QirelResponse& answer) { code = answer._statusCode; });
        RunUntilAnswered();
        return code;
    }
    int32_t AskAnything() { return Send(Requests::Content::GetAvatars()); }
    /// Starts the client anew, as a new start of the app does: it only knows what is on the disk.
    void StartAnew()
    {
        Run(0.02f);
        _client->Owner().DestroyNow();
        ServiceFactory::instance().LoginService()._user.reset();
        ReopenSettings();
        _client = &Make("Client", nullptr).Add<QirelClient>();
        _client->Initialize(BuildType::Production);
        ServiceFactory::instance().EnvironmentService()._client = _client;
    }
    school::KeptGame Kept(int64_t child = Maryam) const
    {
        const school::Kept kept = _school.KeptOf(child);
        const school::KeptGame* game = kept._games.Find("GP0020");
        return game ? *game : school::KeptGame();
    }
    size_t Waiting() const { return _client->_outbox.Bodies("play/1001/").size(); }
};

}

TEST_F(OutboxTest, AFailedReportIsSentForItsOwnChildBeforeTheNextRequest)
{
    const struct {
        const char* name;
        Action goesWrong, then;
    } cases[] = {
        {"an error page", [this] { _door.Spoil(Fault::Page, "game-progress"); }, [] {}},
        {"nonsense", [this] { _door.Spoil(Fault::Nonsense, "game-progress"); }, [] {}},
        {"no network", [] { Http::PretendOffline = true; }, [] { Http::PretendOffline = false; }},
        {"an ended session", [this] { _door.Say("game-progress", R"({"_statusCode":401})"); }, [] {}},
        {"an overloaded school", [this] { _door.Say("game-progress", R"({"_statusCode":503})"); }, [] {}},
        {"a gateway", [this] { _door.Spoil(Fault::Gateway, "game-progress"); }, [] {}},
        {"a school in its holidays", [this] { _door.Say("game-progress", R"({"_statusCode":371})"); }, [] {}},
        {"another child", [this] { _door.Spoil(Fault::Cut, "game-progress"); }, [this] { SignInAs(Salma); }},
        {"nobody", [this] { _door.Spoil(Fault::Cut, "game-progress"); },
         [] { ServiceFactory::instance().LoginService()._user.reset(); }},
        {"a new start", [this] { _door.Spoil(Fault::Cut, "game-progress"); }, [this] { StartAnew(); }},
    };
    for (int32_t coins = 100; const auto& c : cases) {
        SCOPED_TRACE(c.name);
        SignInAs(Maryam);
        c.goesWrong();
        EXPECT_NE(Send(Game(++coins)), 200);
        c.then();
        EXPECT_EQ(Waiting(), 1u);
        EXPECT_LT(Kept()._coins, coins);
        EXPECT_EQ(AskAnything(), 200);
        EXPECT_EQ(Kept()._coins, coins);
        EXPECT_EQ(Waiting(), 0u);
    }
}

/// The gateway, a server in front of the school, no longer knows the child. The report has to wait until the child
/// signs in again.
TEST_F(OutboxTest, AReportThatAGatewayRefusesIsKeptWhileNobodyIsSignedIn)
{
    _door.Spoil(Fault::Stranger, "game-progress", 3);
    Send(Game(4));
    ServiceFactory::instance().LoginService()._user.reset();
    AskAnything();
    EXPECT_EQ(Waiting(), 1u);
    SignInAs(Maryam);
    AskAnything();
    EXPECT_EQ(Kept()._coins, 4);
}

/// The child's authorization must disappear from the settings' write-ahead log, too.
TEST_F(OutboxTest, NothingIsLeftOfAChildThatSignedOutBeforeItsResultWasTaken)
{
    _door.Spoil(Fault::Cut, "game-progress");
    Send(Game(4));
    ServiceFactory::instance().LoginService()._user.reset();
    const auto log = [] {
        std::string bytes;
        return engine::Files::Read("settings-wal", bytes) ? bytes : "";
    };
    EXPECT_NE(log().find_first_not_of('\0'), std::string::npos);
    AskAnything();
    Run(0.02f);
    EXPECT_EQ(Waiting(), 0u);
    EXPECT_EQ(log().find_first_not_of('\0'), std::string::npos);
}

TEST_F(OutboxTest, AHeldReportWaitsAndIsntSentTwice)
{
    Outbox::Held sitting = _client->_outbox.Keep(Game(5));
    _client->_outbox.Change(sitting, Game(7, 3));
    AskAnything();
    EXPECT_EQ(Kept()._coins, 0) << "the child still plays";

    _door.Spoil(Fault::Page, "game-progress");
    Send(Game(7, 3));
    EXPECT_EQ(Waiting(), 1u) << "the same one, told again";
    AskAnything();
    EXPECT_EQ(Kept()._coins, 0);
    sitting.reset();
    AskAnything();
    AskAnything();
    EXPECT_EQ(Kept()._coins, 7);
    EXPECT_EQ(Kept()._minutes, 3);
}

/// What the school refuses stays refused; what it can't take now mustn't hold up the rest.
TEST_F(OutboxTest, ARefusalEndsItAndABrokenSchoolIsLeftInPeace)
{
    for (const int code : {222, 306, 315, 330, 364, 471, 473, 489}) {
        _door.Say("game-progress", "{\"_statusCode\":" + std::to_string(code) + "}");
        Send(Game(1));
        EXPECT_EQ(Waiting(), 0u) << code;
    }
    _door.Spoil(Fault::Page, "game-progress", 3);
    Send(Game(9));
    EXPECT_EQ(AskAnything(), 200);
    _door.Spoil(Fault::None);
    AskAnything();
    EXPECT_EQ(Waiting(), 1u) << "for a minute";
    Run(61);
    AskAnything();
    EXPECT_EQ(Kept()._coins, 9);
}

/// Something on the way to the school may reject this one report each time.
TEST_F(OutboxTest, OneThatBreaksEachTimeHoldsUpNoOther)
{
    _door.Spoil(Fault::Cut, "GP0020", 100);
    Send(Game(1));
    Http::PretendOffline = true;
    Send(Requests::Gaming::Rewards::PostGameProgress(Maryam, "GP0021", 7, 0, 1));
    Http::PretendOffline = false;
    AskAnything();
    AskAnything();
    EXPECT_EQ(Waiting(), 1u);
    EXPECT_EQ(_school.KeptOf(Maryam)._games.Find("GP0021")->_coins, 7);
    _door.Spoil(Fault::None);
    Run(61);
    AskAnything();
    EXPECT_EQ(Kept()._coins, 1);
}

TEST_F(OutboxTest, EachReportGoesToItsOwnChildWhoeverSignsInNext)
{
    _door.Spoil(Fault::Page, "game-progress", 4);
    Send(Game(11));
    SignInAs(Salma);
    Send(Game(22, 0, Salma));
    SignInAs(Maryam);
    Send(Game(33));
    _door.Spoil(Fault::None);
    SignInAs(Salma);
    AskAnything();
    EXPECT_EQ(Kept()._coins, 33);
    EXPECT_EQ(Kept(Salma)._coins, 22);
    EXPECT_EQ(_client->_outbox.Bodies("play/").size(), 0u);
}

/// The outbox waits longer after each failure, so that a report that always fails isn't sent every minute for ever.
/// When another child has signed in, the outbox doesn't wait: the report may succeed now.
TEST_F(OutboxTest, ABrokenSchoolIsAskedMoreAndMoreRarely)
{
    _door.Spoil(Fault::Page, "game-progress", 8);
    Send(Game(9));
    for (int minute = 0; minute < 12; ++minute) {
        AskAnything();
        Run(61);
    }
    EXPECT_EQ(Waiting(), 1u) << "asked eight times in twelve minutes";
    _door.Spoil(Fault::None);
    AskAnything();
    EXPECT_EQ(Waiting(), 1u);
    SignInAs(Salma);
    AskAnything();
    EXPECT_EQ(Kept()._coins, 9);
}

/// Before the outbox sends minutes, it asks the school how much playing time the child has left. The school may refuse
/// to answer, for example because it no longer knows the child.
TEST_F(OutboxTest, ARefusedQuestionAboutTheTimeDoesntKeepAReportForEver)
{
    _door.Say("screen-time", R"({"_statusCode":222})");
    Send(Game(5, 3));
    EXPECT_EQ(Kept()._coins, 5);
    EXPECT_EQ(Waiting(), 0u);
}

TEST_F(OutboxTest, ASilentLineHoldsNobodyUpForLong)
{
    _door.Spoil(Fault::Cut, "game-progress");
    Send(Game(2));
    _door.Spoil(Fault::Silent, "game-progress");
    bool isAnswered = false;
    _client->Send(Requests::Content::GetAvatars(), [&](QirelResponse&) { isAnswered = true; });
    Patience = std::chrono::milliseconds(1); // no answer is expected
    Run(9);
    Patience = UsualPatience;
    EXPECT_FALSE(isAnswered);
    Run(2);
    EXPECT_TRUE(isAnswered);
}

/// When the connection breaks, either the report or the school's answer may be lost. In both cases, the school must
/// count the minutes exactly once.
TEST_F(OutboxTest, MinutesComeOnceWhateverGetsLost)
{
    int64_t minutes = 0;
    for (const bool isHeard : {true, false}) {
        SCOPED_TRACE(isHeard);
        _door.Spoil(Fault::Cut, "game-progress");
        Send(Game(20, 4));
        if (isHeard) {
            school::Call call;
            call._method = "PUT";
            call._path = "play/1001/GP0020/game-progress";
            call._body = Game(20, 4)._body;
            call._headers["authorization"] = ServiceFactory::instance().LoginService()._user->_authToken;
            _school.Answer(call);
        }
        StartAnew();
        AskAnything();
        EXPECT_EQ(Kept()._minutes, minutes += 4);
        EXPECT_EQ(Waiting(), 0u);
        SignInAs(Maryam);
    }
}

/// The app can't ask the school how much time it has counted for an assessment. If the answer to a report was lost, the
/// app therefore sends the report again without the time.
TEST_F(OutboxTest, SecondsOfATestComeOnceAlthoughItsAnswersGetLost)
{
    using enum BackendResponse::DeliverableStatus;
    const OpaqueJson task{R"({"_studentId": 1001, "_deliverableId": "Assessment_1"})"};
    const OpaqueJson question{R"({"_studentId": 1001, "_assessmentId": "Assessment_1", "_questionId": "1"})"};
    BackendResponse::AssessmentQuestionsProgressEntity answer;
    answer._payload = question;
    answer._timeSpent = 20;
    for (const RequestMessage& report :
         {RequestMessage(Requests::Lessons::PostAssessmentQuestionsProgress({answer})),
          RequestMessage(Requests::Deliverables::PostNormalDeliverableStatus(FINISHED, 60, task))}) {
        Http::PretendOffline = true;
        EXPECT_NE(Send(report), 200);
        Http::PretendOffline = false;
        _door.Spoil(Fault::Lost, "student");
        EXPECT_NE(Send(report), 200);
        EXPECT_EQ(Send(report), 200) << "the child taps: again";
    }
    const school::Kept kept = _school.KeptOf(Maryam);
    EXPECT_EQ(kept._tasks.Find("Assessment_1")->_seconds, 60);
    EXPECT_EQ(kept._tasks.Find("Assessment_1")->_times, 1);
    EXPECT_EQ(kept._assessments.Find("Assessment_1")->_questions.Find("1")->_seconds, 20);
}

/// Without the answer, nobody can know whether the school has the report.
TEST_F(OutboxTest, SecondsOfATestCountOnceIfTheChildDoesntWaitForTheAnswer)
{
    const auto seconds = [this] {
        const school::Kept kept = _school.KeptOf(Maryam);
        const school::KeptTask* test = kept._tasks.Find("Assessment_1");
        return test ? test->_seconds : 0;
    };
    const auto finish = [this](int64_t seconds) {
        const OpaqueJson task{R"({"_studentId": 1001, "_deliverableId": "Assessment_1"})"};
        _client->Send(Requests::Deliverables::PostNormalDeliverableStatus(BackendResponse::DeliverableStatus::FINISHED,
                                                                          seconds, task),
                      [](QirelResponse&) {});
    };
    Http::PretendLate = 60;
    finish(40);
    while (!seconds())
        (void)Outside::IsUnderWay(); // requests go on without frames
    Http::GiveUp();
    Http::PretendLate = 0;
    StartAnew();
    AskAnything();
    EXPECT_EQ(seconds(), 40) << "the app has ended";

    SignInAs(Maryam);
    _door.Spoil(Fault::Silent, "student/deliverable");
    Patience = std::chrono::milliseconds(20);
    finish(7);
    Run(0.5f);
    Patience = UsualPatience;
    Http::BreakOff();
    Run(0.1f);
    AskAnything();
    EXPECT_EQ(seconds(), 40) << "the child has tapped the way out";
    EXPECT_EQ(_client->_outbox.Bodies("student/deliverable").size(), 0u);
}

TEST_F(OutboxTest, MinutesThatTheSchoolDoesntKnowYetAreGoneAllTheSame)
{
    std::vector<int32_t> left;
    School()._miniGameScreenTimeEvent.Add(
        &*_client, [&](bool, const auto* allowed, ErrorType) { left.push_back(allowed->_availableScreenTime); });
    School().GetAllowedScreentime();
    RunUntilAnswered();
    _door.Spoil(Fault::Page, "game-progress", 3);
    Send(Game(1, 4));
    School().GetAllowedScreentime();
    RunUntilAnswered();
    EXPECT_EQ(Kept()._minutes, 0);
    EXPECT_EQ(left.front() - left.back(), 4);
}

TEST_F(OutboxTest, MinutesOfAnotherDayAreDroppedAndCoinsArent)
{
    Http::PretendOffline = true;
    Send(Game(30, 5));
    Http::PretendOffline = false;
    Time::SetUtc(Time::Utc() + 24 * 3600);
    AskAnything();
    EXPECT_EQ(Kept()._coins, 30);
    EXPECT_EQ(Kept()._minutes, 0);
    Time::SetUtc(Time::Utc() - 24 * 3600);
}
