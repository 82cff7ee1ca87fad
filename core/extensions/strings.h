#pragma once
#include <string_view>

/// Without blanks and line ends before and after it.
inline std::string_view Trimmed(std::string_view text)
{
    constexpr std::string_view Blanks = " \t\r\n";
    const size_t first = text.find_first_not_of(Blanks);
    return first == text.npos ? "" : text.substr(first, text.find_last_not_of(Blanks) - first + 1);
}
