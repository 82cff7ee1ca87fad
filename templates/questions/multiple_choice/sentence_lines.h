#pragma once
#include <string>
#include <vector>

namespace multiple_choice {

/// Splits a sentence into lines of at most 49 characters, counting marks and spaces; each word is followed by a space.
/// A longer word gets a line of its own.
std::vector<std::string> GetSplitString(std::string_view sentence);

}
