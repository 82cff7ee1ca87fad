#pragma once
#include "school/server/door.h"
#include "school/server/school.h"

/// The school and the device for one run of the app. They start without any saved data, and what they save is deleted
/// afterwards.
class OwnSchool {
public:
    /// `dataFolder`: where the app keeps its data; if it is given, it isn't deleted. `killedFolder`: the Folder() of a
    /// program that was killed; school and device go on with its data, at the same address.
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
