#include "shell/developers/trials.h"
#include "backend/requests/dispatch.h"
#include "backend/requests/requests.h"
#include "backend/services/student_service.h"
#include "engine/device/device.h"
#include "engine/draw/camera.h"
#include "engine/scene/screen.h"
#include "engine/storage/files.h"
#include "engine/ui/looks/live_picture.h"
#include "engine/video/video_player.h"
#include "shell/boot/app_launcher.h"
#include "shell/uploads/file_uploader.h"

COMPONENT(ShareTest);
COMPONENT(StreamVideo);
COMPONENT(UploadTest);
COMPONENT(SimulateLogin);
COMPONENT(testspeech);

// ---- sharing ----

constexpr std::string_view TITLE = "Share title";
constexpr std::string_view TEXT = "This text will be shared";

void ShareTest::ShareText() { Device::Share(TITLE, TEXT); }
void ShareTest::ShareTextAndImage() { Device::Share(TITLE, TEXT, TakeScreenshot()); }

std::string ShareTest::TakeScreenshot()
{
    std::string path = DataFolder() + "screenshot.png";
    const Point size = Screen::Pixels();
    if (Camera* camera = Camera::Main())
        Files::Write(path, camera->Picture(int(size._x), int(size._y)).Png());
    return path;
}

// ---- films ----

void StreamVideo::PlayVideo(std::string_view url) { Start(Play(std::string(url))); }

void StreamVideo::DestroyOldVideo()
{
    if (auto player = Get<VideoPlayer>())
        player->Stop();
    image->SetTexture({});
}

Routine StreamVideo::Play(std::string url)
{
    DestroyOldVideo();
    Ref<VideoPlayer> player = Get<VideoPlayer>();
    if (!player)
        player = &Owner().Add<VideoPlayer>();
    player->Open(url);
    if (!player->Picture()) {
        Log("Preparing Video");
        co_await Seconds(1);
    }
    Log("Done Preparing Video");
    player->Play();
    Log("Playing Video");
    while (player && player->IsPlaying()) {
        image->SetTexture(player->Picture());
        Log("Video Time: {}", int(player->Position()));
        co_await NextFrame();
    }
    Log("Done Playing Video");
}

// ---- uploads ----

void UploadTest::OnStart()
{
    AppLauncher::instance()->WhenDataReady(this, [this] { OnPlayerReady(); });
}

void UploadTest::OnPlayerReady()
{
    const FileData picture{.fileName = "testImageToupload.png",
                           .fileType = FileType::IMAGE,
                           .data = "",
                           .endPointURL = "OCRToolData/books_pages",
                           .fileLocalPath = DataFolder()};
    FileUploader::ReadAndUploadFile(*this, picture, [](const FileUploadResponse&) {});
}

// ---- signing in ----

void SimulateLogin::OnStart()
{
    School().OnSetCurrentProfile.Add(this, [this](const Profile* profile) {
        if (profile)
            LoggedInStudentData = *profile;
    });
}

void SimulateLogin::TestGetNotifications()
{
    const auto& student = School()._currentStudent;
    if (student)
        Backend::Dispatch(Requests::Student::GetNotifications(student->_id), [](const auto&) {});
}

// ---- sound ----

std::vector<float>& AudioTools::IncreaseVolume(std::vector<float>& samples, float volumeMultiplier)
{
    for (float& sample : samples)
        sample *= volumeMultiplier;
    return samples;
}
