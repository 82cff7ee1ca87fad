#pragma once
#include "school/server/door.h"
#include "school/server/school.h"

/// A school and a device for one run: everything they keep is new, and gone afterwards.
class OwnSchool {
public:
    explicit OwnSchool(std::string dataFolder = {}); // one that is named stays
    ~OwnSchool() { Forget(); }
    void Forget(); // all that was kept
    bool Open();   // and tells the app where it is
    school::School& School() { return _school; }
    school::Door& Door() { return _door; }

private:
    std::string _folder;
    school::School _school;
    school::Door _door;
};
