#include "backend/requests/dispatch.h"
#include "backend/requests/requests.h"
#include "backend/tests/at_school.h"
#include "engine/net/http.h"
#include "engine/storage/files.h"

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
