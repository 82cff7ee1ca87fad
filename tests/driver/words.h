#pragma once
#include <cstdlib>
#include <fmt/format.h>
#include <stdexcept>
#include <string>
#include <vector>

// A driver command is a name and more words, as in "wait 3". These functions read the words after the name.

template <class... A>
[[noreturn]] void Fail(fmt::format_string<A...> format, A&&... values)
{
    throw std::runtime_error(fmt::format(format, static_cast<A&&>(values)...));
}

inline const std::string& At(const std::vector<std::string>& words, size_t index)
{
    if (index >= words.size())
        Fail("something is missing at the end of this command; build/drive --help shows how to write it");
    return words[index];
}

inline bool IsNumber(const std::string& word)
{
    char* end = nullptr;
    std::strtod(word.c_str(), &end);
    return !*end && !word.empty();
}

inline double NumberAt(const std::vector<std::string>& words, size_t index)
{
    if (!IsNumber(At(words, index)))
        Fail("{} isn't a number", words[index]);
    return std::stod(words[index]);
}
