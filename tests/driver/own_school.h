#pragma once
#include "school/server/door.h"
#include "school/server/school.h"

/// Gives one run of the app its own small school, and a folder for everything that the app and the school save. The
/// folder is empty at the start and deleted at the end, unless you pass another folder to the constructor.
class OwnSchool {
public:
    /// `dataFolder`: pass a folder to keep the app's data after the run. The next run can go on with this data.
    /// `killedFolder`: only for a program that was killed and now starts again. Pass what Folder() returned before. The
    /// school then has its old data and its old address.
    explicit OwnSchool(std::string dataFolder = {}, std::string killedFolder = {});
    ~OwnSchool() { Forget(); }
    void Forget(); // deletes all that was saved
    bool Open();   // opens the school, and tells the app its address
    const std::string& Folder() const { return _folder; }
    school::School& School() { return _school; }
    school::Door& Door() { return _door; }

private:
    std::string _folder;
    school::School _school;
    school::Door _door;
};
