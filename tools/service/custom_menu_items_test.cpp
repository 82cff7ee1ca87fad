#include "backend/client/servers.h"
#include "engine/net/http.h"
#include "engine/net/test_server.h"
#include "engine/scene/world.h"
#include "tools/service/custom_menu_items.h"
#include <gtest/gtest.h>

using namespace CustomMenuItems;

namespace {

class Caller final : public Component {
    DESCRIBE(Caller, Component)
};

class ServiceClient : public testing::Test {
protected:
    ServiceClient()
    {
        Servers servers;
        servers._addresses["content management"] = _server.Address("/");
        servers._addresses["spreadsheet"] = _server.Address("/exec");
        servers._tokens["Spreadsheet"] = "abc";
        Servers::Use(servers);
        World::Root();
        _caller = &Make("Caller", nullptr).Add<Caller>();
    }
    ~ServiceClient() override { _caller->Owner().DestroyNow(); }

    void Run(int status, const std::string& body, Routine call)
    {
        _answer = TestServer::Answer(status, body);
        _heard = "nothing";
        for (const Ref<Job> job = _caller->Start(std::move(call)); job; World::Frame(1 / 60.0))
            Http::WaitForNews(0.01f);
    }
    template <class T>
    auto HearCount()
    {
        return [this](const T* all) { _heard = all ? std::to_string(std::ranges::distance(*all)) : "none"; };
    }
    Outcome HearOutcome()
    {
        return [this](bool isGood) { _heard = isGood ? "yes" : "no"; };
    }

    std::string _answer, _heard;
    TestServer _server{[this](const TestServer::Request&) { return _answer; }};
    Ref<Caller> _caller;
};

}

COMPONENT(Caller);

TEST_F(ServiceClient, EachCallReadsEachAnswerItsOwnWay)
{
    const struct {
        int status;
        const char *body, *ids, *books, *post;
    } cases[] = {
        {200, "{}", "0", "0", "yes"},   {200, R"({"IB001": {"_name": "a"}, "IB002": {}})", "2", "2", "yes"},
        {200, "", "none", "0", "yes"},  {200, "null", "none", "0", "yes"},
        {200, "[]", "none", "0", "no"}, {200, "<html>Sorry</html>", "none", "none", "no"},
        {201, "{}", "0", "0", "no"},    {500, "{}", "none", "none", "no"},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(std::to_string(c.status) + " " + c.body);
        Run(c.status, c.body, GetToolsIds(HearCount<std::vector<std::string>>()));
        EXPECT_EQ(_heard, c.ids);
        Run(c.status, c.body, GetInteractive3DBooksIds(HearCount<std::vector<std::string>>()));
        EXPECT_EQ(_heard, c.ids);
        Run(c.status, c.body, GetInteractive3DBooksInfo(HearCount<TextMap<BookInfoObject>>()));
        EXPECT_EQ(_heard, c.books);
        Run(c.status, c.body, PostDataToLCMSDb("[{}]", HearOutcome()));
        EXPECT_EQ(_heard, c.post);
    }
}

TEST_F(ServiceClient, EveryWriteHasAnIdOfItsOwn)
{
    Run(200, "", PostBookInfoToLCMSDb("[1]", {}));
    Run(200, "", PostBookInfoToLCMSDb("[1]", {}));
    Run(200, "", PostBookOCRDataToLCMSDb("[2]", {}));
    Run(200, "", DuplicateContent("MCQ", "A", "B", HearOutcome()));
    EXPECT_EQ(_heard, "nothing");
    const auto sent = _server.Requests();
    ASSERT_EQ(sent.size(), 3u);
    EXPECT_TRUE(sent[0]._path.starts_with("/api/templates/Interactive3DBooksInfo?uploadId="));
    EXPECT_NE(sent[0]._path, sent[1]._path);
    EXPECT_TRUE(sent[2]._path.starts_with("/api/templates/Interactive3DBooksOCRData?uploadId="));
    EXPECT_EQ(sent[2]._method + sent[2]._body, "PUT[2]");
}

TEST_F(ServiceClient, TheSpreadsheetTakesAForm)
{
    for (const auto& [body, outcome] : {std::pair{R"({"success": true})", "yes"}, {R"({"success": "yes"})", "no"}}) {
        Run(200, body, PostDataToGoogleSheet("A", "x&y", "Pages", HearOutcome()));
        EXPECT_EQ(_heard, outcome);
    }
    EXPECT_EQ(_server.Requests()[0]._path + " " + _server.Requests()[0]._body,
              "/exec?name=Pages&key=abc id=A&toolData=x%26y");
}
