#include "digests.h"
#include "files.h"
#include "settings.h"
#include "traces.h"
#include <csignal>
#include <cstdlib>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace engine;

namespace {

class Storage : public testing::Test {
protected:
    void SetUp() override
    {
        std::string folder = testing::TempDir() + "storageXXXXXX";
        ASSERT_TRUE(mkdtemp(folder.data()));
        SetDataFolder(folder);
        ReopenSettings();
    }
    void TearDown() override
    {
        ReopenSettings();
        Files::Delete(DataFolder());
    }
    /// Runs in a process of its own, which is killed at the end or after so many microseconds.
    void Killed(auto&& run, int microseconds = 0)
    {
        const pid_t child = fork();
        if (child == 0) {
            run();
            kill(getpid(), SIGKILL);
        }
        if (microseconds) {
            usleep(microseconds);
            kill(child, SIGKILL);
        }
        waitpid(child, nullptr, 0);
    }
};

std::string Content(std::string_view path)
{
    std::string content = "old";
    return Files::Read(path, content) ? content : "none";
}

TEST_F(Storage, FilesAndFolders)
{
    EXPECT_TRUE(Files::Write("a/b/one.txt", "1"));
    EXPECT_TRUE(Files::Write(DataFolder() + "a/two", std::string("\0\xFF", 2)));
    EXPECT_EQ(Content("a/two").size(), 2u);
    EXPECT_EQ(Files::List("a"), (std::vector<std::string>{"b/", "two"}));
    EXPECT_TRUE(Files::Move("a/b/one.txt", "c/three"));
    EXPECT_EQ(Content("a/b/one.txt") + Content("c/three"), "none1");
    EXPECT_TRUE(Files::Delete("a"));
    EXPECT_FALSE(Files::Exists("a"));
    EXPECT_EQ(Content("c"), "none"); // a folder
}

TEST_F(Storage, NoNameLeadsOutOfItsFolder)
{
    Files::MakeFolder("inner");
    for (const std::string& name :
         {std::string("../x"), std::string("a/../../x"), std::string("a\0b", 3), std::string()}) {
        EXPECT_FALSE(Files::Write(name, "x")) << name;
        EXPECT_FALSE(Files::Delete(name)) << name;
        EXPECT_EQ(Files::Join("inner", name), "") << name;
    }
    EXPECT_EQ(Files::Join("inner", "/etc/passwd"), "");
    EXPECT_EQ(Files::Join("inner/", "..a/b"), "inner/..a/b");
    EXPECT_FALSE(Files::Write("packed:/x", "x"));
}

TEST_F(Storage, AKilledWriteLeavesTheOldFileWhole)
{
    const std::string old(2'000'000, 'o'), fresh(2'000'000, 'n');
    Files::Write("book", old);
    for (int i = 0; i < 5; ++i) {
        Killed(
            [&] {
                for (;;)
                    Files::Write("book", fresh), Files::Write("book", old);
            },
            10'000);
        const std::string content = Content("book");
        EXPECT_TRUE(content == old || content == fresh);
        EXPECT_EQ(Files::List(DataFolder()), std::vector<std::string>{"book"});
    }
    Killed([] { Files::Write("small", "x"); }); // the next start tidies up
    EXPECT_LE(Files::List(".unfinished").size(), 1u);
}

TEST_F(Storage, SettingsKeepTheirTypeAndOutliveTheApp)
{
    Killed([] {
        Settings::Set("a key with blanks ", 7);
        Settings::Set("speed", 0.1);
        Settings::Set("name", "Sami");
        Settings::Set("gone", 1);
        SaveSettings();
        Settings::Delete("gone");
        Settings::Set("name", "");
        SecretSettings::Set("code", "ABCD1234");
        SaveSettings();
    });
    EXPECT_EQ(Settings::GetInt("a key with blanks "), 7);
    EXPECT_EQ(Settings::GetInt("a key with blanks", 3), 3);
    EXPECT_EQ(Settings::GetFloat("speed"), 0.1f);
    EXPECT_EQ(Settings::GetInt("speed", 5), 5);
    EXPECT_EQ(Settings::GetText("speed", "none"), "none");
    EXPECT_EQ(Settings::GetText("name", "none"), "");
    EXPECT_FALSE(Settings::Has("gone"));
    EXPECT_FALSE(Settings::Has("code"));
    EXPECT_EQ(SecretSettings::GetText("code"), "ABCD1234");
}

TEST_F(Storage, SecretsCantBeReadFromTheDisk)
{
    SecretSettings::Set("KEY_LOGIN", "ABCD1234");
    ReopenSettings();
    for (const std::string& name : Files::List(DataFolder())) {
        EXPECT_EQ(Content(name).find("ABCD1234"), std::string::npos) << name;
        EXPECT_EQ(Content(name).find("KEY_LOGIN"), std::string::npos) << name;
    }
    struct stat about;
    ASSERT_EQ(stat((DataFolder() + "settings.key").c_str(), &about), 0);
    EXPECT_EQ(about.st_mode & 0777, 0600u);

    Files::Write("settings.key", std::string(32, 'x')); // another user's
    ReopenSettings();
    EXPECT_EQ(SecretSettings::GetText("KEY_LOGIN", "none"), "none");
}

TEST_F(Storage, NothingIsLeftOfWhatIsWiped)
{
    Settings::Set("code", "ABCD1234");
    ReopenSettings();
    const auto isOnDisk = [] {
        bool isFound = false;
        for (const std::string& name : Files::List(DataFolder()))
            isFound |= Content(name).find("ABCD1234") != std::string::npos;
        return isFound;
    };
    Settings::Delete("code");
    EXPECT_TRUE(SaveSettings() && isOnDisk());
    Settings::Set("coins", 5);
    WipeTracesOfSettings();
    const int64_t room = Files::Size("settings-wal");
    EXPECT_TRUE(SaveSettings() && !isOnDisk());
    EXPECT_GE(Files::Size("settings-wal"), room) << "a full disk still takes what comes next";
    ReopenSettings();
    EXPECT_EQ(Settings::GetInt("coins"), 5);
}

TEST_F(Storage, OtherUsersOfTheComputerSeeNothing)
{
    const auto rightsOf = [](const std::string& folder) {
        struct stat about;
        return stat(folder.c_str(), &about) ? 0 : about.st_mode & 07777;
    };
    const std::string folder = DataFolder();
    chmod(folder.c_str(), 0755); // as an older version made it
    Settings::Set("coins", 5);
    EXPECT_EQ(rightsOf(folder), 0700u);
    SetDataFolder(folder + "new");
    Files::Write("Speaking/1.mp4", "x");
    EXPECT_EQ(rightsOf(folder + "new"), 0700u);
    SetDataFolder(folder);

    chmod(folder.c_str(), 01777); // everybody's, such as /tmp
    Files::Write("x", "x");
    EXPECT_EQ(rightsOf(folder), 01777u);
}

TEST_F(Storage, DeleteAllEmptiesBothStores)
{
    Settings::Set("coins", 5);
    SecretSettings::Set("code", "x");
    SaveSettings();
    DeleteAllSettings();
    EXPECT_FALSE(Settings::Has("coins") || SecretSettings::Has("code"));
    ReopenSettings();
    EXPECT_FALSE(Settings::Has("coins") || SecretSettings::Has("code"));
}

/// Returns true if the settings hold this number of coins, and also the secret code.
bool HasAll(int coins) { return Settings::GetInt("coins") == coins && SecretSettings::GetText("code") == "ABCD1234"; }

pid_t Begun(auto&& run)
{
    const pid_t child = fork();
    if (child == 0)
        _exit(run() ? 0 : 1);
    return child;
}
bool WentWell(pid_t child)
{
    int status = 1;
    return waitpid(child, &status, 0) == child && status == 0;
}

void SetDiskFull(bool isFull)
{
    signal(SIGXFSZ, SIG_IGN);
    const rlimit room{isFull ? 0 : RLIM_INFINITY, RLIM_INFINITY};
    setrlimit(RLIMIT_FSIZE, &room);
}

TEST_F(Storage, AFullDiskTakesNothingAndKeepsWhatComes)
{
    Settings::Set("coins", 1);
    SecretSettings::Set("code", "ABCD1234");
    ReopenSettings();
    for (int coins = 1; coins < 10; ++coins) {
        EXPECT_TRUE(WentWell(Begun([coins] {
            SetDiskFull(true);
            const bool hadAll = HasAll(coins);
            Settings::Set("coins", coins + 1);
            const bool wasStored = SaveSettings();
            SetDiskFull(false);
            return hadAll && !wasStored && SaveSettings();
        }))) << coins;
        if (coins % 3 == 0)
            continue; // the next process finds the files as a crash would leave them
        EXPECT_TRUE(HasAll(coins + 1));
        ReopenSettings();
        if (coins % 3 == 1) // as an older version left it
            EXPECT_TRUE(Files::Delete("settings-shm") && Files::Delete("settings-wal"));
    }
    EXPECT_TRUE(Files::List("broken").empty());
}

TEST_F(Storage, TwoStartsAtOnceFindAll)
{
    const auto keep = [](const char* name) {
        SecretSettings::Set(name, "ABCD1234");
        bool isStored = false;
        for (int tries = 0; tries < 100 && !isStored; ++tries) // as the app does while the other one is writing
            isStored = SaveSettings();
        return isStored;
    };
    const pid_t first = Begun([&] { return keep("code"); }), second = Begun([&] { return keep("other"); });
    EXPECT_TRUE(WentWell(first) && WentWell(second));
    for (int coins = 0; coins < 20; ++coins) {
        Killed([coins] {
            Settings::Set("coins", coins);
            SaveSettings();
        });
        const pid_t one = Begun([coins] { return HasAll(coins); }), two = Begun([coins] { return HasAll(coins); });
        EXPECT_TRUE(WentWell(one) && WentWell(two));
    }
    EXPECT_EQ(SecretSettings::GetText("other"), "ABCD1234");
}

TEST_F(Storage, ADamagedSettingsFileStopsNobodyAndIsKept)
{
    const std::string damage(3000, 'x');
    Files::Write("settings", "this is no database, but long enough to look like one: " + damage);
    EXPECT_EQ(Settings::GetInt("coins", 2), 2);
    for (int i = 0; i < 500; ++i)
        Settings::Set("game " + std::to_string(i), i);
    ReopenSettings();
    Files::Delete("settings-wal"); // ReopenSettings() has copied this log into the file "settings"
    std::string content = Content("settings");
    Files::Write("settings", content.replace(content.size() - damage.size(), damage.size(), damage));

    const auto count = [] {
        int found = 0;
        for (int i = 0; i < 500; ++i)
            found += Settings::GetInt("game " + std::to_string(i), -1) == i;
        return found;
    };
    const int found = count();
    EXPECT_GT(found, 100);
    EXPECT_LT(found, 500);
    ReopenSettings();
    EXPECT_EQ(count(), found);
    EXPECT_NE(Content("broken/1/settings").find(damage), std::string::npos);
    EXPECT_TRUE(Content("broken/2/settings") == content);
}

TEST(Digests, KnownValues)
{
    EXPECT_EQ(HexText(Md5("abc"), HexLetters::Capital), "900150983CD24FB0D6963F7D28E17F72");
    EXPECT_EQ(HexText(Sha256("abc")), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    EXPECT_EQ(HexText(HmacSha512("Jefe", "what do ya want for nothing?")).substr(0, 16), "164b7a7bfcf819e2");
    std::string bytes;
    for (const auto& [plain, coded] : {std::pair{"", ""}, {"a", "YQ=="}, {"ab", "YWI="}, {"abc", "YWJj"}}) {
        EXPECT_EQ(ToBase64(plain), coded);
        EXPECT_TRUE(FromBase64(coded, bytes));
        EXPECT_EQ(bytes, plain);
        EXPECT_TRUE(FromBase64(ToBase64(plain, Fill::Without), bytes));
        EXPECT_EQ(bytes, plain);
    }
    for (const char* wrong : {"Y", "YQ=", "YQ===", "YQ==YQ==", "Y Q=", "YW-_", "===="})
        EXPECT_FALSE(FromBase64(wrong, bytes)) << wrong;
    EXPECT_NE(MakeUuid(), MakeUuid());
    EXPECT_EQ(MakeUuid().size(), 36u);
}

}
