#include "core/vocabulary/storage_addresses.h"
#include "download_image.h"
#include "engine/net/http.h"
#include "engine/net/test_server.h"
#include "engine/scene/data.h"
#include "engine/scene/workers/workers.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "engine/ui/image.h"
#include "image_cache.h"
#include "image_download_handler.h"
#include "texture_promise_resolver.h"
#include "texture_queue.h"
#include <algorithm>
#include <cstring>
#include <filesystem>
#include <gtest/gtest.h>
#include <optional>
#include <thread>
#include <unistd.h>

namespace {
Texture OfSize(int width) { return Texture::FromPixels(width, 1, std::vector<uint8_t>(size_t(width) * 4, 255).data()); }

/// The number in a picture's address is its width in pixels: "/17.png" and "/a.png?v=17" are both 17 pixels wide. The
/// width tells the tests which picture they got.
struct PicturesTest : testing::Test {
    const std::string _folder = std::filesystem::temp_directory_path() / ("pictures_test_" + std::to_string(getpid()));
    std::atomic<int> _atOnce = 0, _mostAtOnce = 0;
    TestServer _school{[this](const TestServer::Request& request) {
        _mostAtOnce = std::max<int>(_mostAtOnce, ++_atOnce);
        std::this_thread::sleep_for(std::chrono::milliseconds(3));
        --_atOnce;
        const char* path = request._path.c_str();
        const int width = std::atoi(path + std::strcspn(path, "0123456789"));
        return width ? TestServer::Answer(200, OfSize(width).Png()) : TestServer::Answer(200, "<html>sorry</html>");
    }};
    ImageDownloadHandler* _pictures;

