#pragma once
#include <string>
#include <vector>

namespace multiple_choice {

/// Splits a sentence into lines of at most 49 characters, including vowel marks and spaces. A longer word gets a line
/// of its own. There is a space after each word, even after the last one of a line.
std::vector<std::string> GetSplitString(std::string_view sentence);

}
