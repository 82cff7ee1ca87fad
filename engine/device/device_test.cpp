#include "device.h"
#include "dialogs.h"
#include "engine/core.h"
#include "engine/net/http.h"
#include "engine/net/test_server.h"
#include "engine/scene/log.h"
#include "engine/scene/workers/workers.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "gallery.h"
#include "messages.h"
#include "pdf.h"
#include "permissions.h"
#include "program.h"
#include "remote_values.h"
#include <gtest/gtest.h>
#include <unistd.h>

namespace {

/// Runs the test's routines.
class Teacher : public Component {
public:
    bool _isDone = false;
    Routine ReadBook(std::string file, std::vector<Point>* sizes, bool* isDrawn)
    {
        *sizes = co_await Pdf::PageSizes(file);
        *isDrawn = co_await Pdf::PageToPng(file, 1, 300, 400, "pages/page-1.png");
        _isDone = true;
    }
    Routine Wait(ProgramEnd* end, float mostSeconds)
    {
        std::vector<std::string> words{"sleep", "5"};
        *end = co_await RunProgram(std::move(words), mostSeconds);
        _isDone = true;
    }
    Routine Choose(std::vector<std::string>* files, int* option)
    {
        std::vector<std::string> endings{"pdf"};
        *files = co_await Dialogs::ChooseFiles("Open File", "/", endings);
        std::vector<std::string> options{"English", "Arabic"};
        *option = co_await Dialogs::ChooseOption("Language", options, 1);
        _isDone = true;
    }
    DESCRIBE(Teacher, Component, _isDone)
};
COMPONENT(Teacher);

class DeviceTest : public testing::Test {
protected:
    void SetUp() override
    {
        std::string folder = testing::TempDir() + "deviceXXXXXX";
        ASSERT_TRUE(mkdtemp(folder.data()));
        SetDataFolder(folder);
        ReopenSettings();
        Files::Write("device", std::string(9000, 'x')); // damaged
        _heard = Device::Did.Add(nullptr, [this](std::string_view what) { _did.emplace_back(what); });
        World::Root();
        _teacher = &Make("Teacher", nullptr).Add<Teacher>();
    }
    void TearDown() override
    {
        Device::Did.Remove(_heard);
        if (_teacher)
            _teacher->Destroy();
        World::Frame(0);
        ReopenSettings();
        Files::Delete(DataFolder());
    }
    static void Frame()
    {
        while (Outside::IsUnderWay())
            usleep(1000);
        World::Frame(1 / 60.0);
    }
    void RunUntilDone()
    {
        for (int frame = 0; frame < 100 && !_teacher->_isDone; ++frame)
            Frame();
    }
    static void Frames(int count)
    {
        while (count--)
            Frame();
    }
    bool Did(std::string_view what) const { return std::find(_did.begin(), _did.end(), what) != _did.end(); }

