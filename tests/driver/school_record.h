#pragma once
#include <string>
#include <vector>

namespace school {
class School;
}

/// What the school knows to be done, and by whom, sorted: "MARYAM000001 MCQ_1", "MARYAM000001 GP0017: 7 coins". What
/// was reported more than once ends in "twice" or the like.
std::vector<std::string> SchoolRecord(const school::School& school);

/// `wanted` may also say "7 coins or more": some games earn a few by themselves.
bool AgreesWithRecord(const std::vector<std::string>& record, const std::vector<std::string>& wanted);
