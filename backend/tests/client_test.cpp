#include "backend/analytics/reports_service.h"
#include "backend/client/app_calls.h"
#include "backend/client/crypto_utils.h"
#include "backend/client/last_answers.h"
#include "backend/client/servers.h"
#include "backend/requests/dispatch.h"
#include "backend/requests/requests.h"
#include "backend/services/login_service.h"
#include "backend/services/service_factory.h"
#include "backend/sign_in/login_prefs.h"
#include "backend/tests/at_school.h"
#include "engine/net/http.h"
#include "engine/storage/digests.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"

using BackendResponse::Rewards;

namespace {

class ClientTest : public AtSchool {
protected:
    template <class T>
    ResponseMessage<T> Ask(RequestFor<T> request)
    {
        std::optional<ResponseMessage<T>> got;
        Backend::Dispatch(std::move(request), [&](const ResponseMessage<T>& answer) { got = answer; });
        EXPECT_FALSE(got) << "inside the call";
        RunUntilAnswered();
        EXPECT_TRUE(got);
        return got.value_or(ResponseMessage<T>());
    }
};

}

TEST_F(ClientTest, EveryKindOfAnswerReachesTheListener)
{
    const struct {
        const char* answer;
        int code;
        ErrorType error;
        int stars; // -1: no entity
    } cases[] = {
        {R"({"_status":500,"_statusCode":200,"_entity":{"_currentMonthStars":7}})", 200, ErrorType::None, 7},
        {R"({"_statusCode":222,"_entity":{"_currentMonthStars":7}})", 222, ErrorType::None, -1},
        {R"({"_statusCode":200,"_entity":null})", 200, ErrorType::None, -1},
        {R"({"_statusCode":200,"_entity":"text"})", 374, ErrorType::HttpError, -1},
        {"{}", 374, ErrorType::HttpError, -1},
        {R"({"message":"timeout"})", 374, ErrorType::HttpError, -1},
        {R"({"status":503,"_entity":{"_currentMonthStars":7}})", 374, ErrorType::HttpError, -1},
        {"[]", 374, ErrorType::HttpError, -1},
        {"true", 374, ErrorType::HttpError, -1},
        {"", 374, ErrorType::HttpError, -1},
        {"<html>", 374, ErrorType::HttpError, -1},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.answer);
        _door.Say("rewards", c.answer);
        const ResponseMessage<Rewards> got = Ask(Requests::RewardSystem::GetRewards(1001));
        EXPECT_EQ(got._status, 200);
        EXPECT_EQ(got._statusCode, c.code);
        EXPECT_EQ(got._errorType, c.error);
        EXPECT_EQ(got._entity ? got._entity->_currentMonthStars : -1, c.stars);
        EXPECT_TRUE(got._request);
    }
    EXPECT_EQ(_client->PendingCount(), 0u);
}

TEST_F(ClientTest, OneOddValueDoesNotSpoilAnAnswer)
{
    const auto assigned = [](const std::vector<BackendResponse::DeliverableCategory>& sections) {
        std::string all;
        for (const auto& section : sections)
            for (const auto& each : section._contents)
                all += each._contentId + (each._gameAvailable ? "+ " : " ") + std::to_string(each._starsScored) + " ";
        return all;
    };
    _door.Say("deliverables", R"({"_statusCode":"200","_entity":{"_completedDeliverables":{},
        "_incompleteDeliverables":[{"_title":3,"_contents":[
            {"_contentId":"A","_gameAvailable":1,"_starsScored":"4"},
            {"_contentId":"B","_deliverableStatus":"EXPIRED"},
            {"_contentId":"C","_gameAvailable":0}]}]}})");
    const auto work = Ask(Requests::Deliverables::GetDeliverables(1001));
    ASSERT_TRUE(work._entity);
    EXPECT_EQ(assigned(work._entity->_incompleteDeliverables), "A+ 4 C 0 ");

    _door.Say("contentmetadata",
              R"({"_statusCode":200,"_entity":[{"_id":"A"},{"_id":"B","_contentType":"Hologram"}]})");
    const auto contents = Ask(Requests::Content::GetContentMetadata());
    ASSERT_TRUE(contents._entity);
    EXPECT_EQ(contents._entity->size(), 1u);
    _door.Say("contentmetadata", R"({"_statusCode":200,"_entity":[{"_contentType":"Hologram"}]})");
    EXPECT_FALSE(Ask(Requests::Content::GetContentMetadata()).IsGood()) << "a list of which nothing is left";

    _door.Say("student-login", R"({"_statusCode":200,"_entity":{"_user":{"_id":"7","_type":"GUEST"},
        "_profiles":[{"_id":7,"_name":"Sara","_gender":"?","_studentId":"1001"}]}})");
    const auto login = Ask(Requests::Login::UserLogin("MARYAM000001"));
    ASSERT_TRUE(login._entity && login._entity->_user);
    ASSERT_EQ(login._entity->_profiles.size(), 1u) << "nobody is kept out for what the app hardly uses";
    EXPECT_EQ(login._entity->_profiles[0]._studentId, 1001);
}

