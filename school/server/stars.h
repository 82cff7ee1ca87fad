#pragma once
#include "school/server/records.h"

namespace school {

class School;

int32_t DoneOf(const Lesson& lesson, const KeptTask& work); // contents
int32_t StarsOf(const Lesson& lesson, const KeptTask& work);

struct StarsEarned {
    int32_t _thisMonth = 0, _before = 0;
    int32_t All() const { return _thisMonth + _before; }
};
StarsEarned StarsOf(const School& school, const Student& student);

std::string DayOf(int64_t time); // "2026-12-27", of seconds since 1970

}
