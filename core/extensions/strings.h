#pragma once
#include <string>
#include <string_view>

/// Without blanks and line ends before and after it.
inline std::string_view Trimmed(std::string_view text)
{
    constexpr std::string_view Blanks = " \t\r\n";
    const size_t first = text.find_first_not_of(Blanks);
    return first == text.npos ? "" : text.substr(first, text.find_last_not_of(Blanks) - first + 1);
}

/// Wherever it stands in the text; nothing can't be replaced.
inline std::string Replaced(std::string text, std::string_view what, std::string_view with)
{
    for (size_t at = 0; !what.empty() && (at = text.find(what, at)) != text.npos; at += with.size())
        text.replace(at, what.size(), with);
    return text;
}
