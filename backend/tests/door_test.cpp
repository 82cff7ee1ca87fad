#include "backend/client/servers.h"
#include "backend/requests/dispatch.h"
#include "backend/requests/requests.h"
#include "backend/tests/at_school.h"
#include "core/extensions/strings.h"
#include "engine/net/http.h"
#include "engine/storage/files.h"
#include "school/server/network.h"
#include <filesystem>
#include <httplib.h>
#include <netinet/in.h>
#include <span>
#include <sys/socket.h>
#include <unistd.h>

namespace {

/// Sends the school requests that don't come from the app.
class DoorTest : public AtSchool {
protected:
    HttpAnswer Send(HttpRequest request)
    {
        HttpAnswer got;
        Http::Send(nullptr, std::move(request), [&](HttpAnswer& answer) { got = answer; });
        RunUntilAnswered();
        return got;
    }
};

}

TEST_F(DoorTest, UploadsNeedTheirSignedAddressAndNeverBecomePages)
{
    SignInAs(1001);
    SignUploadResponse place;
    Backend::Dispatch(Requests::Student::Template::PostSignUpload("trick.html", 1001, {}),
                      [&](const ResponseMessage<SignUploadResponse>& answer) { place = answer._entity.value(); });
    RunUntilAnswered();
    const auto put = [&](std::string address, std::string bytes) {
        return Send({._address = std::move(address), ._method = "PUT", ._body = std::move(bytes)})._status;
    };
    EXPECT_EQ(put(place._readUrl, "<p>"), 403);
    EXPECT_EQ(put(place._readUrl + "x" + place._signedUrl.substr(place._readUrl.size()), "<p>"), 403);
    EXPECT_EQ(put(place._signedUrl, std::string(school::LargestUpload + 1, 'x')), 413);
    EXPECT_EQ(put(place._signedUrl, "<p>"), 200);
    EXPECT_EQ(put(place._signedUrl, "other"), 409);
    const HttpAnswer file = Send({._address = place._readUrl});
    EXPECT_EQ(file._body, "<p>");
    EXPECT_EQ(file.Header("Content-Type"), "application/octet-stream");
}

TEST_F(DoorTest, OnlyThoseWhoCanReadTheKeyGetCodesAndChangeTheSchool)
{
    std::string key, authorsKey;
    ASSERT_TRUE(Files::Read("school.key", key));
    EXPECT_TRUE(Files::Read("tools/school.key", authorsKey));
    EXPECT_EQ(authorsKey, key);
    EXPECT_EQ(Send({._address = _school._address})._body.find("MARYAM000001"), std::string::npos);
    EXPECT_EQ(Send({._address = _school._address + "?key=" + key})._status, 200);
    for (const std::string& shown : {std::string(), std::string("small-school"), key}) {
        const auto change = [&](std::string address, std::string method) {
            HttpRequest request{._address = _school._address + address, ._method = std::move(method)};
            request._headers = {{"Authorization", shown}};
            if (address.starts_with("upload"))
                request._form = {{"file", "bytes", "a.png", "image/png"}};
            else
                request._body = R"({"A": {}})";
            return Send(std::move(request))._status;
        };
        const int expected = shown == key ? 200 : 403;
        EXPECT_EQ(change("upload-files?path=books", "POST"), expected);
        EXPECT_EQ(change("api/templates/Books", "PUT"), expected);
        EXPECT_EQ(change("faults?kind=None", "POST"), expected);
    }
}

namespace {

/// Somebody at another address, who knows all numbers and codes, but hasn't signed anybody in.
class Stranger : public DoorTest {
protected:
    Stranger()
    {
        school::WriteFile(_folder + "/kept/children/one.json",
                          R"({"_name": "Nobody's business", "_dob": "02/29/2020"})");
        _client.set_interface("127.0.0.3");
        _client.set_read_timeout(300); // however busy the machine is
        for (const school::Account& account : _school.Accounts()) {
            const User& user = account._user;
            _secrets.insert(_secrets.end(), {account._code, user._authToken, user._mobile, user._email});
            for (const school::Student& child : account._students)
                _secrets.push_back(child._dob);
        }
        _secrets.push_back("Nobody's business");
        std::erase_if(_secrets, [](const std::string& secret) { return secret.size() < 2; });
    }
    void ExpectNoSecret(const std::string& question, const httplib::Result& answer)
    {
        ASSERT_TRUE(answer) << question;
        for (const std::string& secret : _secrets)
            EXPECT_EQ(answer->body.find(secret), std::string::npos) << question << " tells " << secret;
    }
    void Ask(const std::string& path) { ExpectNoSecret(path, _client.Get(path)); }
    void AskAllAbout(const std::string& id)
    {
        const std::string body = R"({"_studentId": ")" + id + R"(", "_payload": {"_studentId": ")" + id + "\"}}";
        for (const school::Routes& routes : school::AllRoutes())
            for (const school::Route& route : std::span(routes._first, routes._count)) {
                const std::string path = "/v1.4/" + Replaced(std::string(route._path), "{}", id) + "?studentId=" + id;
                if (route._method == "GET")
                    Ask(path);
                else if (route._method == "PUT")
                    ExpectNoSecret(path, _client.Put(path, body, "application/json"));
                else if (!route._path.starts_with("student-login")) // signing in needs a code, not a child's id
                    ExpectNoSecret(path, _client.Post(path, body, "application/json"));
            }
    }

