#include "backend/client/qirel_client.h"
#include "backend/client/servers.h"
#include "backend/services/environment_service.h"
#include "backend/services/service_factory.h"
#include "content/assets/activity_download_progress.h"
#include "content/assets/loading_progress.h"
#include "content/assets/remote_assets_resolver.h"
#include "core/audio/voice_over_handler.h"
#include "core/bundles/ab_download_manager.h"
#include "core/pictures/image_download_handler.h"
#include "engine/net/http.h"
#include "engine/net/test_server.h"
#include "engine/scene/data.h"
#include "engine/scene/workers/workers.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "engine/ui/slider.h"
#include <gtest/gtest.h>
#include <set>
#include <thread>
#include <zip.h>

namespace {

struct Environment final : IEnvironmentService {
    void Initialize() override {}
};

/// A storage that has every file except the missing ones.
class RemoteAssetsTest : public testing::Test {
protected:
    RemoteAssetsTest()
    {
        std::string folder = testing::TempDir() + "assetsXXXXXX";
        SetDataFolder(mkdtemp(folder.data()));
        ReopenSettings();
        _zip = MakeZip();
        EXPECT_TRUE(Files::Read("packed:/sounds/chime.ogg", _sound));
        EXPECT_TRUE(Files::Read("packed:/pictures/duck.png", _picture));

        Servers servers;
        servers._bucket = _storage.Address("/");
        Servers::Use(servers);
        QirelClient::TemplatesBundleVersion = "1";
        _app = &Make("App", nullptr);
        _app->Add<VoiceOverHandler>();
        _app->Add<ABDownloadManager>();
        _app->Add<ImageDownloadHandler>();
        ServiceMaker<IEnvironmentService>::_make = []() -> std::shared_ptr<IEnvironmentService> {
            return std::make_shared<Environment>();
        };
        ServiceFactory::instance().EnvironmentService()._client = &_app->Add<QirelClient>();
    }
    ~RemoteAssetsTest() override
    {
        _app->DestroyNow();
        ServiceFactory::Reset();
        Files::Delete(DataFolder());
    }

    std::string Address(const std::string& file) const { return _storage.Address("/" + file); }
    static void Frame()
    {
        Http::WaitForNews(0.005f);
        while (Workers::AreBusy())
            std::this_thread::yield();
        World::Frame(1 / 60.0);
    }
    static void Run(Function<bool()> isDone)
    {
        for (int i = 0; i < 2000 && !isDone(); ++i)
            Frame();
        EXPECT_TRUE(isDone());
    }
    static void RunUntilQuiet()
    {
        for (int quiet = 0; quiet < 10; quiet = Http::UnderWay() ? 0 : quiet + 1)
            Frame();
    }
    void Resolve(RemoteAssetsResolver& files)
    {
        files.ResolveAssets([this](bool success, ErrorType error) {
            _heard += success ? "all " : "failed ";
            _error = error;
        });
    }

    std::set<std::string> _missing; // change it only while no request is open
    std::string _sound, _picture, _zip;
    TestServer _storage{[this](const TestServer::Request& request) {
        if (_missing.contains(request._path))
            return TestServer::Answer(404, "<html>sorry</html>");
        if (request._path.ends_with(".png"))
            return TestServer::Answer(200, _picture);
        return TestServer::Answer(200, request._path.ends_with(".ogg") ? _sound : _zip);
    }};
    Object* _app;
    std::string _heard;
    ErrorType _error{};

private:
    static std::string MakeZip()
    {
        const std::string path = DataFolder() + "made.zip", content = "{}";
        zip* archive = zip_open(path.c_str(), ZIP_CREATE, nullptr);
        zip_file_add(archive, "World.json", zip_source_buffer(archive, content.data(), content.size(), 0), 0);
        zip_close(archive);
        std::string bytes;
        EXPECT_TRUE(Files::Read(path, bytes));
        return bytes;
    }
};

}

TEST_F(RemoteAssetsTest, AnswersOnceWhenEverythingIsThere)
{
    RemoteAssetsResolver files;
    Resolve(files);
    EXPECT_EQ(_heard, "all "); // there was nothing to fetch
    _heard.clear();

    files.AddAudio(Address("duck.ogg"));
    files.AddImage(Address("duck.png"));
    files.AddImage(Address("duck.png"));
    files.AddImage("");
    files.AddBundle("world");
    EXPECT_EQ(files.AssetsCount(), 3);
    EXPECT_EQ(files.AudioUrls(), std::vector{Address("duck.ogg")});
    EXPECT_EQ(files.ImageUrls(), std::vector{Address("duck.png")});

    auto& bar =
        *Copy(*Packed("Prefabs/TemplatesCommon/ActivityDownloadProgress"), _app).Get<ActivityDownloadProgress>();
    bar.Initialize(files.AssetsCount());
    // A different bundle arrives first, and mustn't be taken for the one that is awaited.
    ABDownloadManager::instance()->Download({"plane", Address("plane"), std::string(32, '0')});
    _missing = {"/templates/bundles/1/Android/world"};
    Resolve(files);
    Run([this] { return !_heard.empty(); });
    EXPECT_EQ(_heard, "failed ");
    EXPECT_EQ(_error, ErrorType::HttpError);
    RunUntilQuiet();
    const auto& slider = *bar.Owner().GetBelow<Slider>();
    Run([&] { return slider.Value() == 3; }); // sound, picture and the other bundle

    _missing.clear();
    _heard.clear();
    bar.Reset();
    Resolve(files);
    EXPECT_EQ(slider.Value(), 0);
    Run([this] { return !_heard.empty(); });
    EXPECT_EQ(_heard, "all ");
    EXPECT_EQ(files.AssetsCount(), 2); // sound and picture; the bundle's name is forgotten after a success
    Run([&] { return slider.Value() == 3; });
}

TEST_F(RemoteAssetsTest, TellsOneFailureAndForgetsEarlierAttempts)
{
    _missing = {"/duck.ogg", "/duck.png"};
    auto files = std::make_unique<RemoteAssetsResolver>();
    files->AddAudio(Address("duck.ogg"));
    files->AddImage(Address("duck.png"));
    Resolve(*files);
    Resolve(*files);
    RunUntilQuiet();
    EXPECT_EQ(_heard, "failed ");

    Resolve(*files);
    files.reset(); // the child left
    RunUntilQuiet();
    EXPECT_EQ(_heard, "failed ");
}

TEST_F(RemoteAssetsTest, TheLastStepIsLeftForTheEnd)
{
    auto& bar = *Copy(*Packed("Prefabs/TemplatesCommon/LoadingProgress"), _app).Get<LoadingProgress>();
    const auto& slider = *bar.Get<Slider>();
    int steps = 0;
    bar.Initialize(3);
    for (const float expected : {1, 2, 2}) {
        bar.Next([&] { ++steps; });
        for (int i = 0; i < 30; ++i)
            World::Frame(1 / 60.0);
        EXPECT_EQ(slider.Value(), expected);
    }
    EXPECT_EQ(steps, 3);
    bar.Complete([&] { ++steps; });
    Run([&] { return steps == 4; });
    EXPECT_EQ(slider.Value(), 3);
}
