#pragma once
#include "school/server/records.h"
#include <filesystem>
#include <map>

namespace school {

class School;

int32_t DoneOf(const Lesson& lesson, const KeptTask& work); // contents
int32_t StarsOf(const Lesson& lesson, const KeptTask& work);

/// How a child stands before its class.
struct Standing {
    int32_t _thisMonth = 0, _before = 0; // stars
    std::string _picture;                // that it has chosen, or was given
    int32_t AllStars() const { return _thisMonth + _before; }
};
Standing StandingOf(const School& school, const Student& student);

/// Those that are known already: a class asks for all of them whenever a child comes home.
struct Standings {
    struct Known {
        std::filesystem::file_time_type _workChangedAt;
        std::string _month;
        Standing _standing;
    };
    std::map<int64_t, Known> _known; // by student
};

std::string DayOf(int64_t time); // "2026-12-27", of seconds since 1970

}