    httplib::Client _client{"127.0.0.1", _door.Port()};
    std::vector<std::string> _secrets;
};

}

TEST_F(Stranger, HearsOfNoChildWhateverItAsks)
{
    for (const char* path : {"/", "/configuration", "/online", "/app/servers.json", "/terms", "/privacy", "/support"})
        Ask(path);
    const std::string storage = _school.BucketFolder();
    for (const auto& file : std::filesystem::recursive_directory_iterator(storage))
        if (const std::string type = file.path().extension(); type == ".json" || type == ".txt")
            Ask("/bucket" + file.path().string().substr(storage.size()));

    for (const school::Account& account : _school.Accounts()) {
        for (const char* folder : {"accounts/", "made/accounts/", "../accounts/", "../made/accounts/", "../children/"})
            Ask("/bucket/" + std::string(folder) + account._code + ".json");
        Ask("/codes/" + account._code + ".svg");
        for (const school::Student& child : account._students)
            for (const std::string& id : {std::to_string(child._studentId), child._id})
                AskAllAbout(id);
    }
}

TEST_F(Stranger, ChangesContentsIfHeIsAnAuthorWithTheKeyAndNothingElse)
{
    const std::string key = _school.ToolsKey();
    for (const std::string& shown : {std::string(), std::string("small-school"), key}) {
        _client.set_default_headers({{"Authorization", shown}});
        const int expected = shown == key ? 200 : 403;
        EXPECT_EQ(_client.Put("/api/templates/Books", R"({"A": {}})", "application/json")->status, expected);
        EXPECT_EQ(_client.Post("/upload-files?path=books", {{"file", "bytes", "a.png", "image/png"}})->status,
                  expected);
        EXPECT_EQ(_client.Get("/?key=" + shown)->status, 302) << "to the app";
        EXPECT_EQ(_client.Post("/faults?kind=None&key=" + shown)->status, 403);
    }
}

TEST_F(Stranger, IsNobodyOnTheSchoolsOwnMachine)
{
    for (const std::string& address : school::OwnAddresses()) {
        _client.set_interface(address);
        EXPECT_EQ(_client.Get("/?key=" + _school.ToolsKey())->status, 200) << address;
    }
}

TEST_F(Stranger, GetsInByNoSamplesCodeAndGuessesEverMoreSlowly)
{
    const auto signIn = [&](const std::string& code) {
        return _client.Post("/v1.4/student-login-uuid", R"({"_uuidCode": ")" + code + "\"}", "application/json");
    };
    const std::string own = _school.WithoutSamples().Accounts().at(0)._code;
    EXPECT_NE(signIn(own)->body.find("Nobody's business"), std::string::npos);
    for (const char* code : {"MARYAM000001", "LAYLA0000001"})
        ExpectNoSecret(code, signIn(code));
    EXPECT_EQ(_client.Get("/link-service/v1/url?url=x/MARYAM000001")->body, "{}");
    _school._sharesSamples = true;
    EXPECT_NE(signIn("MARYAM000001")->body.find("sample-token-1"), std::string::npos);

    using Clock = std::chrono::steady_clock;
    for (const auto& [address, tries] : {std::pair("127.0.0.3", 6), std::pair("127.0.0.1", 9)}) {
        _client.set_interface(address);
        const auto begun = Clock::now();
        for (int wrong = 0; wrong < tries; ++wrong) {
            _client.set_default_headers({{"X-Forwarded-For", "10.0.0." + std::to_string(wrong)}}); // a forged address
            signIn("WRONG0000000");
        }
        const auto guessing = Clock::now() - begun;
        EXPECT_GT(guessing, std::chrono::seconds(1)) << address;
        const auto typedWell = Clock::now();
        EXPECT_NE(signIn(own)->body.find("Nobody's business"), std::string::npos);
        EXPECT_EQ(Send({._address = _school._address + "online"})._body, "yes");
        EXPECT_LT(Clock::now() - typedWell, guessing / 2) << "the others get in at once, however busy the machine is";
    }
}

