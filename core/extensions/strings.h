#pragma once
#include <string>
#include <string_view>

/// The text without the blanks and line ends around it.
inline std::string_view Trimmed(std::string_view text)
{
    constexpr std::string_view Blanks = " \t\r\n";
    const size_t first = text.find_first_not_of(Blanks);
    return first == text.npos ? "" : text.substr(first, text.find_last_not_of(Blanks) - first + 1);
}

/// Replaces every occurrence. An empty `what` changes nothing.
inline std::string Replaced(std::string text, std::string_view what, std::string_view with)
{
    for (size_t at = 0; !what.empty() && (at = text.find(what, at)) != text.npos; at += with.size())
        text.replace(at, what.size(), with);
    return text;
}

/// Cleans a text that was typed by hand, or copied from a chat that adds invisible characters.
inline std::string AsMeant(std::string typed)
{
    for (const char* unseen : {"\u061C", "\u200B", "\u200E", "\u200F", "\u202A", "\u202B", "\u202C", "\u202D", "\u202E",
                               "\u2066", "\u2067", "\u2068", "\u2069", "\uFEFF"})
        typed = Replaced(std::move(typed), unseen, "");
    return std::string(Trimmed(Replaced(std::move(typed), "\u00A0", " ")));
}
