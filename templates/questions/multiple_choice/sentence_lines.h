#pragma once
#include <string>
#include <vector>

namespace multiple_choice {

/// Lines of at most 49 letters, marks and blanks; each word is followed by a blank. A longer word has a line of its
/// own.
std::vector<std::string> GetSplitString(std::string_view sentence);

}
