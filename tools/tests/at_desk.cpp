#include "tools/tests/at_desk.h"
#include "backend/services/metadata_service.h"
#include "engine/app/main_loop.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/lists/drop_down.h"
#include "shell/boot/app_launcher.h"
#include "shell/screens/ui_manager.h"
#include "tests/driver/driver.h"
#include "tests/driver/onlooker.h"
#include "tests/driver/own_school.h"
#include "tools/synchronising/sync_report.h"
#include <algorithm>
#include <cstdlib>
#include <fmt/format.h>

static OwnSchool* ownSchool;
static Driver* driver;

void AtDesk::Do(std::string_view script)
{
    for (size_t from = 0, to = 0; from < script.size(); from = to + 1) {
        to = std::min(script.find('\n', from), script.size());
        driver->Do(script.substr(from, to - from));
    }
}

Object& AtDesk::Seen(std::string_view path)
{
    Object* found = Onlooker::Find(path);
    return found ? *found : throw std::runtime_error(fmt::format("{} isn't showing", path));
}

bool AtDesk::IsSeen(std::string_view path) { return Onlooker::Find(path); }
std::string AtDesk::TextOf(std::string_view path) { return Onlooker::TextOf(Seen(path)); }

void AtDesk::PublishChosen()
{
    const auto times = [] { return std::ranges::count(SyncReport::Lines(), "Upload Magic complete!"); };
    const auto before = times();
    Do("tap Files/Top/Go");
    for (int n = 0; n < 600 && times() == before; ++n)
        Do("wait 0.1");
    Do("wait 0.5");
}

school::School& AtDesk::School() { return ownSchool->School(); }

void AtDesk::TypeInto(std::string_view field, std::string_view text)
{
    Do(fmt::format("tap \"{}\"\nkey Ctrl+A\nkey Backspace", field));
    Hand::Type(text);
}

void AtDesk::Fill(std::string_view field, std::string_view text)
{
    TypeInto(field, text);
    Do("key Enter");
}

void AtDesk::Picture(std::string_view name)
{
    if (const char* folder = std::getenv("PICTURES"))
        Driver::SavePicture(fmt::format("{}/{}.png", folder, name));
}

void AtDesk::SitDown(std::string_view computer)
{
    static const std::string first = DataFolder();
    std::string key;
    EXPECT_TRUE(Files::Read(first + "school.key", key));
    SetDataFolder(first + std::string(computer));
    ReopenSettings();
    EXPECT_TRUE(Files::Write("school.key", key));
    bool hasBegun = false;
    const uint32_t listening = Metadata()._initializationEvent.Add(nullptr, [&] { hasBegun = true; });
    Metadata().Initialize(*AppLauncher::instance());
    while (!hasBegun)
        Do("wait 0.1");
    Metadata()._initializationEvent.Remove(listening);
}

void AtDesk::OpenRecords(int toolType)
{
    if (UIManager::instance())
        UIManager::DestroyAllUIs();
    Files::Delete("JSONs/ProductionToolsData.unsaved-1.txt"); // an earlier test's work
    Do("scene ProductionApp\nuntil ContentEditor showing\nwait 0.6\ntap ContentEditor");
    Seen("ToolType").Get<DropDown>()->Set(toolType);
}

void AtDesk::NewRecord(int toolType, std::string_view id)
{
    OpenRecords(toolType);
    TypeInto("Id", id);
    Do("tap New\nwait 0.1");
}

void AtDesk::OpenRecord(int toolType, std::string_view id)
{
    OpenRecords(toolType);
    TypeInto("Id", id);
    Do("tap Open\nwait 0.1");
}

void AtDesk::TearDown()
{
    EXPECT_EQ(driver->Errors(), 0) << "errors in the log";
    Do("forgive\nnetwork on");
}

int main(int count, char** words)
{
    testing::InitGoogleTest(&count, words);
    Random::Seed(1);
    OwnSchool school;
    // The tests begin with the small school's files. The files packed with the app may also contain pages that somebody
    // has published on this computer.
    for (const std::string file : {"ProductionToolsData.txt", "TemplatesConfigV2.txt"})
        Files::Write("JSONs/" + file, school.School().File("files/templates/JSONs/" + file));
    if (!school.Open() || !MainLoop::Open(1600, 1000, false))
        return 1;
    Driver own(&school.Door());
    ownSchool = &school, driver = &own;
    const int result = RUN_ALL_TESTS();
    MainLoop::Close();
    school.Forget();
    std::fflush(nullptr);
    std::_Exit(result); // skips the destructors, because the school's server would wait for idle connections
}
