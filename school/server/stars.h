#pragma once
#include "school/server/records.h"
#include <filesystem>
#include <map>

namespace school {

class School;

int32_t DoneOf(const Lesson& lesson, const KeptTask& work); // how many of the lesson's contents are done
int32_t StarsOf(const Lesson& lesson, const KeptTask& work);

/// The stars and the picture of a child, as the other children of the class see them.
struct Standing {
    int32_t _thisMonth = 0, _before = 0; // stars
    std::string _picture;                // the picture that the child has chosen, or else the one in the child's file
    int32_t AllStars() const { return _thisMonth + _before; }
};
Standing StandingOf(const School& school, const Student& student);

/// Keeps the Standing of every child in memory, because each child's home screen shows the stars of the whole class.
struct Standings {
    struct Known {
        std::filesystem::file_time_type _workChangedAt;
        std::string _month;
        Standing _standing;
    };
    std::map<int64_t, Known> _known; // the keys are the students' ids
};

std::string DayOf(int64_t time); // returns a day such as "2026-12-27"; `time` is in seconds since 1970

}
