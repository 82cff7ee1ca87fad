#include "school/server/asking.h"

using namespace school;

namespace {

class KeptFiles : public SchoolTest {
protected:
    const std::string _file = _kept + "/1001.json";
    void Play()
    {
        Ask("PUT", "lesson-content-student-status",
            R"({"_payload": {"_studentId": 1001, "_deliverableId": "Lesson_9", "_contentId": "CWG_1"}})");
    }
    bool HasPlayed() { return _school.KeptOf(1001)._tasks.Has("Lesson_9"); }
};

}

TEST_F(KeptFiles, NothingCountsAsSavedOnAFullDisk)
{
    Play();
    const std::string before = ReadFile(_file);
    std::filesystem::create_symlink("/dev/full", _file + ".new");
    EXPECT_THROW(Ask("PUT", "profile/p1001/update", R"({"_avatar": "owl.png"})"), StorageFault);
    EXPECT_EQ(ReadFile(_file), before);
    EXPECT_EQ(Ask("PUT", "profile/p1001/update", R"({"_avatar": "owl.png"})")._statusCode, 200)
        << "there is room again";
}

TEST_F(KeptFiles, ADamagedRecordIsSetAsideAndNeverOverwritten)
{
    for (const char* place : {".damaged", ".damaged2"}) {
        WriteFile(_file, place + std::string("{\"_tasks"));
        EXPECT_FALSE(HasPlayed());
        Play();
        EXPECT_TRUE(HasPlayed());
        EXPECT_EQ(ReadFile(_file + place), place + std::string("{\"_tasks"));
    }
}

TEST_F(KeptFiles, AFileThatCantBeReadIsntTakenForEmpty)
{
    std::filesystem::create_directories(_file);
    EXPECT_THROW(Play(), StorageFault);
}

TEST_F(KeptFiles, OtherUsersOfTheComputerSeeNothing)
{
    using std::filesystem::perms;
    const auto rights = [this] { return std::filesystem::status(_kept).permissions(); };
    EXPECT_EQ(rights(), perms::owner_all);
    std::filesystem::permissions(_kept, perms(0755)); // as an older version made it
    const School again("school", _kept);
    EXPECT_EQ(rights(), perms::owner_all);
}
