#pragma once
#include "school/server/door.h"
#include "school/server/school.h"

/// A school and a device for one run. They start without any saved data, and what they save is deleted afterwards.
class OwnSchool {
public:
    /// `dataFolder` isn't deleted if it is given. `killedFolder` is that of a program that was killed: school and
    /// device continue from there, at the same address.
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
