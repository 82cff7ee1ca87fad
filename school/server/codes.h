#pragma once
#include <string>

namespace school {

class School;

/// A picture that the app's camera reads to sign this student in.
std::string CodeOfStudent(const School& school, const std::string& studentCode);

/// All children with their codes, to print and cut out.
std::string PageOfCodes(const School& school);

}
