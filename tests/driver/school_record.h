#pragma once
#include <string>
#include <vector>

namespace school {
class School;
}

/// Lists what the school has recorded as done, and by whom, in alphabetical order: "MARYAM000001 GP0017: 7 coins",
/// "MARYAM000001 MCQ_1". If something was reported more than once, its line ends in "twice", "3 times" and so on.
std::vector<std::string> SchoolRecord(const school::School& school);

/// Compares the record with the lines in `wanted`. These may also say "7 coins or more", because in some games a child
/// gets a few coins without doing anything.
bool AgreesWithRecord(const std::vector<std::string>& record, const std::vector<std::string>& wanted);
