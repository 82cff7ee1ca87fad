#include "core/extensions/addresses.h"
#include "core/extensions/collections.h"
#include "core/extensions/delays.h"
#include "core/extensions/file_io.h"
#include "core/extensions/layout.h"
#include "core/extensions/login_parameters.h"
#include "core/extensions/permissions_handler.h"
#include "engine/scene/world.h"
#include "engine/storage/digests.h"
#include "engine/storage/json.h"
#include <gtest/gtest.h>

TEST(Extensions, AddressesLoseTheirHost)
{
    EXPECT_EQ(GetPathWithoutUrl("https://storage.some.com/avatars/1.png"), "avatars/1.png");
    EXPECT_EQ(GetPathWithoutUrl("https://storage.some.com/"), "");
    EXPECT_EQ(GetPathWithoutUrl("abcdef"), "ef");
    EXPECT_EQ(GetPathWithoutUrl("abc"), "");
    EXPECT_EQ(PercentDecoded("a%20b+%C3%A9"), "a b+\xC3\xA9");
    EXPECT_EQ(PercentDecoded("100%"), "100%");
}

TEST(Extensions, TextFilesAreKept)
{
    const std::string file = testing::TempDir() + "kept.txt";
    FileIO::DeleteFile(file);
    EXPECT_FALSE(FileIO::ReadFromPersistentStorage(file));
    EXPECT_TRUE(FileIO::WriteToPersistentStorage(file, "\xEF\xBB\xBF one")); // the byte order mark is no text
    EXPECT_EQ(FileIO::ReadFromPersistentStorage(file), " one\n");
    EXPECT_TRUE(FileIO::WriteToPersistentStorage(file, "two"));
    EXPECT_EQ(FileIO::ReadFromPersistentStorage(file), "two");
    FileIO::DeleteFile(file);
    EXPECT_FALSE(FileIO::ExistsInPersistentStorage(file));
}

static std::string Texts(const std::optional<LoginParameters>& parameters)
{
    return parameters ? ToJson(*parameters, {._compact = true}) : "none";
}

TEST(Extensions, SignInParameters)
{
    const struct {
        const char *pairs, *decoded;
    } cases[] = {
        {"a=1&b=2", R"({"a":"1","b":"2"})"},
        {"&&a=1&nothing&a=3&b=", R"({"a":"3","b":""})"},
        {"a=1=2", R"({"a":"1"})"},
    };
    for (const auto& c : cases) {
        LoginParameters info;
        info["code"] = ToBase64(c.pairs);
        EXPECT_EQ(Texts(EncodeDecodeUtility::DecodeBase64(info)), c.decoded) << c.pairs;
    }
    LoginParameters info;
    EXPECT_EQ(Texts(EncodeDecodeUtility::DecodeBase64(info)), "none");
    info["code"] = "no Base64!";
    EXPECT_EQ(Texts(EncodeDecodeUtility::DecodeBase64(info)), "none");

    LoginParameters given;
    given["student"] = "X";
    given["k"] = "V";
    EXPECT_EQ(Texts(EncodeDecodeUtility::GetLoginCredentials(given)),
              R"({"student":"X","_student":"X","_studentPassword":"X","k":"V","_k":"V"})");
}

TEST(Extensions, ShufflingKeepsAllAndReachesEveryOrder)
{
    int firsts[3] = {};
    for (int i = 0; i < 600; ++i) {
        const std::vector<int> list = Shuffled(std::vector<int>{0, 1, 2});
        EXPECT_EQ(list[0] + list[1] + list[2], 3);
        ++firsts[list[0]];
    }
    for (int count : firsts)
        EXPECT_NEAR(count, 200, 80);
}

namespace {
class Waiter final : public Component {
public:
    DESCRIBE(Waiter, Component)
};
COMPONENT(Waiter);
}

TEST(Extensions, DelaysEndWithTheirHost)
{
    Waiter& host = Make("Host", nullptr).Add<Waiter>();
    int calls = 0;
    PerformActionWithDelay(host, 0, [&] { calls += 1; });
    PerformActionWithInstruction(host, EndOfFrame(), [&] { calls += 10; });
    PerformActionWithDelay(host, 0.5f, [&] { calls += 100; });
    EXPECT_EQ(calls, 0);
    World::Frame(0.05);
    World::Frame(0.05);
    EXPECT_EQ(calls, 11);
    host.Hide();
    for (int i = 0; i < 20; ++i)
        World::Frame(0.05);
    EXPECT_EQ(calls, 11);
    host.Destroy();
}

TEST(Extensions, RectanglesStayWhereTheyAre)
{
    Object& parent = Make("Parent", nullptr);
    parent.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    parent.SetSize({400, 200});
    Object& child = Make("Child", &parent);
    child.SetAnchors({0, 0}, {0, 0});
    child.SetSize({100, 50});
    child.SetAnchored({100, 100});
    const Point3 place = child.Position();
    const struct {
        void (*hold)(Object&);
        Point min, max;
    } cases[] = {
        {&SetAnchorsToCorners, {0.125f, 0.375f}, {0.375f, 0.625f}},
        {&SetAnchorsToTopCenter, {0.5f, 1}, {0.5f, 1}},
        {&SetAnchorsToCenter, {0.25f, 0.5f}, {0.25f, 0.5f}},
    };
    for (const auto& c : cases) {
        c.hold(child);
        EXPECT_FLOAT_EQ(child.AnchorMin()._x, c.min._x);
        EXPECT_FLOAT_EQ(child.AnchorMax()._y, c.max._y);
        EXPECT_FLOAT_EQ(child.Position()._x, place._x);
        EXPECT_FLOAT_EQ(child.Position()._y, place._y);
        EXPECT_FLOAT_EQ(child.Size()._x, 100);
    }
    Object& hidden = Make("Template", &parent);
    Make("Label", &hidden);
    hidden.Hide();
    ClearChildren(parent);
    EXPECT_EQ(parent.ChildCount(), 1u);
    EXPECT_EQ(hidden.ChildCount(), 1u);
    parent.Destroy();
}

TEST(Extensions, PermissionsAreAnsweredOnce)
{
    Permissions::SetAnswer(Permission::Camera, PermissionAnswer::RefusedForGood);
    EXPECT_FALSE(PermissionsHandler::IsCameraAccessPermitted());
    std::vector<PERMISSION_STATUS> answers;
    PermissionsHandler::GetCameraPermission([&](PERMISSION_STATUS status) { answers.push_back(status); });
    for (int i = 0; i < 3; ++i)
        World::Frame(0.05);
    EXPECT_EQ(answers, std::vector{PERMISSION_STATUS::DENIED_AND_DONT_ASK});
}

TEST(Extensions, AListBeginsAgainAndAgain)
{
    const std::vector<int> three{0, 1, 2}, nothing;
    for (const auto [index, place] : {std::pair(0, 0u), {2, 2u}, {3, 0u}, {7, 1u}, {-1, 2u}, {-3, 0u}, {-7, 2u}})
        EXPECT_EQ(PlaceInTurn(three, index), place) << index;
    EXPECT_EQ(PlaceInTurn(three, size_t(0) - 1), 2u) << "a place may be counted down from the first";
    EXPECT_THROW((void)PlaceInTurn(nothing, 0), std::out_of_range);
}