TEST_F(ClientTest, AnEndedSessionBeginsAgainWithoutAWord)
{
    SignInAs(1001);
    ILoginService& service = ServiceFactory::instance().LoginService();
    const std::string token = service._user->_authToken;
    const auto askWith = [&](const char* code, int questions) {
        LoginPrefs::Set({{}, code});
        service._user->_authToken = "has run out";
        std::string codes;
        for (int i = 0; i < questions; ++i)
            Backend::Dispatch(Requests::RewardSystem::GetRewards(1001), [&](const ResponseMessage<Rewards>& answer) {
                codes += std::to_string(answer._statusCode) + " ";
            });
        RunUntil([&] { return codes.size() == size_t(questions) * 4; });
        return codes;
    };
    EXPECT_EQ(askWith("MARYAM000001", 3), "200 200 200 ");
    EXPECT_EQ(service._user->_authToken, token);
    EXPECT_EQ(askWith("", 1), "401 ") << "nobody is remembered";

    int refusals = 0;
    service._userLoginListener.Add(nullptr, [&](bool, const ResponseMessage<LoginInfo>* answer, ErrorType) {
        refusals += answer->_statusCode == StatusCodes::INVALID_QRCODE_UDID;
    });
    EXPECT_EQ(askWith("NOSUCHCHILD1", 2), "401 401 ");
    EXPECT_EQ(refusals, 1) << "as at the next start";
    EXPECT_EQ(_client->PendingCount(), 0u);
}

TEST_F(ClientTest, NetworkFaults)
{
    _door.Spoil(school::Fault::Page);
    EXPECT_EQ(Ask(Requests::RewardSystem::GetRewards(1001))._errorType, ErrorType::HttpError);
    _door.Spoil(school::Fault::Cut);
    EXPECT_EQ(Ask(Requests::RewardSystem::GetRewards(1001))._errorType, ErrorType::NoNetwork);
    Http::PretendOffline = true;
    const ResponseMessage<Rewards> got = Ask(Requests::RewardSystem::GetRewards(1001));
    EXPECT_EQ(got._statusCode, 374);
    EXPECT_EQ(got._errorType, ErrorType::NoNetwork);
}

TEST_F(ClientTest, WithoutANetworkTheLastAnswerHoldsUntilTheChildSignsOut)
{
    SignInAs(1001);
    const auto stars = [this](int64_t student, bool isOffline = true) {
        Http::PretendOffline = isOffline;
        if (!isOffline)
            _door.Say("stars", R"({"_statusCode":200,"_entity":{"_currentMonthStars":7}})");
        const auto answer = Ask(Requests::Gaming::Rewards::FetchMineAndTopStars(student));
        EXPECT_EQ(answer._errorType, isOffline ? ErrorType::NoNetwork : ErrorType::None);
        EXPECT_EQ(answer.IsGood(), answer._entity.has_value());
        return answer._entity ? answer._entity->_currentMonthStars : -1;
    };
    EXPECT_EQ(stars(1001), -1);
    EXPECT_EQ(stars(1001, false), 7);
    ReopenSettings(); // the app starts again
    EXPECT_EQ(stars(1001), 7);
    EXPECT_EQ(stars(1002), -1) << "a brother or sister";

    const std::string key = "LastAnswer " + _client->_hostUrl() + "leaderboard/1001/stars";
    for (const char* damaged : {"{\"_currentMonthStars\":", "[7]", ""}) {
        ASSERT_TRUE(SecretSettings::Has(key));
        SecretSettings::Set(key, damaged);
        EXPECT_EQ(stars(1001), -1) << damaged;
    }

    EXPECT_EQ(stars(1001, false), 7);
    Http::PretendOffline = false;
    Backend::Dispatch(Requests::Gaming::Rewards::FetchMineAndTopStars(1001), nullptr);
    ServiceFactory::instance().LoginService()._user.reset();
    LastAnswers::Forget();
    RunUntilAnswered();
    EXPECT_EQ(stars(1001), -1) << "nor does one stay that comes after the child has signed out";
}

