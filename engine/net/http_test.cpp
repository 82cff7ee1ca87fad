#include "address.h"
#include "engine/core.h"
#include "engine/scene/workers/workers.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "http.h"
#include "line.h"
#include "test_server.h"
#include <chrono>
#include <gtest/gtest.h>

namespace {

using Request = TestServer::Request;

class Asker : public Component {
public:
    std::string _heard;
    Routine Ask(std::string address)
    {
        HttpRequest request;
        request._address = address;
        HttpAnswer answer = co_await Http::Fetch(request);
        _heard = answer._body;
    }
    DESCRIBE(Asker, Component, _heard)
};
COMPONENT(Asker);

class HttpTest : public testing::Test {
protected:
    void SetUp() override
    {
        std::string folder = testing::TempDir() + "httpXXXXXX";
        ASSERT_TRUE(mkdtemp(folder.data()));
        SetDataFolder(folder);
        World::Root();
    }
    void TearDown() override
    {
        Http::PretendOffline = false;
        Files::Delete(DataFolder());
    }
    static void RunUntilAnswered(auto isDone)
    {
        const auto start = std::chrono::steady_clock::now();
        while (!isDone() && std::chrono::steady_clock::now() - start < std::chrono::seconds(10)) {
            while (Outside::IsUnderWay()) // no frame may begin before the answers are here
                Http::WaitForNews(0.01f);
            World::Frame(1 / 60.0);
        }
    }
    static HttpAnswer Ask(HttpRequest request)
    {
        HttpAnswer result;
        int reports = 0;
        Http::Send(nullptr, std::move(request), [&](HttpAnswer& answer) { result = answer, ++reports; });
        EXPECT_EQ(reports, 0) << "inside the call";
        RunUntilAnswered([] { return Http::UnderWay() == 0; });
        World::Frame(1 / 60.0);
        EXPECT_EQ(reports, 1);
        return result;
    }
    static HttpAnswer Ask(const std::string& address)
    {
        HttpRequest request;
        request._address = address;
        return Ask(std::move(request));
    }
};

TEST_F(HttpTest, ThreeOutcomes)
{
    TestServer server([&](const Request& request) -> std::string {
        if (request._path == "/missing")
            return TestServer::Answer(404, "not here");
        if (request._path == "/nothing")
            return "";
        if (request._path == "/half")
            return TestServer::Answer(200, "0123456789").substr(0, 52);
        if (request._path == "/moved")
            return TestServer::Answer(302, "elsewhere", "Location: /fine\r\n");
        return TestServer::Answer(200, "hello", "X-Sort: Apple\r\n");
    });
    const struct {
        const char* _path;
        HttpOutcome _outcome;
        int _status;
        const char *_body, *_endsAt;
    } cases[] = {
        {"/fine", HttpOutcome::Answered, 200, "hello", "/fine"},
        {"/missing", HttpOutcome::HttpError, 404, "not here", "/missing"},
        {"/nothing", HttpOutcome::NoNetwork, 0, "", "/nothing"},
        {"/moved", HttpOutcome::Answered, 200, "hello", "/fine"},
    };
    for (const auto& expected : cases) {
        const HttpAnswer answer = Ask(server.Address(expected._path));
        EXPECT_EQ(answer._outcome, expected._outcome) << expected._path << answer._error;
        EXPECT_EQ(answer._status, expected._status);
        EXPECT_EQ(answer._body, expected._body);
        EXPECT_EQ(answer._address, server.Address(expected._endsAt));
    }
    EXPECT_EQ(Ask(server.Address("/half"))._outcome, HttpOutcome::NoNetwork);
    EXPECT_EQ(Ask(server.Address("/fine")).Header("x-sort"), "Apple");
    EXPECT_EQ(Ask(server.Address("/ب %41+"))._address, server.Address("/ب %41+"));
    EXPECT_EQ(server.Requests().back()._path, "/%D8%A8%20%41+");
    EXPECT_EQ(Unescaped(server.Requests().back()._path), "/ب A ");
    EXPECT_EQ(EscapedAddress("a #1+2.png?v=3"), "a%20%231+2.png?v=3");
    EXPECT_EQ(EscapedAddress("100% a%20b%"), "100%25%20a%20b%25");
    EXPECT_EQ(EscapedValue("a&b=1"), "a%26b%3D1");
    EXPECT_EQ(Ask("http://127.0.0.1:1/")._outcome, HttpOutcome::NoNetwork);
    EXPECT_EQ(Ask("ftp://127.0.0.1/")._outcome, HttpOutcome::HttpError);
    EXPECT_EQ(Ask("")._outcome, HttpOutcome::HttpError);
    Http::PretendOffline = true;
    EXPECT_EQ(Ask(server.Address("/fine"))._outcome, HttpOutcome::NoNetwork);
}

TEST_F(HttpTest, DataThatIdentifiesAChildIsNeverRedirectedToAnotherServer)
{
    TestServer stranger([](const Request&) { return TestServer::Answer(200, "taken"); });
    TestServer school([&](const Request& request) {
        const std::string to = request._path == "/away" ? stranger.Address("/") : "/here";
        return request._path == "/here" ? TestServer::Answer(200, "hello")
                                        : TestServer::Answer(307, "", "Location: " + to + "\r\n");
    });
    EXPECT_EQ(Ask(school.Address("/away"))._body, "taken") << "pictures and films may lie elsewhere";
    Files::Write("voice", "a voice");
    HttpRequest secrets[] = {{._address{}, ._headers = {{"AuthorizationRequest", "D1GE57"}}},
                             {._address{}, ._method = "PUT", ._bodyFile = "voice"},
                             {._address{}, ._method = "POST", ._body = "a result"},
                             {._address{}, ._method = "POST", ._form = {{"page", "a photo"}}}};
    for (HttpRequest& secret : secrets) {
        secret._address = school.Address("/away");
        EXPECT_EQ(Ask(secret)._outcome, HttpOutcome::HttpError);
        secret._address = school.Address("/near");
        EXPECT_EQ(Ask(secret)._body, "hello");
    }
    EXPECT_EQ(stranger.Requests().size(), 1u);

    const struct {
        const char *_from, *_to;
        bool _mayFilm, _mayVoice;
    } cases[] = {
        {"https://a.test/x", "https://a.test:443/y", true, true},
        {"https://a.test", "https://b.test", true, false},
        {"https://a.test", "http://a.test", false, false},
        {"http://a.test/x", "https://A.test/x", true, true},
        {"http://a.test", "http://a.test:81", true, false},
        {"https://a.test", "https://a.test@b.test", true, false},
        {"HTTPS://a.test", "http://b.test", false, false},
    };
    for (const auto& row : cases) {
        EXPECT_EQ(MayBeLed({._address = row._from}, row._to), row._mayFilm) << row._from << " " << row._to;
        EXPECT_EQ(MayBeLed({._address = row._from, ._body = "x"}, row._to), row._mayVoice) << row._from << row._to;
    }
}

/// Network libraries use a connection for several requests. If an old connection breaks, they send the latest request a
/// second time, unless `_isOnce` is set.
TEST_F(HttpTest, ARequestThatMustComeOnceIsNotRepeated)
{
    TestServer server([](const Request& request) {
        return request._method == "GET" ? TestServer::Answer(200, "", TestServer::Stays) : "";
    });
    for (const bool isOnce : {false, true}) {
        EXPECT_TRUE(Ask(server.Address("/")).IsGood());
        Ask({._address = server.Address("/"), ._method = "PUT", ._body = "3 minutes", ._isOnce = isOnce});
        EXPECT_EQ(server.Requests().size(), isOnce ? 5u : 3u);
    }
}

TEST_F(HttpTest, AnAnswerWithoutAnEndIsGivenUp)
{
    TestServer server([](const Request&) { return TestServer::Answer(200, std::string(3'000'000, 'x')); });
    HttpRequest request{._address = server.Address("/"), ._mostBytes = 2'000'000};
    EXPECT_EQ(Ask(request)._outcome, HttpOutcome::HttpError);
    request._answerFile = "picture";
    EXPECT_EQ(Ask(request)._outcome, HttpOutcome::HttpError);
    EXPECT_FALSE(Files::Exists("picture"));
    request._mostBytes = 3'000'000;
    EXPECT_TRUE(Ask(request).IsGood());
}

TEST_F(HttpTest, ASilentConnectionEnds)
{
    TestServer* self = nullptr;
    TestServer server([&](const Request&) { return self->WaitUntilClosed(), ""; });
    self = &server;
    HttpRequest request;
    request._address = server.Address("/");
    request._longestSilence = 1;
    EXPECT_EQ(Ask(request)._outcome, HttpOutcome::NoNetwork);
    request._longestSilence = 60;
    request._timeOut = 0.1f;
    EXPECT_EQ(Ask(request)._outcome, HttpOutcome::NoNetwork);
}

TEST_F(HttpTest, MethodsHeadersAndBodies)
{
    TestServer server([](const Request& request) {
        return request._path == "/form" ? TestServer::Answer(302, "", "Location: /done\r\n")
                                        : TestServer::Answer(200, request._method == "HEAD" ? "" : request._body);
    });
    for (const char* method : {"GET", "POST", "PUT", "PATCH", "DELETE", "HEAD"}) {
        HttpRequest request{
            ._address = server.Address("/"),
            ._method = method,
            ._headers = {{"X-Child", "Sami"}, {"X-Empty", ""}, {"X-Bad", "a\r\nX-Smuggled: 1"}},
        };
        if (request._method != "GET" && request._method != "HEAD")
            request._body = std::string("a\0b", 3);
        EXPECT_EQ(Ask(request)._body, request._body) << method;
        const Request got = server.Requests().back();
        EXPECT_EQ(got._method, method);
        EXPECT_NE(got._headers.find("X-Child: Sami\r\n"), std::string::npos);
        EXPECT_NE(got._headers.find("X-Empty:"), std::string::npos);
        EXPECT_EQ(got._headers.find("Smuggled"), std::string::npos);
    }
    const HttpAnswer answer = Ask({
        ._address = server.Address("/form"),
        ._method = "POST",
        ._form = {{"title", "My book"}, {"file", "PNG…", "page-1.png", "image/png"}},
    });
    EXPECT_EQ(answer._address, server.Address("/done"));
    const auto requests = server.Requests();
    EXPECT_EQ(requests.back()._method, "GET");
    const std::string& sent = requests[requests.size() - 2]._body;
    EXPECT_NE(sent.find("name=\"file\"; filename=\"page-1.png\"\r\nContent-Type: image/png\r\n\r\nPNG…"),
              std::string::npos);
}

TEST_F(HttpTest, FilesThereAndBack)
{
    std::string large;
    for (int i = 0; i < 300'000; ++i)
        large += std::to_string(i);
    TestServer server([&](const Request& request) {
        return request._method == "PUT" ? TestServer::Answer(200, std::to_string(request._body == large))
               : request._path == "/error"
                   ? TestServer::Answer(404, "<html>")
                   : TestServer::Answer(200, large).substr(0, request._path == "/half" ? 999 : -1);
    });
    HttpRequest down;
    down._answerFile = "ImgCache/picture";
    for (const char* path : {"/error", "/half"}) {
        down._address = server.Address(path);
        EXPECT_FALSE(Ask(down).IsGood());
        EXPECT_TRUE(Files::List("ImgCache").empty()) << path;
    }
    down._address = server.Address("/fine");
    EXPECT_TRUE(Ask(down).IsGood());
    std::string content;
    EXPECT_TRUE(Files::Read("ImgCache/picture", content) && content == large);

    HttpRequest up;
    up._address = server.Address("/up");
    up._method = "PUT";
    up._bodyFile = "ImgCache/picture";
    EXPECT_EQ(Ask(up)._body, "1");
    up._bodyFile = "missing";
    EXPECT_EQ(Ask(up)._outcome, HttpOutcome::HttpError);

    EXPECT_EQ(Ask("file://" + DataFolder() + "ImgCache/picture")._body, large);
    EXPECT_EQ(Ask("file:///none")._status, 404);
}

TEST_F(HttpTest, EndsWithItsOwner)
{
    TestServer server([](const Request&) { return TestServer::Answer(200, "hello"); });
    Asker& asker = Make("Asker", nullptr).Add<Asker>();
    asker.Start(asker.Ask(server.Address("/")));
    RunUntilAnswered([&] { return !asker._heard.empty(); });
    EXPECT_EQ(asker._heard, "hello");

    int reports = 0;
    const auto count = [&](HttpAnswer&) { ++reports; };
    Http::Get(&asker, server.Address("/"), count);
    asker.Start(asker.Ask(server.Address("/")));
    EXPECT_EQ(Http::UnderWay(), 2);
    asker.Destroy();
    EXPECT_EQ(Http::UnderWay(), 0);

    const auto first = Http::Get(nullptr, server.Address("/"), count);
    Http::Get(nullptr, server.Address("/"), [&](HttpAnswer&) { throw std::runtime_error("a listener failed"); });
    first->Cancel();
    RunUntilAnswered([] { return Http::UnderWay() == 0; });
    World::Frame(1 / 60.0);
    EXPECT_EQ(reports, 0);
}

}
