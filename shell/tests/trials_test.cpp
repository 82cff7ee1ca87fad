#include "backend/client/servers.h"
#include "backend/services/service_factory.h"
#include "backend/services/student_service.h"
#include "engine/device/device.h"
#include "engine/net/http.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "engine/video/video_player.h"
#include "shell/boot/app_launcher.h"
#include "shell/developers/trials.h"
#include "shell/device/device_info_handler.h"
#include "shell/tests/on_screen.h"
#include <filesystem>

using Trials = OnScreen;

TEST_F(Trials, SharingAndSound)
{
    std::string did;
    Device::Did.Add(&*_screens, [&](std::string_view what) { did += std::string(what) + "; "; });
    auto& share = Make("Share", &_screens->Owner()).Add<ShareTest>();
    share.ShareText();
    share.ShareTextAndImage();
    EXPECT_EQ(did, "shares \"Share title\"; shares \"Share title\"; ");
    std::string shared;
    EXPECT_TRUE(Files::Read("Shared.txt", shared));
    EXPECT_NE(shared.find("screenshot.png"), shared.npos);

    std::vector<float> samples{0.1f, -0.2f};
    EXPECT_EQ(AudioTools::IncreaseVolume(samples, 2), (std::vector{0.2f, -0.4f}));
}

TEST_F(Trials, AFilmFromAnAddress)
{
    Pack("Film", R"({ "rect": [640, 360], "LivePicture": {}, "StreamVideo": { "image": "." } })");
    Object& film = Copy(*Packed("Film"), &_screens->Owner());
    auto& stream = *film.Get<StreamVideo>();
    stream.PlayVideo(std::filesystem::absolute("school/files/videos/sun.mp4").string());
    RunUntil([&] { return film.Get<VideoPlayer>()->Position() > 0.5f; });
    stream.DestroyOldVideo();
    EXPECT_FALSE(film.Get<VideoPlayer>()->IsPlaying());
}

TEST_F(Trials, TheSchoolGetsTheUploadAndTheRequests)
{
    Servers servers = Servers::Current();
    servers._addresses["content management"] = _school._address;
    Servers::Use(servers);
    Files::Write("testImageToupload.png", "a picture");

    auto& launcher = Make("AppLauncher", &_screens->Owner()).Add<AppLauncher>();
    launcher.SwitchOn(false); // doesn't start the app: this test raises _onDataReady itself
    Object& trials = Make("Trials", &_screens->Owner());
    trials.Add<UploadTest>();
    auto& login = trials.Add<SimulateLogin>();
    Run(0.1f);
    launcher._onDataReady.Raise();
    const std::string sent = _school.UploadFolder() + "/bucket/OCRToolData/books_pages/testImageToupload.png";
    RunUntil([&] { return Files::Exists(sent); });

    SignInAs(1001);
    const std::string device = ToJson(DeviceInfoHandler::_instance().GetDeviceInfo(), {._compact = true});
    EXPECT_TRUE(device.starts_with(R"({"_studentId":1001,"_firebaseToken":null,"_appVersion":")")) << device;
    EXPECT_TRUE(device.ends_with(R"("_appLanguage":"AR"})")) << device;
    login.TestGetNotifications();
    EXPECT_GT(Http::UnderWay(), 0);
    RunUntilAnswered();
}
