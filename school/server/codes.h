#pragma once
#include <string>

namespace school {

class School;

/// Returns a web page with cards to print and cut out. Each card has the code and the QR code with which a child or a
/// whole family signs in.
std::string PageOfCodes(const School& school);

}