TEST_F(Stranger, FillsNoMemoryWithAShortRequest)
{
    const std::string film(100'000, 'x');
    school::WriteFile(_school.UploadFolder() + "/bucket/videos/long.mp4", film);
    std::string thousands = "bytes=0-";
    for (int part = 1; part < 2600; ++part)
        thousands += ",0-";
    const struct {
        std::string range;
        int status;
        size_t size;
    } rows[] = {
        {"bytes=0-", 206, film.size()},         {"bytes=10-19", 206, 10},      {"bytes=-10", 206, 10},
        {"bytes=0-9, 20-29", 200, film.size()}, {thousands, 200, film.size()},
    };
    for (const auto& row : rows) {
        const httplib::Result part = _client.Get("/bucket/videos/long.mp4", {{"Range", row.range}});
        EXPECT_EQ(part->status, row.status) << row.range;
        EXPECT_EQ(part->body.size(), row.size) << row.range;
    }

    const auto sendAs = [&](const char* form) {
        return _client.Post("/v1.4/student-login-uuid", {{"Content-Encoding", form}}, "{}", "application/json")->status;
    };
    EXPECT_EQ(sendAs("identity"), 200);
    for (const char* packed : {"gzip", "deflate", "br"})
        EXPECT_EQ(sendAs(packed), 415) << packed << " may hold any amount";
}

TEST_F(DoorTest, GrownUpsFindEveryPaperAndOnlyChildrensCodes)
{
    const Servers& servers = Servers::Current();
    std::vector<std::string> addresses{*servers._supportSites.Find("Production") + "support/?params=abc"};
    for (const char* paper : {"terms", "privacy policy", "support", "academy", "store"})
        addresses.push_back(Servers::Address(paper));
    for (const std::string& address : addresses)
        EXPECT_NE(Send({._address = address})._body.find("<h1>"), std::string::npos) << address;

    const std::string codes = Send({._address = _door.PageOfCodes()})._body;
    EXPECT_NE(codes.find("MARYAM000001"), codes.npos);
    for (const char* refused : {"REFUSED00306", "UPDATENOW409", "NOPROFILE001"})
        EXPECT_EQ(codes.find(refused), codes.npos) << refused;
    EXPECT_NE(Send({._address = _school.LinkOf("MARYAM000001")})._status, 400) << "what a tablet's own camera opens";
}

TEST_F(DoorTest, OnlyReadableFilesReachTheAppsTemplates)
{
    const auto upload = [&](const std::string& path, const std::string& name, std::string text) {
        HttpRequest request{._address = _school._address + "upload-files?path=" + path, ._method = "POST"};
        request._headers = {{"Authorization", _school.ToolsKey()}};
        request._form = {{"file", std::move(text), name, "text/plain"}};
        return Send(std::move(request))._status;
    };
    const std::string templates = "templates/JSONs";
    for (const char* path : {"templates/JSONs", "templates//JSONs/", "./templates/JSONs"})
        EXPECT_EQ(upload(path, "MCQ.txt", "{\"A\": "), 400) << path;
    EXPECT_EQ(upload(templates, "ContentMetadata.txt", "{}"), 400);
    EXPECT_FALSE(Files::Exists(_school.UploadFolder() + "/bucket/" + templates));
    EXPECT_EQ(upload(templates, "MCQ.txt", "{\"A\": {}}"), 200);
    EXPECT_EQ(upload(templates, "ContentMetadata.txt", ToJson(_school.Contents())), 200);
}

TEST_F(DoorTest, SlowCallersHoldUpNobody)
{
    std::vector<int> slow;
    for (int i = 0; i < 40; ++i) {
        sockaddr_in door{};
        door.sin_family = AF_INET;
        door.sin_port = htons(uint16_t(_door.Port()));
        door.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        slow.push_back(socket(AF_INET, SOCK_STREAM, 0));
        ASSERT_EQ(connect(slow.back(), reinterpret_cast<sockaddr*>(&door), sizeof door), 0);
        ASSERT_EQ(write(slow.back(), "GET", 3), 3);
    }
    EXPECT_EQ(Send({._address = _school._address + "online"})._body, "yes");
    for (int caller : slow) {
        char end = 0;
        EXPECT_EQ(recv(caller, &end, 1, MSG_DONTWAIT), -1) << "the school has waited for this one to the end";
        close(caller);
    }
}

TEST_F(DoorTest, AFullDiskIsNoAnswer)
{
    SignInAs(1001);
    std::filesystem::create_symlink("/dev/full", _folder + "/kept/1001.json.new");
    ErrorType heard = ErrorType::None;
    Backend::Dispatch(Requests::Gaming::Rewards::PostGameProgress(1001, "GP0020", 5, 1, 1),
                      [&](const ResponseMessage<std::string>& answer) { heard = answer._errorType; });
    RunUntilAnswered();
    EXPECT_EQ(heard, ErrorType::HttpError);
}
