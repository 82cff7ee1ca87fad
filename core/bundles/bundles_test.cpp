#include "core/bundles/ab_download_manager.h"
#include "core/vocabulary/content_metadata.h"
#include "engine/net/http.h"
#include "engine/net/test_server.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "engine/storage/settings.h"
#include <chrono>
#include <gtest/gtest.h>
#include <zip.h>

namespace {

/// A storage with the bundles "plane" and "boat"; anything else gets an error page.
class BundlesTest : public testing::Test {
protected:
    BundlesTest()
    {
        std::string folder = testing::TempDir() + "bundlesXXXXXX";
        SetDataFolder(mkdtemp(folder.data()));
        ReopenSettings();
        _zip = MakeZip();
        Begin();
    }
    ~BundlesTest() override
    {
        _bundles->Owner().DestroyNow();
        Files::Delete(DataFolder());
    }

    /// Does what a new start of the app does.
    void Begin()
    {
        if (_bundles)
            _bundles->Owner().DestroyNow();
        _bundles = &Make("Bundles", nullptr).Add<ABDownloadManager>();
        _bundles->_downloadProgressListener.Add(nullptr, [this](const ABDownloadProgress& download) {
            const std::string step =
                download._request->_id + " " + std::string(EnumName(download._downloadState)) + ",";
            if (!_heard.ends_with(step))
                _heard += step;
        });
    }
    ABDownloadRequest Request(const std::string& name, char version) const
    {
        return {name, _storage.Address("/bundles/" + name), std::string(32, version)};
    }
    void Run(Function<bool()> isDone)
    {
        const auto start = std::chrono::steady_clock::now();
        while (!isDone() && std::chrono::steady_clock::now() - start < std::chrono::seconds(10)) {
            Http::WaitForNews(0.005f);
            World::Frame(1 / 60.0);
        }
        EXPECT_TRUE(isDone());
    }
    std::string Download(const std::vector<ABDownloadRequest>& requests)
    {
        _heard.clear();
        for (const ABDownloadRequest& request : requests)
            _bundles->Download(request);
        Run([&] { return !_bundles->IsBundleDownloadQueued(requests.back()._id); });
        return _heard;
    }
    size_t Fetched() const { return _storage.Requests().size(); }

    std::string _zip;
    TestServer _storage{[this](const TestServer::Request& request) {
        const bool isThere = request._path.ends_with("plane") || request._path.ends_with("boat");
        return TestServer::Answer(200, isThere ? _zip : "<html>sorry</html>");
    }};
    Ref<ABDownloadManager> _bundles;
    std::string _heard;

private:
    static std::string MakeZip()
    {
        const std::string path = DataFolder() + "made.zip", content = "{}";
        zip* archive = zip_open(path.c_str(), ZIP_CREATE, nullptr);
        zip_file_add(archive, "Games/Plane.json", zip_source_buffer(archive, content.data(), content.size(), 0), 0);
        zip_close(archive);
        std::string bytes;
        EXPECT_TRUE(Files::Read(path, bytes));
        return bytes;
    }
};

}

TEST_F(BundlesTest, OneAfterTheOtherInTheirOrder)
{
    EXPECT_EQ(Download({Request("plane", '1'), Request("lost", '1'), Request("boat", '1')}),
              "plane Queued,plane Downloading,lost Queued,boat Queued,"
              "plane Downloading,plane Downloaded,lost Downloading,lost Failed,boat Downloading,boat Downloaded,");
    EXPECT_EQ(_bundles->GetBundleProgress("plane")._downloadState, DownloadState::Downloaded);
    EXPECT_EQ(_bundles->GetBundleProgress("lost")._downloadState, DownloadState::NotDownloading);
    EXPECT_FALSE(_bundles->IsBundleDownloaded("lost"));

    // A bundle that is already on the device goes through the same states, but isn't fetched again.
    EXPECT_EQ(Download({Request("plane", '1')}), "plane Queued,plane Downloading,plane Downloaded,");
    EXPECT_EQ(Fetched(), 3u);
}

TEST_F(BundlesTest, OneVersionIsKeptAndFoundAtTheNextStart)
{
    Download({Request("plane", '1'), Request("plane", '2')});
    EXPECT_FALSE(BundleCache::Has("plane", std::string(32, '1')));

    ContentMetadata plane("plane", ContentType::MiniGames, "games/plane"), boat("boat", ContentType::MiniGames, "boat");
    plane._androidHash = std::string(32, '2');
    Begin();
    _bundles->InitializeProgressDictionary({plane, boat});
    EXPECT_TRUE(_bundles->IsBundleDownloaded("plane"));
    EXPECT_FALSE(_bundles->IsBundleDownloaded("boat"));

    int loaded = 0, none = 0;
    const auto hear = [&](const Bundle& bundle) { ++(bundle.FindObject("Plane") ? loaded : none); };
    _bundles->GetDownloadedBundle(Request("boat", '1'), hear);
    EXPECT_EQ(none, 1);
    _bundles->GetDownloadedBundle(Request("plane", '2'), hear);
    Run([&] { return loaded == 1; });
    EXPECT_EQ(Fetched(), 2u);
}

TEST_F(BundlesTest, OneCanComeWithTheApp)
{
    const std::string folder = DataFolder() + "app/";
    Files::Write(folder + "plane", _zip);
    AddAssets(folder);
    const ContentMetadata plane("1", ContentType::MiniGames, "games/plane");
    EXPECT_EQ(Download({GetABRequestLocalContents(plane)}), "plane Queued,plane Downloading,plane Downloaded,");
    EXPECT_EQ(Fetched(), 0u);
    RemoveAssets(folder);
}
