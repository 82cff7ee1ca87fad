#include "bundle_load.h"
#include "engine/core.h"
#include "engine/scene/workers/workers.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "test_server.h"
#include <gtest/gtest.h>
#include <unistd.h>
#include <zip.h>

class Plane : public Component {
public:
    Picture _picture;
    int _seats = 1;
    DESCRIBE(Plane, Component, _picture, _seats)
};
COMPONENT(Plane);

namespace {

struct File {
    std::string _name, _content;
};
std::string Zip(const std::vector<File>& files)
{
    const std::string path = DataFolder() + "made.zip";
    zip* archive = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    for (const auto& [name, content] : files)
        zip_file_add(archive, name.c_str(), zip_source_buffer(archive, content.data(), content.size(), 0), 0);
    zip_close(archive);
    std::string bytes;
    EXPECT_TRUE(Files::Read(path, bytes));
    Files::Delete(path);
    return bytes;
}

const std::string First(32, '1'), Second(32, '2');

class BundleTest : public testing::Test {
protected:
    void SetUp() override
    {
        std::string folder = testing::TempDir() + "bundleXXXXXX";
        ASSERT_TRUE(mkdtemp(folder.data()));
        SetDataFolder(folder);
        World::Root();
    }
    void TearDown() override { Files::Delete(DataFolder()); }

