#pragma once
#include "school/server/door.h"
#include "school/server/school.h"

/// A school and a device for one run: everything they keep is new, and gone afterwards.
class OwnSchool {
public:
    /// A data folder that is named stays. The folder of a program that was killed: both go on, at the same address.
    explicit OwnSchool(std::string dataFolder = {}, std::string killedFolder = {});
    ~OwnSchool() { Forget(); }
    void Forget(); // all that was kept
    bool Open();   // and tells the app where it is
    const std::string& Folder() const { return _folder; }
    school::School& School() { return _school; }
    school::Door& Door() { return _door; }

private:
    std::string _folder;
    school::School _school;
    school::Door _door;
};
