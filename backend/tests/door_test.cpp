#include "backend/client/servers.h"
#include "backend/requests/dispatch.h"
#include "backend/requests/requests.h"
#include "backend/tests/at_school.h"
#include "engine/net/http.h"
#include "engine/storage/files.h"
#include <filesystem>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

namespace {

/// Somebody who isn't the app knocks at the school.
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

TEST_F(DoorTest, ForeignPagesGetNoCodesAndChangeNothing)
{
    for (const char* path : {"", "codes/MARYAM000001.svg"}) {
        HttpRequest request{._address = _school._address + path};
        EXPECT_EQ(Send(request)._status, 200);
        request._headers = {{"Host", "stranger.test"}};
        EXPECT_EQ(Send(request)._status, 403);
    }
    const auto isTakenFrom = [&](std::string origin) {
        HttpRequest request{._address = _school._address + "upload-files?path=books", ._method = "POST"};
        request._headers = {{"Origin", std::move(origin)}};
        request._form = {{"file", "bytes", "a.png", "image/png"}};
        Send(std::move(request));
        return Files::Exists(_school.UploadFolder() + "/bucket/books/a.png");
    };
    EXPECT_FALSE(isTakenFrom("http://stranger.test"));
    EXPECT_TRUE(isTakenFrom("http://localhost:" + std::to_string(_door.Port())));
}

TEST_F(DoorTest, TheStorageTellsNothingAboutChildren)
{
    for (const std::string& code : _school.StudentCodes())
        for (const char* folder : {"accounts/", "made/accounts/", "../accounts/", "../made/accounts/"}) {
            const std::string path = folder + code + ".json";
            EXPECT_NE(Send({._address = _school._address + "bucket/" + path})._status, 200) << path;
        }
}

TEST_F(DoorTest, GrownUpsFindEveryPaperAndOnlyChildrensCodes)
{
    const Servers& servers = Servers::Current();
    std::vector<std::string> addresses{*servers._supportSites.Find("Production") + "support/?params=abc"};
    for (const char* paper : {"terms", "privacy policy", "support", "academy", "store"})
        addresses.push_back(Servers::Address(paper));
    for (const std::string& address : addresses)
        EXPECT_NE(Send({._address = address})._body.find("<h1>"), std::string::npos) << address;

    const std::string codes = Send({._address = _school._address})._body;
    EXPECT_NE(codes.find("MARYAM000001"), codes.npos);
    for (const char* refused : {"REFUSED00306", "UPDATENOW409", "NOPROFILE001"})
        EXPECT_EQ(codes.find(refused), codes.npos) << refused;
}

TEST_F(DoorTest, OnlyReadableFilesReachTheAppsTemplates)
{
    const auto upload = [&](const std::string& path, const std::string& name, std::string text) {
        HttpRequest request{._address = _school._address + "upload-files?path=" + path, ._method = "POST"};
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
    EXPECT_EQ(Send({._address = _school._address + "online", ._longestSilence = 1})._body, "yes");
    for (int caller : slow)
        close(caller);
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
