#include "core/settings/local_prefs.h"
#include "core/settings/prefs_helper.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include <filesystem>
#include <gtest/gtest.h>

using namespace engine;

namespace {
class Prefs : public testing::Test {
protected:
    Prefs()
    {
        char name[] = "/tmp/prefsXXXXXX";
        _folder = std::string(mkdtemp(name)) + "/";
        SetDataFolder(_folder);
        ReopenSettings();
    }
    ~Prefs() override { std::filesystem::remove_all(_folder); }
    std::string _folder;
};
}

TEST_F(Prefs, EverythingIsTextAndAnythingElseGivesTheDefault)
{
    EXPECT_EQ(LocalPrefs::GetInt("RECENT_BUILD_TYPE", 4), 4);
    EXPECT_ANY_THROW(LocalPrefs::GetBool("switch"));
    EXPECT_FALSE(LocalPrefs::GetBool(""));

    PrefsHelper::SetRuns(PrefsHelper::_runs() + 1);
    EXPECT_EQ(LocalPrefs::GetString("Runs"), "1");

    LocalPrefs::SetBool("switch", true);
    EXPECT_TRUE(LocalPrefs::GetBool("switch", false));
    EXPECT_EQ(LocalPrefs::GetString("switch"), "1");
    EXPECT_EQ(LocalPrefs::GetInt("switch"), 1);
    LocalPrefs::SetFloat("speed", 0.1f);
    EXPECT_EQ(LocalPrefs::GetFloat("speed"), 0.1f);
    EXPECT_EQ(LocalPrefs::GetInt("speed", 7), 7);

    LocalPrefs::SetString("", "lost");
    EXPECT_EQ(LocalPrefs::GetString("", "default"), "default");
    LocalPrefs::SetString("name", "");
    EXPECT_EQ(LocalPrefs::GetString("name", "default"), "");
    for (const char* text : {"", "12 apples", "99999999999", "four"}) {
        LocalPrefs::SetString("number", text);
        EXPECT_EQ(LocalPrefs::GetInt("number", -1), -1) << text;
    }
}

TEST_F(Prefs, StayButCantBeReadInTheFile)
{
    LocalPrefs::SetString("KEY_LOGIN_CREDENTIALS_UDID", "ABCD12345678");
    LocalPrefs::Save();
    Settings::Set("music", 0);
    ReopenSettings();
    EXPECT_EQ(LocalPrefs::GetString("KEY_LOGIN_CREDENTIALS_UDID"), "ABCD12345678");

    for (const std::string& name : Files::List(DataFolder())) {
        std::string bytes;
        ASSERT_TRUE(Files::Read(name, bytes));
        for (const char* secret : {"KEY_LOGIN", "ABCD12345678"})
            EXPECT_EQ(bytes.find(secret), bytes.npos) << name;
    }

    LocalPrefs::DeleteKey("KEY_LOGIN_CREDENTIALS_UDID");
    EXPECT_FALSE(LocalPrefs::HasKey("KEY_LOGIN_CREDENTIALS_UDID"));
    LocalPrefs::SetInt("any", 1);
    LocalPrefs::DeleteAll();
    EXPECT_FALSE(LocalPrefs::HasKey("any"));
    EXPECT_FALSE(Settings::Has("music")) << "the games' settings go too";
}
