#include "templates/questions/multiple_choice/sentence_lines.h"
#include <algorithm>

namespace multiple_choice {

static ptrdiff_t Units(std::string_view text)
{
    return std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; });
}

std::vector<std::string> GetSplitString(std::string_view sentence)
{
    constexpr ptrdiff_t Longest = 49;
    std::vector<std::string> lines;
    while (!sentence.empty()) {
        const std::string_view word = sentence.substr(0, sentence.find(' '));
        sentence.remove_prefix(std::min(word.size() + 1, sentence.size()));
        if (word.empty())
            continue;
        if (lines.empty() || Units(lines.back()) + Units(word) > Longest)
            lines.emplace_back();
        lines.back().append(word).append(" ");
    }
    return lines;
}

}
