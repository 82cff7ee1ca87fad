#pragma once
#include <string>

namespace school {

class School;

/// All children with their codes, to print and cut out.
std::string PageOfCodes(const School& school);

}