TEST_F(ClientTest, OnlyTheSchoolItselfTakesALastAnswerAway)
{
    SignInAs(1001);
    const auto stars = [this](const char* answer) {
        _door.Say("stars", answer);
        const auto got = Ask(Requests::Gaming::Rewards::FetchMineAndTopStars(1001));
        return got._entity ? got._entity->_currentMonthStars : -1;
    };
    EXPECT_EQ(stars(R"({"_statusCode":200,"_entity":{"_currentMonthStars":7}})"), 7);
    for (const char* failure : {R"({"message":"timeout"})", "{}", R"({"_statusCode":429})", R"({"_statusCode":400})",
                                R"({"_statusCode":401})", "<html>"})
        EXPECT_EQ(stars(failure), 7) << failure;
    EXPECT_EQ(stars(R"({"_statusCode":371})"), -1);
    EXPECT_EQ(stars("{}"), -1);
}

TEST_F(ClientTest, TooOldAnAppHearsNothingButSaysSo)
{
    static int popups;
    popups = 0;
    AppCalls::ShowForceUpdate = [] { ++popups; };
    int answers = 0;
    Backend::Dispatch(Requests::Login::UserLogin("UPDATENOW409"),
                      [&](const ResponseMessage<LoginInfo>&) { ++answers; });
    RunUntilAnswered();
    AppCalls::ShowForceUpdate = nullptr;
    EXPECT_EQ(popups, 1);
    EXPECT_EQ(answers, 0);
}

TEST_F(ClientTest, ARequestIsSentWithItsParametersAndHeaders)
{
    RequestMessage request = RequestBuilder(RequestType::GET, "profile?x=1").AddBody("never sent").Build();
    request._requestParameters["a"] = "1 & 2";
    request._requestParameters["b"] = "";
    _door.Say("profile", R"({"_statusCode":200,"_entity":"yes","_payload":"tag"})");
    const auto got = Ask(RequestFor<std::string>(request));
    EXPECT_EQ(got._entity, "yes");
    EXPECT_EQ(got._payload, "tag");
    EXPECT_EQ(got._request->_requestPath, _school._address + "v1.4/profile?x=1&a=1%20%26%202&b=");
    EXPECT_FALSE(got._request->_headers.Find("deviceId")->empty());
    EXPECT_EQ(*got._request->_headers.Find("platform"), "ANDROID");
}

TEST_F(ClientTest, Authorization)
{
    const struct {
        const char *token, *header, *value;
    } cases[] = {
        {"secret", "Authorization", "secret"},
        {"0", "AuthorizationRequest", "7E4E705991D4C5642EAC5B6910113259"},
        {"", "AuthorizationRequest", "7E4E705991D4C5642EAC5B6910113259"},
    };
    std::optional<User>& user = ServiceFactory::instance().LoginService()._user;
    RequestMessage::Texts headers;
    CryptoUtils::PopulateWithAuthKey(headers);
    EXPECT_TRUE(headers.IsEmpty());
    for (const auto& c : cases) {
        headers.Clear();
        user = User{42, "", {}, c.token, ""};
        CryptoUtils::PopulateWithAuthKey(headers);
        EXPECT_EQ(headers.Count(), 1u);
        EXPECT_EQ(headers[c.header], c.value) << c.token;
    }
    EXPECT_EQ(CryptoUtils::Base64UrlEncode("ab"), "YWI");
    EXPECT_EQ(CryptoUtils::Base64UrlEncode("\xFB\xFF"), "-_8");
    const std::string token = CryptoUtils::Encode({"{\"a\":1}"}, "key");
    EXPECT_EQ(token.substr(0, token.rfind('.')),
              "eyJhbGciOiJIUzUxMiIsInR5cCI6IkpXVCIsImtpZCI6MH0.eyJEYXRhIjp7ImEiOjF9fQ");
    EXPECT_EQ(token.size() - token.rfind('.'), 87u); // a dot, then 64 bytes in Base64
    EXPECT_NE(CryptoUtils::JWTEncrypt({"{\"a\":1}"}), token) << "the app's own key signs it";
}

TEST(Response, DescribesItself)
{
    QirelResponse response;
    response._statusCode = 200;
    EXPECT_EQ(response.ToString(), "[ResponseMessage] _statusCode = 200, _entity = , _message = ");
}