    static std::string PlaneZip(int seats)
    {
        return Zip({{"Games/sky/", ""},
                    {"Games/sky/Plane.json", R"({"Plane":{"picture":"./wing","seats":)" + std::to_string(seats) + "}}"},
                    {"Games/sky/wing.png", "PNG"}});
    }
    static Bundle Load(const std::string& address, const std::string& version, std::string* error = nullptr)
    {
        BundleLoad load(address, version);
        for (int frame = 0; frame < 10 && !load.HasEnded(); ++frame) {
            while (Outside::IsUnderWay())
                usleep(500);
            World::Frame(1 / 60.0);
        }
        EXPECT_TRUE(load.HasEnded());
        if (error)
            *error = load.Error();
        return load.GetBundle();
    }
};

TEST_F(BundleTest, FetchedOnceThenCached)
{
    std::string zip = PlaneZip(2);
    TestServer server([&](const TestServer::Request&) { return TestServer::Answer(200, zip); });
    const std::string address = server.Address("/bundles/sky?x=1");
    {
        const Bundle bundle = Load(address, First);
        ASSERT_TRUE(bundle);
        EXPECT_EQ(bundle.Name(), "sky");
        EXPECT_EQ(bundle.Find<Picture>("Wing")._file.Text(), "Games/sky/wing.png");
        EXPECT_FALSE(bundle.FindObject("Bird"));
        ASSERT_TRUE(bundle.FindObject("Plane") && DataErrors().empty());
        const Plane& plane = *Copy(*bundle.FindObject("Plane"), nullptr).Get<Plane>();
        EXPECT_EQ(plane._seats, 2);
        EXPECT_EQ(plane._picture._file.Text(), "Games/sky/wing.png");
        EXPECT_TRUE(Load(address, First) == bundle);
        EXPECT_EQ(server.Requests().size(), 1u);
    }
    EXPECT_FALSE(Bundle::IsLoaded("sky"));

    zip = PlaneZip(7);
    const Bundle newer = Load(address, Second);
    ASSERT_TRUE(newer);
    EXPECT_EQ(newer.FindObject("Plane")->Get<Plane>()->_seats, 7);
    EXPECT_TRUE(BundleCache::Has("sky", First) && BundleCache::Has("sky", Second));
}

TEST_F(BundleTest, TheOtherUsersPicturesStay)
{
    Files::Write("sky", PlaneZip(2));
    Bundle one = Bundle::FromFile("sky");
    const Bundle two = Bundle::FromFile("sky");
    EXPECT_TRUE(one && one == two);
    BundleCache::DropAll();
    one = {};
    const std::string picture(two.Find<Picture>("wing")._file.Text());
    std::string content;
    EXPECT_TRUE(Files::Read("packed:/" + picture, content));
    EXPECT_EQ(content, "PNG");
    EXPECT_TRUE(two.FindObject("Plane"));
}

TEST_F(BundleTest, OnlySoundBundlesGetIntoTheCache)
{
    const std::string good = PlaneZip(2);
    std::string damaged = good;
    damaged[good.find("PNG")] = 'X';
    const std::string cases[] = {"<html>", "", good.substr(0, good.size() / 2), damaged, Zip({{"../../out", "x"}})};
    std::string answer;
    TestServer server([&](const TestServer::Request&) { return answer; });
    std::string error;
    for (const std::string& body : cases) {
        answer = TestServer::Answer(200, body);
        EXPECT_FALSE(Load(server.Address("/sky"), First, &error));
        EXPECT_FALSE(error.empty());
        EXPECT_FALSE(BundleCache::Has("sky", First));
        EXPECT_TRUE(Files::List("bundles/sky").empty());
    }
    EXPECT_FALSE(Files::Exists(DataFolder() + "bundles/out"));
    answer = TestServer::Answer(404, "none");
    EXPECT_FALSE(Load(server.Address("/sky"), First, &error));
    EXPECT_EQ(error, "status 404");
    EXPECT_FALSE(Load(server.Address("/sky"), "../../x", &error));
}

TEST_F(BundleTest, ASmallZipOfHugeFilesIsRefused)
{
    Files::Write("sky", Zip({{"sky.json", "{}"}, {"zeros", std::string(40 << 20, '\0')}}));
    EXPECT_FALSE(Bundle::FromFile("sky"));
    EXPECT_TRUE(Files::List("bundles/sky").empty());
}

TEST_F(BundleTest, HarmfulOrFaultyDataPlaysNothingAndLeavesTheCache)
{
    const auto chain = [](int files, int usesOfTheNext) {
        std::vector<File> all{{"sky.json", R"({"use":"0"})"}, {std::to_string(files) + ".json", "{}"}};
        for (int i = 0; i < files; ++i) {
            std::string children = "{}";
            for (int use = 0; use < usesOfTheNext; ++use)
                children += R"(,{"use":")" + std::to_string(i + 1) + "\"}";
            all.push_back({std::to_string(i) + ".json", R"({"children":[)" + children + "]}"});
        }
        return all;
    };
    const std::pair<std::vector<File>, const char*> cases[] = {
        {{{"sky.json", std::string(100'000, '[') + std::string(100'000, ']')}}, "too deep"},
        {chain(10, 10), "too large"},
        {chain(60, 1), "too long a chain"},
        {{{"sky.json", R"({"Plane":{"wheels":3}})"}}, "wheels"},
        {{{"sky.json", R"({"children":[{"use":"wing"}]})"}, {"wing.json", R"({"Wnig":{}})"}}, "Wnig"}};
    for (const auto& [files, mistake] : cases) {
        SCOPED_TRACE(mistake);
        ForgetPacked();
        Files::Write("sky", Zip(files));
        EXPECT_FALSE(Bundle::FromFile("sky").FindObject("sky"));
        ASSERT_FALSE(DataErrors().empty());
        EXPECT_NE(DataErrors().front().find(mistake), std::string::npos) << DataErrors().front();
        EXPECT_TRUE(Files::List("bundles/sky").empty());
    }
    ForgetPacked();
}

TEST_F(BundleTest, ItReplacesNoFileOfTheApp)
{
    Files::Write("sky", Zip({{"Kit/Card.json", "{}"}, {"Scenes/LoginScene.json", "[]"}}));
    const Bundle bundle = Bundle::FromFile("sky");
    ASSERT_TRUE(bundle);
    EXPECT_EQ(AssetPath("Kit/Card.json"), "assets/Kit/Card.json");
    EXPECT_EQ(AssetPath("Scenes/LoginScene.json"), "assets/Scenes/LoginScene.json");
}

}
