#pragma once
#include <string>

namespace school {

class School;

/// Returns a web page with the codes of all children, to print and cut out.
std::string PageOfCodes(const School& school);

}