TEST_F(ClientTest, TheSchoolHearsThatSomethingWasPlayed)
{
    SignInAs(1001);
    int code = 0;
    auto& reports = Make("Reports", nullptr).Add<ReportsService>();
    reports.ReportContentPlayed("CWG_1", 12.7f, [&](const auto& answer) { code = answer._statusCode; });
    RunUntilAnswered();
    EXPECT_EQ(code, 200);
}

TEST_F(ClientTest, AnotherSchoolForgetsAllSettings)
{
    SecretSettings::Set("login", "kept");
    _client->SetBuildType(BuildType::Production);
    EXPECT_EQ(SecretSettings::GetText("login"), "kept");
    _client->SetBuildType(BuildType::Staging);
    EXPECT_EQ(SecretSettings::GetText("login", "gone"), "gone");
    EXPECT_EQ(_client->_buildType(), BuildType::Staging);
}

TEST_F(ClientTest, AFileOfServersIsReadAsPeopleWriteIt)
{
    Files::Write("real.json", R"({"_api": "https://api.test", "_bucket": "files.test/", "_addresses": {"online": ""},
                                  "_tokens": {"Uploads": "file:upload.key", "Spreadsheet": "abc"}})");
    testing::internal::CaptureStderr();
    const Servers servers = Servers::ReadFrom(DataFolder() + "../app/real.json");
    const std::string told = testing::internal::GetCapturedStderr();
    EXPECT_EQ(servers._api, "https://api.test/");
    for (const char* slip : {"_bucket begins", "_addresses.online is missing", "_addresses.configuration is missing",
                             "_linkDomain is missing"})
        EXPECT_NE(told.find("/app/real.json: " + std::string(slip)), told.npos) << slip;

    Files::Write("upload.key", "secret\n", Files::Readers::Owner);
    Servers::Use(servers);
    EXPECT_EQ(Servers::Token("Uploads"), "secret");
    EXPECT_EQ(Servers::Token("Spreadsheet"), "abc");
}

TEST_F(ClientTest, TheLogTellsWhyNothingCame)
{
    for (const school::Fault fault : {school::Fault::Page, school::Fault::Cut, school::Fault::Missing}) {
        _door.Spoil(fault, "rewards");
        testing::internal::CaptureStderr();
        Ask(Requests::RewardSystem::GetRewards(1001));
        const std::string told = testing::internal::GetCapturedStderr();
        EXPECT_NE(told.find("rewards: 374, "), told.npos) << told;
    }
}

TEST_F(ClientTest, AddressesByEnvironment)
{
    Servers servers;
    servers._api = "https://{}.api.test/";
    servers._bucket = "https://{}.files.test/";
    servers._fixedApi["Staging2"] = "https://second.test/v1.4/";
    servers._tokens["Staging"] = "s";
    Servers::Use(servers);
    const struct {
        BuildType type;
        const char *host, *bucket;
    } cases[] = {
        {BuildType::PreDev, "https://predev.api.test/v1.4/", "https://dev.files.test/"},
        {BuildType::Staging2, "https://second.test/v1.4/", "https://staging.files.test/"},
        {BuildType::Production, "https://prod-v5.api.test/v1.4/", "https://prod-v5.files.test/"},
        {BuildType::Perf, "https://perf.api.test/v1.4/", "https://perf.files.test/"},
        {BuildType(77), "https://dev.api.test/v1.4/", "https://dev.files.test/"},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(QirelClient::GetHostUrl(c.type), c.host);
        EXPECT_EQ(QirelClient::GetBucketUrl(c.type), c.bucket);
    }
    QirelClient& client = Make("Client", nullptr).Add<QirelClient>();
    client.Initialize(BuildType::Staging);
    EXPECT_EQ(client.GetAuthToken(), "s");
    EXPECT_EQ(client.GetFileUploadEndPoint(), "https://staging.api.test/upload-files?path=");
    EXPECT_EQ(client.TransformUrlToActiveBucket("https://prod-v5.files.test/a.png"),
              "https://staging.files.test/a.png");
    EXPECT_EQ(client.TransformUrlToActiveBucket("https://prod-v5.files.test/dev.png"),
              "https://prod-v5.files.test/dev.png");
    EXPECT_EQ(client.TransformUrlToActiveBucket("{bucket}a.png"), "https://staging.files.test/a.png");
    EXPECT_EQ(client.TransformUrlToActiveBucket(""), "");
    client.Destroy();
}