    Ref<Teacher> _teacher;
    std::vector<std::string> _did;
    uint32_t _heard = 0;
};

/// Two pages, the second one with a black square.
std::string SmallPdf()
{
    const std::string objects[] = {
        "<</Type/Catalog/Pages 2 0 R>>",
        "<</Type/Pages/Count 2/Kids[3 0 R 4 0 R]/MediaBox[0 0 595 842]>>",
        "<</Type/Page/Parent 2 0 R>>",
        "<</Type/Page/Parent 2 0 R/MediaBox[0 0 300 400]/Contents 5 0 R>>",
        "<</Length 18>>stream\n50 50 200 200 re f\nendstream",
    };
    std::string text = "%PDF-1.4\n", places;
    int number = 0;
    for (const std::string& object : objects) {
        char place[24];
        std::snprintf(place, sizeof place, "%010zu 00000 n \n", text.size());
        places += place;
        text += std::to_string(++number) + " 0 obj" + object + "endobj\n";
    }
    const std::string start = std::to_string(text.size());
    return text + "xref\n0 6\n0000000000 65535 f \n" + places + "trailer<</Size 6/Root 1 0 R>>\nstartxref\n" + start +
           "\n%%EOF";
}

TEST_F(DeviceTest, PdfPagesBecomePictures)
{
    std::vector<Point> sizes;
    bool isDrawn = false;
    Files::Write("book.pdf", SmallPdf());
    _teacher->Start(_teacher->ReadBook("book.pdf", &sizes, &isDrawn));
    RunUntilDone();
    ASSERT_EQ(sizes.size(), 2u);
    EXPECT_EQ(sizes[0]._x, 595);
    EXPECT_TRUE(isDrawn);
    EXPECT_GT(Files::Size("pages/page-1.png"), 100);

    _teacher->_isDone = false;
    Files::Write("book.pdf", "%PDF-1.4\nthis is none");
    _teacher->Start(_teacher->ReadBook("book.pdf", &sizes, &isDrawn));
    RunUntilDone();
    EXPECT_TRUE(_teacher->_isDone);
    EXPECT_TRUE(sizes.empty());
    EXPECT_FALSE(isDrawn);
}

TEST_F(DeviceTest, ProgramsEndInTimeAndWithTheirOwner)
{
    ProgramEnd end;
    _teacher->Start(_teacher->Wait(&end, 0.1f));
    RunUntilDone();
    EXPECT_EQ(end._status, -1);
    _teacher->Start(_teacher->Wait(&end, 100));
    EXPECT_TRUE(Outside::IsUnderWay());
    _teacher->Destroy();
    EXPECT_FALSE(Outside::IsUnderWay());
}

TEST_F(DeviceTest, OnlyGrownUpsGetOutAndOnlyToWebPagesAndLinkedApps)
{
    static Action leave;
    const std::string page = "https://school.example/a?b=1";
    Device::OpenAddress(page);
    Device::Gate = [](Action whenOpen) { leave = whenOpen; };
    int opened = 0;
    Device::OpenAddress(page, [&] { ++opened; });
    EXPECT_TRUE(_did.empty()) << "nobody has passed the gate";
    leave();
    EXPECT_TRUE(Did("opens " + page) && opened == 1);

    Device::Gate = [](Action whenOpen) { whenOpen(); };
    for (const std::string address : {"whatsapp://send?text=x", "mailto:a@b.example", "HTTP://school.example"}) {
        Device::OpenAddress(address);
        EXPECT_TRUE(Did("opens " + address));
    }
    _did.clear();
    const int errors = ErrorCount();
    const char* refused[] = {"file:///etc/passwd",
                             "javascript:alert(1)",
                             "smb://x.example/run.desktop",
                             "--help",
                             "",
                             "a b:c",
                             "FILE:x",
                             "sftp://x.example/run",
                             "https"};
    for (const char* address : refused)
        Device::OpenAddress(address, [&] { ++opened; });
    EXPECT_EQ(ErrorCount(), errors + int(std::size(refused)));
    EXPECT_TRUE(_did.empty() && opened == 1);
    Device::Gate = nullptr;
}

TEST_F(DeviceTest, PrintsSharesAndKeepsPictures)
{
    TestServer server([](const TestServer::Request& request) {
        return TestServer::Answer(200, request._path == "/run.desktop" ? SmallPdf() : "[Desktop Entry]\nExec=%PDF-");
    });
    for (const char* program : {"/01.pdf", "/run.desktop?1", "/../../x"})
        Device::Print(server.Address(program));
    Frames(3);
    EXPECT_TRUE(Files::List("Printed").empty() && _did.empty()) << "desktops run such files";
    Device::Print(server.Address("/run.desktop"));
    Device::Share("Look", "what I made", "picture.png");
    std::string first = "?", second = "?", failed = "?";
    Gallery::Save("JPEG", "FreeDraw", "My album", "jpg", [&](std::string_view path) { first = path; });
    Gallery::Save("JPEG", "FreeDraw", "My album", "jpg", [&](std::string_view path) { second = path; });
    Gallery::Save("JPEG", "../../x", "My album", "jpg", [&](std::string_view path) { failed = path; });
    EXPECT_EQ(first, "?") << "inside the call";
    Frames(3);
    EXPECT_EQ(first, DataFolder() + "Gallery/My album/FreeDraw.jpg");
    EXPECT_EQ(second, DataFolder() + "Gallery/My album/FreeDraw_2.jpg");
    EXPECT_EQ(failed, "");
    EXPECT_EQ(Files::List("Printed"), std::vector<std::string>{"run.pdf"});
    EXPECT_TRUE(Files::Exists("Shared.txt"));
}

TEST(GalleryFolder, IsTheDesktopsOwn)
{
    for (const auto& [list, folder] :
         {std::pair{"", "/home/sara/Pictures"},
          {"# XDG_PICTURES_DIR=\"$HOME/x\"\nXDG_PICTURES_DIR=\"$HOME/Bilder\"\nXDG_VIDEOS_DIR=\"$HOME/Videos\"",
           "/home/sara/Bilder"},
          {"XDG_PICTURES_DIR=\"/data/الصور\"", "/data/الصور"}})
        EXPECT_EQ(Gallery::FolderIn(list, "/home/sara"), folder);
}

TEST_F(DeviceTest, PermissionRefusedAndLaterGranted)
{
    std::vector<PermissionAnswer> answers;
    const auto ask = [&] {
        Permissions::Ask(nullptr, Permission::Camera, [&](PermissionAnswer answer) { answers.push_back(answer); });
        EXPECT_TRUE(answers.empty()) << "inside the call";
        Frame();
        return std::exchange(answers, {});
    };
    using enum PermissionAnswer;
    for (const PermissionAnswer answer : {Refused, RefusedForGood, Granted}) {
        Permissions::SetAnswer(Permission::Camera, answer);
        EXPECT_EQ(Permissions::IsGranted(Permission::Camera), answer == Granted);
        EXPECT_EQ(ask(), std::vector{answer});
    }
}

TEST_F(DeviceTest, DialogsAreAnsweredOrCancelled)
{
    std::vector<std::string> files{"?"};
    int option = 5;
    _teacher->Start(_teacher->Choose(&files, &option));
    RunUntilDone();
    EXPECT_TRUE(files.empty());
    EXPECT_EQ(option, -1);
    _teacher->_isDone = false;
    Dialogs::AnswerNext({"/a.pdf", "/b.pdf"});
    Dialogs::AnswerNext({"0"});
    _teacher->Start(_teacher->Choose(&files, &option));
    RunUntilDone();
    EXPECT_EQ(files.size(), 2u);
    EXPECT_EQ(option, 0);
}

TEST_F(DeviceTest, MessagesFromOutsideComeOnce)
{
    std::string heard;
    const auto link = Links::Opened.Add(&*_teacher, [&](std::string_view address) { heard += address; });
    PushMessages::Arrived.Add(&*_teacher, [&](const PushMessages::Data& data) {
        for (const auto& [name, text] : data)
            heard += name + "=" + text + ";";
    });
    Files::Write("inbox/link", "school://login?station=Login\n");
    Files::Write("inbox/push", R"({"z": "{\"$type\":\"NotifyOpenURL\"}", "a": "2"})");
    Frames(130);
    EXPECT_EQ(heard, "school://login?station=Loginz={\"$type\":\"NotifyOpenURL\"};a=2;");
    Links::Opened.Remove(link);
}

TEST_F(DeviceTest, RemoteValuesHoldFromTheNextActivation)
{
    TestServer server([](const TestServer::Request&) { return TestServer::Answer(200, R"({"BE_ENVIRONMENT":"3"})"); });
    RemoteValues::Values defaults;
    defaults["BE_ENVIRONMENT"] = "4";
    defaults["home"] = "1";
    RemoteValues::SetDefaults(defaults);
    RemoteValues::SetAddress(server.Address("/configuration"));
    bool isFetched = false;
    RemoteValues::Fetch([&] { isFetched = true; });
    EXPECT_EQ(RemoteValues::LastStatus(), RemoteValues::Status::Pending);
    Frames(2);
    EXPECT_TRUE(isFetched);
    EXPECT_EQ(RemoteValues::Text("BE_ENVIRONMENT"), "4");
    RemoteValues::Activate();
    EXPECT_EQ(RemoteValues::Text("BE_ENVIRONMENT"), "3");
    EXPECT_EQ(RemoteValues::Keys().size(), 2u);
    EXPECT_TRUE(RemoteValues::IsYes("home"));
    Http::PretendOffline = true;
    RemoteValues::Fetch(nullptr);
    Frames(2);
    Http::PretendOffline = false;
    EXPECT_EQ(RemoteValues::LastStatus(), RemoteValues::Status::Failure);
}

TEST_F(DeviceTest, FactsAreThere)
{
    EXPECT_EQ(Device::Id().size(), 36u);
    EXPECT_GT(Device::MemorySize(), 100);
    EXPECT_GT(Device::MemoryUsed(), 0);
    EXPECT_GT(Device::FreeSpace(), 0);
    EXPECT_FALSE(Device::Name().empty() || Device::Model().empty() || Device::System().empty());
}

}