    PicturesTest()
    {
        SetDataFolder(_folder);
        _pictures = &Make("Pictures", nullptr).Add<ImageDownloadHandler>();
    }
    ~PicturesTest() override
    {
        _pictures->Owner().DestroyNow();
        std::filesystem::remove_all(_folder);
    }
    std::string Address(int width) const { return _school.Address("/" + std::to_string(width) + ".png"); }
    template <class F>
    static void WaitFor(F isDone)
    {
        for (int i = 0; i < 3000 && !isDone(); ++i)
            Frame();
        EXPECT_TRUE(isDone());
    }
    static void Frame()
    {
        Http::WaitForNews(0.01f);
        while (Workers::AreBusy())
            std::this_thread::yield();
        World::Frame(1 / 60.0);
    }
};

TEST_F(PicturesTest, NewestFirstAndFiveAtOnce)
{
    std::vector<int> answers;
    for (int width = 1; width <= 12; ++width)
        _pictures->GetImage({Address(width), [&](const Texture& texture, std::string_view, ErrorType error) {
                                 EXPECT_EQ(error, ErrorType::None);
                                 answers.push_back(texture.Width());
                             }});
    EXPECT_TRUE(answers.empty());
    WaitFor([&] { return answers.size() == 12; });
    EXPECT_GT(_mostAtOnce, 1);
    EXPECT_LE(_mostAtOnce, 5);
    const auto requests = _school.Requests(); // 1 to 5 were on their way before the others
    const auto asked = [&](std::string_view path) {
        return std::find_if(requests.begin(), requests.end(), [&](const auto& r) { return r._path == path; });
    };
    EXPECT_LT(asked("/12.png"), asked("/6.png"));

    answers.clear(); // all pictures are on the disk now
    _pictures->GetImage(
        {Address(3), [&](const Texture& texture, std::string_view, ErrorType) { answers.push_back(texture.Width()); }});
    EXPECT_EQ(answers, std::vector<int>{3});
    ImageDownloadHandler::ClearDirectory();
    EXPECT_FALSE(ImageDownloadHandler::IsOnDisk(Address(3)));
}

TEST_F(PicturesTest, AFileThatIsNoPictureIsNotKept)
{
    const std::string address = _school.Address("/sorry.png");
    ErrorType error{};
    const auto listener = [&](const Texture& texture, std::string_view, ErrorType type) {
        EXPECT_EQ(bool(texture), type == ErrorType::None);
        error = type;
    };
    _pictures->GetImage({address, listener});
    WaitFor([&] { return error != ErrorType{}; });
    EXPECT_EQ(error, ErrorType::HttpError);
    EXPECT_TRUE(Files::List("ImgCache").empty());

    Files::Write("ImgCache/" + NoCrap(Address(4)), "half a pict");
    error = {};
    _pictures->GetImage({Address(4), listener});
    WaitFor([&] { return error == ErrorType::None; });

    Http::PretendOffline = true;
    _pictures->GetImage({Address(5), listener});
    WaitFor([&] { return error == ErrorType::NoNetwork; });
    Http::PretendOffline = false;
}

TEST_F(PicturesTest, CellsThatAreUsedAgainNeverShowAnotherCellsPicture)
{
    Object& list = Make("List", nullptr);
    std::vector<ImageCache*> cells;
    for (int i = 0; i < 20; ++i) {
        Object& cell = Make("Cell", &list);
        cell.Add<Image>();
        cells.push_back(&cell.Add<ImageCache>());
    }
    std::vector<int> wanted(20);
    const auto check = [&](bool all) {
        for (size_t i = 0; i < cells.size(); ++i)
            if (const Texture shown = cells[i]->Get<Image>()->Shown(); shown || all)
                EXPECT_EQ(shown.Width(), wanted[i]);
    };
    for (int picture = 0; picture < 100; ++picture) {
        const size_t cell = size_t(picture) % 20;
        wanted[cell] = picture + 1;
        cells[cell]->Get<Image>()->SetTexture({});
        cells[cell]->LoadImage(Address(picture + 1));
        Frame();
        check(false);
    }
    for (int i = 0; i < 300; ++i)
        Frame();
    check(true);
    list.Destroy();
    Frame();
}

TEST_F(PicturesTest, PrefetchAnswersOnce)
{
    int answers = 0;
    bool success = false;
    const auto listener = [&](bool all, ErrorType) { ++answers, success = all; };
    TexturePromiseResolver::DownloadImages(listener, {Address(1), Address(2), "", Address(1)});
    WaitFor([&] { return answers == 1; });
    EXPECT_TRUE(success);
    TexturePromiseResolver::DownloadImages(listener, {Address(1), _school.Address("/sorry.png")});
    WaitFor([&] { return answers == 2; });
    EXPECT_FALSE(success);
}

/// Checks both DownloadImages(), which fetches pictures before a page opens, and GetImage(), which the page calls.
TEST_F(PicturesTest, AFormerPictureServesUntilTheNewOneHasCome)
{
    const auto widthOf = [&](std::string_view version) {
        const std::string address = _school.Address("/a.png") + std::string(version);
        std::optional<bool> isReady;
        TexturePromiseResolver::DownloadImages([&](bool all, ErrorType) { isReady = all; }, {address});
        WaitFor([&] { return isReady.has_value(); });
        std::optional<int> width;
        _pictures->GetImage({address, [&](const Texture& shown, std::string_view, ErrorType) {
                                 width = *isReady && shown ? shown.Width() : 0;
                             }});
        WaitFor([&] { return width.has_value(); });
        return *width;
    };
    EXPECT_EQ(widthOf("?v=5"), 5);
    Http::PretendOffline = true;
    EXPECT_EQ(widthOf("?v=6"), 5);
    Http::PretendOffline = false;
    EXPECT_EQ(widthOf("?v=6"), 6);
    EXPECT_EQ(widthOf(""), 6) << "an activity that knows no versions";
    EXPECT_EQ(_school.Requests().size(), 2u);
}

TEST_F(PicturesTest, ADevelopersPicture)
{
    Pack("Trial", R"({ "Image": {}, "ImageCache": {},
                       "ImageCacheTest": { "image": ".", "url": ")" +
                      Address(7) + "\" } }");
    Object& trial = Copy(*Packed("Trial"), nullptr);
    const auto& image = *trial.Get<Image>();
    WaitFor([&] { return image.Shown().Width() == 7; });
    auto& download = trial.Add<DownloadImage>();
    download.Start(download.LoadImage(Address(8)));
    WaitFor([&] { return image.Shown().Width() == 8; });
    EXPECT_FALSE(ImageDownloadHandler::IsOnDisk(Address(8)));
    trial.Destroy();
}

TEST(Pictures, TextureQueueLetsTheLongestUnusedGo)
{
    TextureQueue queue(10);
    for (int i = 0; i < 10; ++i)
        queue.Enqueue(std::to_string(i), OfSize(i + 1));
    EXPECT_EQ(queue.Find("0").Width(), 1);
    queue.Enqueue("new", OfSize(20));
    EXPECT_EQ(queue.Size(), 9u);
    EXPECT_TRUE(queue.Find("0"));
    EXPECT_FALSE(queue.Find("1"));
    EXPECT_FALSE(queue.Find("2"));
    TextureQueue small(2);
    for (int i = 0; i < 10; ++i)
        small.Enqueue(std::to_string(i), OfSize(1));
    EXPECT_EQ(small.Size(), 2u);
}
}
